import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { PortalSdkLanguage } from '@/shared/portal';
import { together, useAction } from '@/ui/loading/useAction';
import { useCopy } from '@/ui/useCopy';

import { CardTitle, PortalButton, PortalCard, PortalError, PortalNote, PortalScreen } from './kit';
import { usePortal } from './usePortal';

const SHOWN = 280;

export function SdksScreen() {
  const loaded = usePortal('sdks', (id) => apiClient.portalSdks(id), 'SDKs didn’t open.');
  const { data: sdks, portalId, reload } = loaded;
  const copy = useAction(useCopy().copy, 'The source was not copied.');
  const generate = useAction(async (language: PortalSdkLanguage) => {
    await apiClient.portalGenerateSdk(portalId, language);
    await reload();
    sayAloud('Generated');
  }, 'The client was not generated. Save a spec first.');
  const steps = together(generate, copy);
  const isOff = portalId === '' || generate.running;

  return (
    <PortalScreen page="SDKs" loaded={loaded}>
      <PortalNote text="TypeScript and Python clients are generated from the latest spec and stored here. They are not published to a registry." />
      <PortalError text={steps.error} />
      <PortalButton
        title="TypeScript"
        busy={generate.running && 'Generating…'}
        disabled={isOff}
        onPress={() => generate.run('typescript')}
      />
      <PortalButton tone="outline" title="Python" disabled={isOff} onPress={() => generate.run('python')} />
      {sdks?.map(({ id, language, version, source }) => (
        <PortalCard
          key={id}
          foot={
            <PortalButton compact tone="outline" title="Copy source" of={language} onPress={() => copy.run(source)} />
          }
        >
          <CardTitle text={`${language} · ${version}`} />
          <PortalNote text={source.slice(0, SHOWN)} />
        </PortalCard>
      ))}
    </PortalScreen>
  );
}
