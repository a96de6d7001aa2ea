/*
 * Shows one booking page with its summary, state and public address, and offers to copy that
 * address, edit the page or show its QR code. The card holds no state. What was copied last and
 * whose QR code is open come from PagesSection, which shares them among all cards.
 */
import type { BookingPage, BookingService } from '@/shared/bookings';
import { InView } from '@/ui/page/InView';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { bookingPublicUrl } from '../format';
import { BookingsCard, LivePill, Muted, Strong } from '../kit';
import { QrMark } from './QrMark';
import { pageSummary } from './summary';

type Props = {
  page: BookingPage;
  services: BookingService[];
  /** The address that was copied last. */
  copied: string | null;
  onCopy: (address: string) => void;
  /** The address whose QR code shows. */
  qrText: string;
  onQr: (address: string) => void;
  onEdit: () => void;
};

export function PageCard({ page, services, copied, onCopy, qrText, onQr, onEdit }: Props) {
  // Also serves as the card's identity: comparing it with copied and qrText decides whether this
  // card says "Copied" or shows the code. As each holds one address, choosing another card's QR
  // code closes this one.
  const address = bookingPublicUrl(page.publicPath);
  const isLive = page.status === 'live';
  return (
    <BookingsCard>
      <Strong role="heading">{page.name}</Strong>
      <Muted>{pageSummary(page, services)}</Muted>
      <LivePill isLive={isLive} />
      <Muted>{page.bookings30d} bookings · 30 days</Muted>
      <Muted>{address}</Muted>
      <SideBySide>
        <QuietButton title={copied === address ? 'Copied' : 'Copy'} of={page.name} onPress={() => onCopy(address)} />
        <QuietButton title="Edit" of={page.name} onPress={onEdit} />
        <QuietButton title="QR" of={page.name} onPress={() => onQr(address)} />
      </SideBySide>
      {qrText === address && (
        <InView>
          <QrMark text={address} />
        </InView>
      )}
    </BookingsCard>
  );
}
