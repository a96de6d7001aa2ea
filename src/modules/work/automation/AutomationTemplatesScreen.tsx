import { useState } from 'react';

import { apiClient } from '@/api/client';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import { AutomationShell } from './AutomationShell';
import { ConfirmBar } from './ConfirmBar';
import { Notice } from './kit';
import { SECTIONS } from './sections';
import { TemplateCard } from './TemplateCard';

/** Ready-made rules. Each begins to work as soon as somebody has confirmed it. */
export function AutomationTemplatesScreen() {
  const loaded = useLoaded(SECTIONS.templates.key, SECTIONS.templates.list, 'Could not load templates.');
  const templates = loaded.data ?? [];
  const [chosenKey, setChosenKey] = useState<string | null>(null);
  const [notice, setNotice] = useState<string | null>(null);
  const chosen = templates.find(({ key }) => key === chosenKey);

  const createRule = useAction(
    async () => {
      if (!chosen) return;
      await apiClient.createAutomationRule({ ...chosen.rule, enabled: true, projectId: null });
      setChosenKey(null);
      setNotice(`Created “${chosen.rule.name}”. It is on in Flows.`);
    },
    'Nothing was created.',
    { alert: 'Could not create the rule' },
  );
  const onChoose = (key: string) => {
    setNotice(null);
    setChosenKey(key);
  };

  const kind = templates.length > 0 ? `${templates.length} ready-made rules.` : 'Ready-made rules.';
  return (
    <AutomationShell
      section="templates"
      loaded={loaded}
      footer={
        chosen && (
          <ConfirmBar
            key={chosenKey}
            creating={createRule.running}
            onCreate={createRule.run}
            onCancel={() => setChosenKey(null)}
          />
        )
      }
    >
      <PageTitle title="Templates" lede={`${kind} Using one creates a real, running rule.`} />
      {notice && <Notice text={notice} />}
      {templates.map((template) => (
        <TemplateCard
          key={template.key}
          template={template}
          isChosen={template === chosen}
          onChoose={() => onChoose(template.key)}
        />
      ))}
    </AutomationShell>
  );
}
