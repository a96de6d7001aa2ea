import { EmptyState } from '@/ui/EmptyState';
import { ProdScreen } from '@/ui/ProdScreen';

/** Stands for the screens that are still to come. */
export default function NotBuilt() {
  return (
    <ProdScreen page="">
      <EmptyState title="Productivity" body="This part of the suite is not built yet." />
    </ProdScreen>
  );
}
