import { useEffect, useState } from 'react';

import type { Workbook } from '@/shared/sheets';

import { calculateInMoments } from '../formulas/calculate';

/** The values of a workbook's cells. Long work goes on a moment at a time, so that the person can leave it at any time. */
export function useCalculation(workbook: Workbook) {
  const begun = calculateInMoments(workbook);
  const [latest, setLatest] = useState({ begun, now: begun });
  const calculation = latest.begun === begun ? latest.now : begun;
  // The cells ask for values while they are drawn, which may be at any time.
  useEffect(() => {
    const timer = setTimeout(() => {
      const now = calculation.goOn();
      if (now) setLatest({ begun, now });
    });
    return () => clearTimeout(timer);
  });
  return calculation;
}
