import type { PortalSite } from '@/shared/portal';
import { Tappable } from '@/ui/Tappable';

import { CardTitle, PortalCard, PortalNote } from '../kit';

type Props = { site: PortalSite; selected: boolean; onSelect: () => void };

export function SiteCard({ site, selected, onSelect }: Props) {
  const { name, slug, status, accessMode, guideCount, endpointCount, health } = site;
  const about = [`/read/${slug}`, status, accessMode, ...(selected ? ['selected'] : [])];
  const figures = `${guideCount} guides · ${endpointCount} endpoints · health ${health}%`;
  return (
    <Tappable label={name} description={[status, accessMode, figures]} aria-selected={selected} onPress={onSelect}>
      <PortalCard selected={selected}>
        <CardTitle text={name} />
        <PortalNote text={about.join(' · ')} />
        <PortalNote text={figures} />
      </PortalCard>
    </Tappable>
  );
}
