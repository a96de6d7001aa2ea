/** The kinds of news that the server sends by itself, beyond the chat. */
export const REALTIME_KINDS = {
  notification: 'notification',
  mailMessage: 'mail.message',
  mailDelivery: 'mail.delivery',
} as const;
