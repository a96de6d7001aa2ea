/*
 * Fills an InfoCard with fixed words; the 22 after GOLD thins it to a faint tint.
 */
import Mail from 'lucide-react-native/icons/mail';

import { GOLD } from '@/theme/palettes';

import { InfoCard } from './InfoCard';

export const QuietByDesign = () => (
  <InfoCard
    icon={Mail}
    color={GOLD}
    tint={`${GOLD}22`}
    title="Quiet by design"
    body="Adding a contact never sends them an email."
  />
);
