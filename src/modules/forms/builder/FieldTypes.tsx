import { FIELD_LABEL, type FormFieldType } from '@/shared/forms';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { FIELD_TYPES, UNAVAILABLE_FIELDS } from '../format';
import { Muted } from '../kit';

export const FieldTypes = ({ onAdd }: { onAdd: (type: FormFieldType) => void }) => (
  <>
    <Panel>
      <Heading text="Fields" />
      <SideBySide>
        {FIELD_TYPES.map((type) => (
          <QuietButton key={type} title={FIELD_LABEL[type]} of="new field" onPress={() => onAdd(type)} />
        ))}
      </SideBySide>
    </Panel>
    <Panel>
      <Heading text="Not available" />
      {UNAVAILABLE_FIELDS.map((name) => (
        <Muted key={name} text={name} />
      ))}
    </Panel>
  </>
);
