import type { NavigationProp } from '@react-navigation/native';

import type { SupportTicket } from '@/shared/support';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;

// Ways into other modules. They take nobody along: nothing is sent and nobody is invited by a tap here.

export const openMail = (navigation: Navigation) => navigation.navigate('mail', { screen: 'MailList', pop: true });

export const openChat = (navigation: Navigation) => navigation.navigate('chat', { screen: 'ChatList', pop: true });

export const openMeet = (navigation: Navigation) => navigation.navigate('meet', { screen: 'MeetHome', pop: true });

export const openSupportTicket = (navigation: Navigation, { id, key, subject }: SupportTicket) =>
  navigation.navigate('support', {
    screen: 'SupportDetail',
    params: { id, title: `${key} · ${subject}` },
    initial: false, // Back then leads to the list of tickets.
  });
