import { Tappable } from '@/ui/Tappable';

import { ItemCard } from './kit';

const STEPS = [
  {
    title: 'Verify a domain',
    text: 'Live mail leaves from a domain you control. Sandbox mail can go before DNS is ready.',
    opens: 'RelayDomains',
  },
  {
    title: 'Design a template',
    text: 'Write the receipt once. The app fills its tags at send time.',
    opens: 'RelayTemplates',
  },
  {
    title: 'Give the app a key',
    text: 'The secret is shown once. Apps send over HTTPS.',
    opens: 'RelayKeys',
  },
] as const;

/** What an application needs before it can send. */
export const SetupCards = ({ onOpen }: { onOpen: (screen: (typeof STEPS)[number]['opens']) => void }) =>
  STEPS.map(({ title, text, opens }) => (
    <Tappable key={title} label={title} description={[text]} onPress={() => onOpen(opens)}>
      <ItemCard title={title} subtitle={text} />
    </Tappable>
  ));
