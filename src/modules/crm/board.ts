import { useState } from 'react';

import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import { replaced } from '@/shared/basics/lists';
import type { Deal, PipelineBoard } from '@/shared/crm';
import { queryClient } from '@/ui/loading/queryClient';
import { useLoaded } from '@/ui/loading/useLoaded';

const BOARD = ['crm', 'board'] as const;

/** The pipeline with all its deals. */
export const useBoard = () => useLoaded(BOARD, apiClient.crmBoard, 'The pipeline didn’t open.');

type DealOnBoard = { deal: Deal; stages: PipelineBoard['pipeline']['stages'] };

function find(board: PipelineBoard, id: string): DealOnBoard | null {
  const deal = board.deals.find((one) => one.id === id);
  return deal ? { deal, stages: board.pipeline.stages } : null;
}

/** A deal, or null when it is not on the pipeline. The server gives it with the whole board, so that shows it, too. */
export function useDeal(id: string) {
  const [known] = useState(() => {
    const board = queryClient.getQueryData<PipelineBoard>(BOARD);
    return (board && find(board, id)) ?? undefined;
  });
  const ask = async () => {
    const board = await apiClient.crmBoard();
    queryClient.setQueryData(BOARD, board);
    return find(board, id);
  };
  return useLoaded(['crm', 'deal', id], ask, 'The deal didn’t open.', { known });
}

/** Asks again for what the CRM's screens show, since something has changed there. */
export const refresh = () => void queryClient.invalidateQueries({ queryKey: ['crm'] });

/** Shows what there is now after a refusal: a colleague may have been faster. */
export function refreshAfter(failure: unknown): never {
  if (failure instanceof RequestFailure && failure.status) refresh();
  throw failure;
}

const changeDeals = (change: (deals: Deal[]) => Deal[]) =>
  queryClient.setQueryData<PipelineBoard>(BOARD, (board) => board && { ...board, deals: change(board.deals) });

/** Shows a deal as the server has just given it, wherever it is shown. */
export function showDeal(deal: Deal) {
  const isNew = (deals: Deal[]) => deals.every(({ id }) => id !== deal.id);
  changeDeals((deals) => (isNew(deals) ? [deal, ...deals] : replaced(deals, deal)));
  queryClient.setQueryData<DealOnBoard | null>(['crm', 'deal', deal.id], (now) => now && { ...now, deal });
  refresh();
}

export function hideDeal(gone: string) {
  changeDeals((deals) => deals.filter(({ id }) => id !== gone));
  refresh();
}
