/*
 * Turns a contact into one flat list of details and draws each as a row with an icon, a caption
 * and a value. Emails, phones, company and labels take the same shape first, so the drawing has no
 * separate case for each kind. Details without a value are dropped before anything is drawn, which
 * also decides whether the line for an empty contact appears.
 */
import Building2 from 'lucide-react-native/icons/building-complex';
import Mail from 'lucide-react-native/icons/mail';
import Phone from 'lucide-react-native/icons/phone';
import Tag from 'lucide-react-native/icons/tag';
import { StyleSheet, Text, View } from 'react-native';

import type { Contact } from '@/shared/contacts';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';

import { labelize } from '../format';

/**
 * Only emails and phones bring a type, and only emails set isLink.
 */
type Detail = { icon: IconShape; caption: string; value: string; type?: string; isLink?: boolean };

/**
 * Keeps the order emails, phones, company, labels. A missing company and an empty list of labels
 * both become an empty string, which the filter removes. Two emails, one phone and nothing else
 * make five entries and leave three rows.
 */
const detailsOf = ({ emails, phones, company, labels }: Contact): Detail[] =>
  [
    ...emails.map(({ email, type }) => ({ icon: Mail, caption: 'Email', value: email, type, isLink: true })),
    ...phones.map(({ number, type }) => ({ icon: Phone, caption: 'Phone', value: number, type })),
    { icon: Building2, caption: 'Company', value: company ?? '' },
    { icon: Tag, caption: 'Labels', value: labels.join(', ') },
  ].filter(({ value }) => value);

export function ContactDetails({ contact }: { contact: Contact }) {
  const styles = useStyles();
  const details = detailsOf(contact);
  return (
    <View style={styles.panel}>
      {details.length === 0 && <Text style={styles.none}>No details yet.</Text>}
      {details.map((detail, index) => (
        <View key={detail.caption + detail.value} style={index > 0 && styles.rule}>
          <DetailRow {...detail} />
        </View>
      ))}
    </View>
  );
}

/**
 * The value can be selected for copying. isLink changes only its colour; the row has no press of
 * its own. The type is nested in the same text, so it follows the value directly and shares its
 * limit of two lines.
 */
function DetailRow({ icon, caption, value, type, isLink }: Detail) {
  const styles = useStyles();
  const palette = useCalPalette();
  return (
    <View style={styles.row}>
      <Icon icon={icon} color={palette.muted} />
      <View style={styles.texts}>
        <Text style={styles.caption}>{caption}</Text>
        <Text selectable numberOfLines={2} style={[styles.value, isLink && styles.link]}>
          {value}
          {type && <Text style={styles.type}> {labelize(type)}</Text>}
        </Text>
      </View>
    </View>
  );
}

/**
 * The rule is a top border given to every row but the first, so lines stand between rows and never
 * at the panel's edges.
 */
const useStyles = paletteStyles((c) => ({
  panel: {
    paddingHorizontal: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  rule: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: c.line },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg, paddingVertical: spacing.md },
  texts: { flex: 1, gap: 2 },
  caption: { ...typography.caption, fontWeight: '600', letterSpacing: 0.4, textTransform: 'uppercase', color: c.muted },
  value: { ...typography.body, lineHeight: 22, color: c.text },
  link: { color: c.link },
  type: { ...typography.detail, color: c.text2 },
  none: { paddingVertical: spacing.lg, color: c.muted },
}));
