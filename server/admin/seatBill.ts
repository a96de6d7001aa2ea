import {
  type BillingEstimate,
  CATEGORY_PRICING,
  type CategoryPrice,
  categoryLineTotal,
  isSiteSelectionCategory,
  websiteLineTotal,
} from '@/shared';

import { users } from '../core/session';
import type { Org } from '../core/store';
import { websites } from '../site/websites';
import { listCategories } from './apps';
import { billedCurrency, convertUsd, roundIn } from './bookRates';
import { organizationOf } from './organization';

/** What the organisation's seats cost a month: Core, and every category that is on. Some are billed for each of their apps. */
export function estimateSeats(org: Org) {
  const currency = billedCurrency(organizationOf(org).currency);
  const people = users(org).count({});
  const categories = new Map(listCategories(org).map((category) => [category.category, category]));

  const price = (row: CategoryPrice) => {
    if (isSiteSelectionCategory(row.category)) return websiteLineTotal(row, websites(org).count({})).lineTotal;
    const { selectionMode, modules = [] } = categories.get(row.category) ?? {};
    const times = selectionMode === 'individual' ? modules.filter(({ enabled }) => enabled).length : 1;
    return times * categoryLineTotal(row, people).lineTotal;
  };
  const lines = CATEGORY_PRICING.categories.map((row) => {
    const { core = false, enabled = false } = categories.get(row.category) ?? {};
    return {
      category: row.category,
      core,
      enabled,
      includedUsers: row.includedUsers,
      description: row.description,
      lineTotalMonthly: enabled ? convertUsd(price(row), currency) : 0,
    };
  });
  return {
    currency,
    totalMonthly: roundIn(
      currency,
      lines.reduce((sum, { lineTotalMonthly }) => sum + lineTotalMonthly, 0),
    ),
    lines,
    orgUsers: people,
    enabledCategories: lines.filter(({ core, enabled }) => enabled && !core).length,
  } satisfies BillingEstimate;
}
