import { useState } from 'react';
import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { InView } from '@/ui/page/InView';
import { SideBySide } from '@/ui/SideBySide';

import { BookingsCard, ErrorText, Muted, NameChoice, Strong } from '../kit';
import { DetailsStep } from './DetailsStep';
import { TimeStep } from './TimeStep';
import { useBooking } from './useBooking';

const NOT_CHARGED =
  'The deposit is recorded for Marketplace. A card is not charged, and a card number is not collected.';

/** What a guest sees on a booking page. It books for real. */
export function PublicSection({ checkout }: { checkout: boolean }) {
  const { text } = useCalPalette();
  const booking = useBooking();
  const { pages, isLoading, slug, choosePage, service, slot, dropTaken, confirmation, loadError } = booking;
  const [step, setStep] = useState<'time' | 'details'>('time');
  if (isLoading) return null;
  if (pages.length === 0)
    return (
      <>
        {!loadError && <Muted>Publish a booking page to open this screen.</Muted>}
        <ErrorText loadError={loadError} />
      </>
    );
  return (
    <>
      {checkout ? (
        <Text aria-label="A card is not charged" style={{ ...typography.name, color: text }}>
          {NOT_CHARGED}
        </Text>
      ) : (
        <Muted>Times follow this phone’s time zone.</Muted>
      )}
      <SideBySide label="Booking page">
        {pages.map((page) => (
          <NameChoice
            key={page.id}
            name={page.name}
            isChosen={page.slug === slug}
            onChoose={() => {
              choosePage(page.slug);
              setStep('time');
            }}
          />
        ))}
      </SideBySide>
      <ErrorText loadError={loadError} />
      {confirmation !== '' && (
        <InView of={confirmation}>
          <BookingsCard>
            <Strong role="status">{confirmation}</Strong>
          </BookingsCard>
        </InView>
      )}
      {service && !confirmation && step === 'time' && (
        <TimeStep booking={booking} service={service} onContinue={() => setStep('details')} />
      )}
      {service && slot && !confirmation && step === 'details' && (
        <DetailsStep
          booking={booking}
          service={service}
          slot={slot}
          title={checkout ? 'Checkout & intake' : 'Your details'}
          onBack={() => {
            dropTaken();
            setStep('time');
          }}
        />
      )}
    </>
  );
}
