import { useEffect, useState } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import type * as Phone from './SafeArea';

function measure() {
  const probe = document.createElement('div');
  probe.style.padding = ['top', 'right', 'bottom', 'left'].map((side) => `env(safe-area-inset-${side})`).join(' ');
  document.body.append(probe);
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe);
  const [top = 0, right = 0, bottom = 0, left = 0] = [paddingTop, paddingRight, paddingBottom, paddingLeft].map(
    Number.parseFloat,
  );
  probe.remove();
  return { top, right, bottom, left };
}

/** The insets of the page. The library draws nothing at first, and measures the whole page before it is painted. */
export const SafeArea: typeof Phone.SafeArea = ({ children }) => {
  const [insets, setInsets] = useState(measure);
  useEffect(() => {
    const look = () => setInsets(measure);
    window.addEventListener('resize', look);
    return () => window.removeEventListener('resize', look);
  }, []);
  return <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>;
};
