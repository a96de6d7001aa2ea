import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ErrorLine } from '@/ui/ErrorLine';
import { ListFrame } from '@/ui/lists/ListFrame';
import { Page } from '@/ui/page/Page';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { RefreshButton } from '@/ui/RefreshButton';

/** The frame of the CRM's screens. */
export const CrmScreen = (props: Omit<ComponentProps<typeof Page>, 'module' | 'menuLabel' | 'retry'>) => (
  <Page module="CRM" menuLabel="CRM menu" retry="Try again" {...props} />
);

type ListProps<Item> = ComponentProps<typeof ListFrame<Item & { id: string }>> & {
  title: string;
  children?: ReactNode;
};

/** The frame of the CRM's lists, whose head scrolls with their rows. */
export const CrmListScreen = <Item extends { id: string }>(props: ListProps<Item>) => {
  const { title, header, renderItem, empty, footer, children, ...list } = props;
  const { refreshing, reload } = props.loaded;
  const right = <RefreshButton refreshing={refreshing} onPress={() => void reload()} />;
  return (
    <CrmScreen title={title} right={right} fills>
      <ListFrame
        retry="Try again"
        {...list}
        header={<View style={layout.head}>{header}</View>}
        renderItem={(item, index) => <View style={layout.row}>{renderItem(item, index)}</View>}
        empty={<View style={layout.row}>{empty}</View>}
        footer={<View style={layout.head}>{footer}</View>}
      />
      {children}
    </CrmScreen>
  );
};

type SheetProps = ComponentProps<typeof Sheet> & { error: string | null };

/** A form over a screen. Why it was refused stays in view, wherever the form stands. */
export const CrmSheet = ({ error, children, ...sheet }: SheetProps) => (
  <Sheet tall {...sheet}>
    {error && (
      <View style={layout.error}>
        <ErrorLine text={error} />
      </View>
    )}
    <ScrollArea contentContainerStyle={layout.form}>{children}</ScrollArea>
  </Sheet>
);

const layout = StyleSheet.create({
  error: { paddingHorizontal: spacing.xl, paddingVertical: spacing.sm },
  form: { gap: spacing.lg, padding: spacing.xl, paddingBottom: spacing.xxxl },
  head: { gap: spacing.lg, padding: spacing.lg },
  row: { paddingHorizontal: spacing.lg, paddingBottom: spacing.md },
});
