import { useNavigation } from '@react-navigation/native';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Menu from 'lucide-react-native/icons/menu';
import { type ComponentProps, useState } from 'react';
import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { Page } from '@/ui/page/Page';
import { Tappable } from '@/ui/Tappable';

import { SectionMenu } from './SectionMenu';
import { SECTIONS, type Section } from './sections';

type Props = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead' | 'head'> & {
  section: Section;
  subtitle?: string;
  showBack?: boolean;
  /** Opens the dialogue where the screen can do so itself. */
  onNewCampaign?: () => void;
};

/** The frame of every screen of Campaigns: its menu, a way back where there is one, and the page. */
export function CampaignsPage({ section, subtitle, showBack = false, onNewCampaign, ...page }: Props) {
  const [isOpen, setOpen] = useState(false);
  const menu = (
    <IconButton framed icon={Menu} label="Open Campaigns menu" testID="campaigns-menu" onPress={() => setOpen(true)} />
  );
  return (
    <>
      <Page
        retry="Retry"
        {...page}
        module="Campaigns"
        title={subtitle ?? SECTIONS[section].subtitle}
        lead={menu}
        head={showBack && <BackRow />}
      />
      {isOpen && (
        <SectionMenu
          section={section}
          isDeeper={showBack}
          onNewCampaign={onNewCampaign}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}

function BackRow() {
  const { link } = useCalPalette();
  const navigation = useNavigation();
  return (
    <Tappable
      label="Back"
      onPress={navigation.goBack}
      style={{ flexDirection: 'row', alignItems: 'center', gap: 2, minHeight: 44, paddingHorizontal: spacing.md }}
    >
      <Icon icon={ChevronLeft} color={link} size={20} />
      <Text style={{ ...typography.text, fontWeight: '600', color: link }}>Back</Text>
    </Tappable>
  );
}
