import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { WikiAskResult } from '@/shared/wiki';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

import { answerText } from './format';
import { Paragraph, WikiScreen } from './kit';

export function WikiAskScreen() {
  const styles = useStyles();
  const [question, setQuestion] = useState('');
  const [result, setResult] = useState<WikiAskResult | null>(null);
  const ask = useAction(async () => {
    const answer = await apiClient.wikiAsk({ question: question.trim() });
    setResult(answer);
    sayAloud(answerText(answer));
  }, 'Ask failed.');
  const rate = useAction((helpful: boolean) => apiClient.wikiFeedback({ eventId: result?.eventId ?? '', helpful }));
  return (
    <WikiScreen page="Ask the wiki" error={ask.error}>
      <Paragraph>Keyword match with a citation. This does not call a model.</Paragraph>
      <LabeledField
        label="Question"
        testID="wiki-question"
        autoCapitalize="sentences"
        maxLength={500}
        value={question}
        onChangeText={setQuestion}
        onSubmitEditing={() => question.trim() && ask.run()}
      />
      <AccentButton title="Ask" disabled={!question.trim()} loading={ask.running} onPress={ask.run} />
      {result && (
        <Text testID="wiki-answer" style={styles.answer}>
          {answerText(result)}
        </Text>
      )}
      {result?.resolved && (
        <View style={styles.buttons}>
          <QuietButton title="Helpful" disabled={rate.running} onPress={() => rate.run(true)} />
          <QuietButton title="Not helpful" disabled={rate.running} onPress={() => rate.run(false)} />
        </View>
      )}
    </WikiScreen>
  );
}

const useStyles = paletteStyles((c) => ({
  answer: { ...typography.body, lineHeight: 24, color: c.text },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
}));
