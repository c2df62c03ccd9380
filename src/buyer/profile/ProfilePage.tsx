/*
 * Lays out each page of a buyer's profile: header, notices, content, and a footer with what is
 * missing, one main button and whatever `places` holds. The state of reading and saving comes from
 * the shared `Person`, so a page passes only its own title, content and action. Content is drawn
 * once there is a read value, and until then the main button is disabled too, whatever the action
 * says.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formText, type Person, personFrame, PersonNotices } from '../../onboarding';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Frame } from '../../ui/page/Frame';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { useLanguage } from '../../ui/words/language';
import type { ProfilePlace } from '../desk';
import { ShoppingHeader } from '../kit';
import { buyerText } from '../words';

/**
 * What a section's page is given: the person it reads and edits, the way back, and `go` for moving
 * to another place in the profile.
 */
export type SectionProps = { of: Person; back: () => void; go: (place: ProfilePlace) => void };

type Props = PropsWithChildren<{
  of: Person;
  title: string;
  back: () => void;
  /** The main thing to do here. */
  action?: { readonly title: string; readonly disabled: boolean; readonly onPress: () => void } | false;
  /** What is missing before that can be done. */
  missing?: string | undefined;
  /** Under everything else: the buyer's five places. */
  places?: ReactNode;
}>;

/** A page of a buyer's profile. */
export function ProfilePage({ of, title, back, action, missing, places, children }: Props) {
  const { t, language } = useLanguage();
  const { read, command, lost, retry } = of;
  // With 'retry' the button offers to save again, unless a command is running. With another value
  // that is set it only says that the save is being checked, and can't be pressed.
  const recovery = lost && { title: formText(language, lost === 'retry' ? 'retrySave' : 'checkingSave'), disabled: command.busy || lost !== 'retry', onPress: retry };
  // Recovery takes the place of the page's own action, so nobody starts a new save from this
  // button while the last one is unsettled.
  const main = recovery || action;
  return (
    <Frame
      {...personFrame(of)}
      // Who types goes on typing while something is on its way.
      busy={read.loading}
      working={command.busy}
      title={buyerText(language, 'profile')}
      pageKey={title}
      shoppingLanguage={language}
      back={back}
      header={<ShoppingHeader compact hideLocation language={language} title={title} back={back} />}
      footer={
        <>
          {(main || missing) && (
            <View style={styles.foot}>
              {missing && <Notice text={missing} />}
              {main && <Button literal presentation="primary" {...main} disabled={main.disabled || !read.value} />}
            </View>
          )}
          {places}
        </>
      }
    >
      <PersonNotices of={of} />
      {read.loading && <Notice text={t('tolvar.loading')} />}
      {read.value && <View style={styles.content}>{children}</View>}
    </Frame>
  );
}

const styles = StyleSheet.create({
  foot: { gap: 8, paddingHorizontal: 20, paddingVertical: 12, borderTopWidth: 1, borderColor: colors.border },
  content: { gap: 12 },
});
