import type { FormFieldType } from '@/shared/forms';
import { Panel } from '@/ui/Panel';

import { FIELD_LABEL, FIELD_TYPES, UNAVAILABLE_FIELDS } from '../format';
import { CardTitle, FormsButton, Muted, Row } from '../kit';

export const FieldTypes = ({ onAdd }: { onAdd: (type: FormFieldType) => void }) => (
  <>
    <Panel>
      <CardTitle text="Fields" />
      <Row>
        {FIELD_TYPES.map((type) => (
          <FormsButton key={type} ghost title={FIELD_LABEL[type]} onPress={() => onAdd(type)} />
        ))}
      </Row>
    </Panel>
    <Panel>
      <CardTitle text="Not available" />
      {UNAVAILABLE_FIELDS.map((name) => (
        <Muted key={name} text={name} />
      ))}
    </Panel>
  </>
);
