import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { KINDS, type SuiteFileKind } from './kinds';
import type { ProductivityRoutes } from './routes';

/** Opens a file in the editor of its kind. */
export function useFileOpener() {
  const navigation = useNavigation<NativeStackNavigationProp<ProductivityRoutes>>();
  return (kind: SuiteFileKind, { id, title }: { id: string; title: string }) =>
    navigation.navigate(KINDS[kind].editor, { id, title });
}
