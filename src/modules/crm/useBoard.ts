import { apiClient } from '@/api/client';
import type { Deal, PipelineBoard } from '@/shared/crm';
import { useLoaded } from '@/ui/useLoaded';

const withDeal = (deals: Deal[], deal: Deal) =>
  deals.some(({ id }) => id === deal.id)
    ? deals.map((other) => (other.id === deal.id ? deal : other))
    : [deal, ...deals];

/** The pipeline with all its deals. Its screens share it, so that what one of them changes shows on all at once. */
export function useBoard(fallback: string) {
  const board = useLoaded(['crm', 'board'], apiClient.crmBoard, fallback);
  const show = (change: (deals: Deal[]) => Deal[]) =>
    board.show((now?: PipelineBoard) => now && { ...now, deals: change(now.deals) });
  return {
    ...board,
    showDeal: (deal: Deal) => show((deals) => withDeal(deals, deal)),
    hideDeal: (gone: string) => show((deals) => deals.filter(({ id }) => id !== gone)),
  };
}
