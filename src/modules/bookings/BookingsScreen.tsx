import type { ComponentType } from 'react';

import { AppointmentsSection } from './appointments/AppointmentsSection';
import { AvailabilitySection } from './availability/AvailabilitySection';
import { PublicSection } from './guest/PublicSection';
import { BookingsChrome } from './kit';
import { PagesSection } from './pages/PagesSection';
import { RemindersSection } from './RemindersSection';
import { ReportsSection } from './ReportsSection';
import type { BookingsScreenProps } from './routes';
import { ServicesSection } from './services/ServicesSection';
import { StaffSection } from './staff/StaffSection';

const Preview = () => <PublicSection checkout={false} />;
const Checkout = () => <PublicSection checkout />;

/** What stands under each entry of the drawer. */
const SECTIONS: Record<string, [title: string, Section: ComponentType]> = {
  appointments: ['Appointments', AppointmentsSection],
  pages: ['Booking pages', PagesSection],
  availability: ['Availability', AvailabilitySection],
  preview: ['Public page', Preview],
  services: ['Services', ServicesSection],
  staff: ['Staff', StaffSection],
  reminders: ['Reminders', RemindersSection],
  reports: ['Reports', ReportsSection],
  checkout: ['Checkout', Checkout],
};

export function BookingsScreen({ route }: BookingsScreenProps) {
  const path = route.params?.path || 'appointments';
  const [title, Section] = SECTIONS[path] ?? ['Appointments', AppointmentsSection];
  return (
    <BookingsChrome page={title} crumb={title} testID={`bookings-${path}`}>
      <Section />
    </BookingsChrome>
  );
}
