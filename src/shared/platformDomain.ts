/** The e-mail domain of the platform itself: its people have addresses there, and it sends its own mail from there. */
export const PLATFORM_EMAIL_DOMAIN = process.env.EXPO_PUBLIC_PLATFORM_DOMAIN || 'quorvane.test';
