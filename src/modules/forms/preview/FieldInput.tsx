import { Text, type TextInputProps, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import { choiceType, FIELD_LABEL, type FormField, type FormFieldType, optionsOf } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { PlainField } from '@/ui/forms/PlainField';
import { Tappable } from '@/ui/Tappable';

import type { Answer } from './usePreview';

type Props = {
  field: FormField;
  value: Answer | undefined;
  onChange: (value: Answer) => void;
  /** The colour of texts on the theme's ground. */
  textColor: string;
};

/** A question to be answered. */
export function FieldInput({ field, value, onChange, textColor }: Props) {
  const label = field.label + (field.required ? ' *' : '');
  const isChoice = choiceType(field.type) || field.type === 'yesno';
  const isOneOf = isChoice && field.type !== 'multi';
  return (
    <View
      role={isOneOf ? 'radiogroup' : 'group'}
      aria-label={isChoice ? label : undefined}
      {...(isOneOf && choicesKeys(1))}
      style={{ gap: spacing.sm }}
    >
      <Text aria-hidden style={{ ...typography.label, color: textColor }}>
        {label}
      </Text>
      {isChoice ? (
        optionsOf(field).map((option) => <Option key={option} {...{ option, field, value, onChange }} />)
      ) : (
        <PlainField
          accessibilityLabel={label}
          placeholder={field.help || FIELD_LABEL[field.type]}
          value={String(value ?? '')}
          onChangeText={onChange}
          autoCapitalize="sentences"
          {...KEYBOARDS[field.type]}
        />
      )}
    </View>
  );
}

const KEYBOARDS: Partial<Record<FormFieldType, TextInputProps>> = {
  long: { multiline: true, style: { minHeight: 96 } },
  email: { keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false },
  phone: { keyboardType: 'phone-pad' },
  number: { keyboardType: 'decimal-pad' },
};

function Option({ option, field, value, onChange }: Omit<Props, 'textColor'> & { option: string }) {
  const styles = useStyles();
  const chosen = [value ?? []].flat();
  const isChosen = chosen.includes(option);
  const isMulti = field.type === 'multi';
  const options = optionsOf(field);
  const stop = options.find((one) => chosen.includes(one)) ?? options[0];
  const toggled = isChosen ? chosen.filter((one) => one !== option) : [...chosen, option];
  return (
    <Tappable
      role={isMulti ? 'checkbox' : 'radio'}
      label={option}
      aria-checked={isChosen}
      {...(!isMulti && choiceKeys(option === stop))}
      onPress={() => onChange(isMulti ? toggled : option)}
      style={[styles.option, isChosen && styles.chosen]}
    >
      <Text style={styles.text}>{option}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  option: {
    justifyContent: 'center',
    minHeight: 44,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  chosen: { borderColor: c.accent, backgroundColor: c.sel },
  text: { ...typography.text, color: c.text },
}));
