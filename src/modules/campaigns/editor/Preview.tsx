import { View } from 'react-native';

import { WebFrame } from '@/platform/pages/WebFrame';
import { useCalPalette } from '@/theme/appearance.store';

const STYLE =
  '<style>body { margin: 0; padding: 16px; font: 15px/1.5 sans-serif; overflow-wrap: anywhere } img { max-width: 100% }</style>';

/** The message as its readers get it, on the light ground that mail is written for. */
export function Preview({ html }: { html: string }) {
  const { line } = useCalPalette();
  return (
    <View
      style={{
        height: 280,
        overflow: 'hidden',
        borderRadius: 12,
        borderWidth: 1,
        borderColor: line,
        backgroundColor: '#ffffff',
      }}
    >
      <WebFrame title="Preview" html={STYLE + html} />
    </View>
  );
}
