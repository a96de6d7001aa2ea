import { APPROVAL_STAYS } from '@/shared/marketing';

type Switch = {
  title: string;
  hint: string;
  reads: 'double_opt_in' | 'approval_required' | 'overage_enabled' | 'ai_opt_in';
  sends: 'doubleOptIn' | 'approvalRequired' | 'overageEnabled' | 'aiOptIn';
  /** Why only administrators can switch it off. */
  stays?: string;
};

/** The settings that are switched, under the names by which they are read and sent. */
export const SWITCHES: Switch[] = [
  {
    title: 'Ask people to confirm',
    hint: 'New subscribers get a confirmation email through Relay and join after they confirm.',
    reads: 'double_opt_in',
    sends: 'doubleOptIn',
  },
  {
    title: 'A colleague approves each send',
    hint: 'The person who wrote the campaign cannot approve it. A second teammate does.',
    reads: 'approval_required',
    sends: 'approvalRequired',
    stays: APPROVAL_STAYS,
  },
  {
    title: 'Keep sending past the monthly cap',
    hint: 'Extra sends are recorded at the catalog rate. This screen does not charge a card.',
    reads: 'overage_enabled',
    sends: 'overageEnabled',
  },
  {
    title: 'Allow draft suggestions',
    hint: 'Stays off until the server key is set and this switch is on. You still save and send.',
    reads: 'ai_opt_in',
    sends: 'aiOptIn',
  },
];
