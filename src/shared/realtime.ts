/** What the server tells of by itself, beyond the chat. */
export const REALTIME_KINDS = {
  notification: 'notification',
  mailMessage: 'mail.message',
  mailDelivery: 'mail.delivery',
} as const;
