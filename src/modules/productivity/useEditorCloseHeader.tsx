import { StackActions, useNavigation, useNavigationState, useRoute } from '@react-navigation/native';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import X from 'lucide-react-native/icons/x';

import { IconButton } from '@/ui/IconButton';
import { useBrandColor } from '@/ui/page/useBrandColor';

import type { ProductivityRoutes } from './routes';

/** The way out of an editor: back, or to its list when another module has opened the editor by itself. */
export function useCloseEditor(list: keyof ProductivityRoutes) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const isFirst = useNavigationState(({ routes }) => routes[0]?.key === key);
  const close = () => (isFirst ? navigation.dispatch(StackActions.replace(list)) : navigation.goBack());
  return { isFirst, close };
}

/** The head of an editor, for its page: <Page {...useEditorCloseHeader('SheetsList', title)} fills>. */
export function useEditorCloseHeader(list: keyof ProductivityRoutes, title: string) {
  const color = useBrandColor();
  const { isFirst, close } = useCloseEditor(list);
  const lead = isFirst ? (
    <IconButton icon={X} label="Close" color={color} onPress={close} />
  ) : (
    <IconButton icon={ChevronLeft} label="Go back" color={color} onPress={close} />
  );
  return { title, lead };
}
