import { CardTitle, PortalCard, PortalNote, PortalScreen } from './kit';
import { loadReference } from './reference';
import { usePortal } from './usePortal';

const ABOUT =
  'Trying a call stays in the browser on the web app, against a base URL you type. The phone does not proxy that request.';

export function ExplorerScreen() {
  const loaded = usePortal('reference', loadReference, 'The reference didn’t open.');
  const spec = loaded.data?.newest;
  return (
    <PortalScreen page="Reference" loaded={loaded}>
      <PortalNote text={spec?.serverUrl ? `${ABOUT} Spec server: ${spec.serverUrl}.` : ABOUT} />
      {spec?.operations.map(({ method, path, summary, operationId }) => (
        <PortalCard key={`${method} ${path}`}>
          <CardTitle text={`${method.toUpperCase()} ${path}`} />
          <PortalNote text={summary || operationId} />
        </PortalCard>
      ))}
      {spec?.operations.length === 0 && <PortalNote text="Save an OpenAPI JSON spec to list operations." />}
    </PortalScreen>
  );
}
