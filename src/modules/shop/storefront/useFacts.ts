import { apiClient } from '@/api/client';
import type { ShopFeesSummary } from '@/shared/shop';
import { queryClient } from '@/ui/loading/queryClient';
import { useLoaded } from '@/ui/loading/useLoaded';

const FACTS = ['shop', 'facts'] as const;

/** The answer, or undefined. Not everybody who runs the store may read all of this, and the page is of use without it. */
const ifThere = <Answer>(request: Promise<Answer>) => request.catch(() => undefined);

async function askFacts() {
  const [orders, products, fees, hostnames = [], domains = []] = await Promise.all([
    ifThere(apiClient.shopOrders()),
    ifThere(apiClient.shopListProducts()),
    ifThere(apiClient.shopFeesSummary()),
    ifThere(apiClient.adminListCustomHostnames()),
    ifThere(apiClient.adminListDomains()),
  ]);
  return {
    orderCount: orders?.orders.length,
    products: products?.products,
    fees: fees ?? queryClient.getQueryData<{ fees?: ShopFeesSummary }>(FACTS)?.fees,
    hostnames,
    domains,
  };
}

/** What the store's first page tells of its other pages, and where buyers find the store. */
export const useFacts = () => useLoaded(FACTS, askFacts).data;
