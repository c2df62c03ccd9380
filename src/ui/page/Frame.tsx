/*
 * Lays out a page: header on top, then the viewport with notices and content, then the foot.
 * `Frame` keeps the props that steer layout, touches and automatic reading, and hands the rest on
 * to `PageNotices`. The notices are built as one element and placed twice: in the viewport, and in
 * `PageNoticesContext`, from which a `PageWindow` shows them again over the page. A busy or paused
 * page keeps its children mounted and only takes touches away from them.
 */
import { type PropsWithChildren, type ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import type { Language } from '../../base/texts';
import { SafeAreaView } from '../../platform/safeArea';
import type { ProtocolWatch } from '../../session/watch';
import { BusinessHeader } from '../business/BusinessHeader';
import { Button } from '../controls/Button';
import { Foot } from '../controls/Foot';
import { Notice } from '../controls/Notice';
import { useBackKey } from '../hooks/useBackKey';
import { useBusinessVisual } from '../look/visual';
import { BuyerShoppingContext } from '../look/preview';
import { useWorkVisual } from '../look/work';
import { s } from '../tokens/styles';
import { ZunaText } from '../tokens/ZunaText';
import { languageFromT } from '../words/language';
import { AutomaticRead, AutomaticReadProvider } from './AutomaticRead';
import { GoodNews, OutcomeNotice } from './OutcomeNotice';
import { PageNotices, type PageState } from './PageNotices';
import { PageNoticesContext } from './PageWindow';
import { Viewport } from './Viewport';

export { colors } from '../tokens/colors';
export { s } from '../tokens/styles';
export { languageFromT } from '../words/language';
export { referenceLabel } from '../words/reference';
export { FrameScrollContext } from './Viewport';

export type FrameProps = PropsWithChildren<
  PageState & {
    title?: string;
    back?: () => void;
    toolbar?: ReactNode;
    /** In place of the header that the page would have. */
    header?: ReactNode;
    footer?: ReactNode;
    /** A command runs, or nothing is there yet: the content takes no touches. */
    busy?: boolean;
    /** A command runs while its person goes on typing. */
    working?: boolean;
    /** The page is paused: its content lives on unseen. */
    inactive?: boolean;
    /** Names the view: another one starts at its top. */
    pageKey?: string;
    /** Reads the page again. */
    onRefresh?: () => void;
    /** Whose data the page reads. */
    readIdentity?: string;
    /**
     * Holds automatic reads back as `busy` does, but leaves the content open to touches.
     */
    readBlocked?: boolean;
    watchProtocol?: ProtocolWatch;
    /** Shows the content as buyers see it, in this language. */
    shoppingLanguage?: Language;
    /**
     * Language of the notices alone. It goes before `shoppingLanguage`; the language found from
     * `t` comes last.
     */
    recoveryLanguage?: string;
  }
>;

/**
 * Draws the business header or, failing that, the one of the work visual. With neither it draws
 * nothing, and `Frame` puts a `TitleRow` inside the viewport instead.
 */
function Header({ title = '', back, toolbar }: Pick<FrameProps, 'title' | 'back' | 'toolbar'>) {
  // Read before the business return, so that the hooks run in the same order on every render.
  const work = useWorkVisual();
  if (useBusinessVisual()) return <BusinessHeader title={title} back={back} toolbar={toolbar} />;
  return work && <work.Header title={title} back={back} toolbar={toolbar} />;
}

const TitleRow = ({ title, back, toolbar, t }: Pick<FrameProps, 'title' | 'back' | 'toolbar' | 't'>) => (
  <View style={s.row}>
    {back && <Button secondary title={t('tolvar.back')} onPress={back} />}
    <ZunaText role="heading" aria-level={1} style={[s.title, styles.fill]}>
      {title}
    </ZunaText>
    {toolbar}
  </View>
);

/** The page on which every screen stands. */
export function Frame({
  title,
  back,
  toolbar,
  header,
  footer,
  t,
  busy = false,
  working = false,
  inactive = false,
  pageKey,
  onRefresh,
  readIdentity,
  readBlocked = false,
  watchProtocol,
  shoppingLanguage,
  recoveryLanguage,
  children,
  ...state
}: FrameProps) {
  // A paused page hands the back key no handler of its own.
  useBackKey(inactive ? undefined : back);
  const business = useBusinessVisual() !== undefined;
  const work = useWorkVisual() !== undefined;
  // `working` is left out on purpose of touch: it shows the loading text, yet the person can go on
  // typing.
  const still = busy || inactive;
  // The first one given wins: with `readIdentity` "a" and `pageKey` "b" it is "a", and a new
  // `pageKey` then leaves the identity as it was.
  const identity = readIdentity ?? pageKey ?? title;
  const bar = { title, back, toolbar };
  // `busy`, `t` and the other props taken out above are no longer in `state`, so the spread can't
  // overwrite what stands before it.
  const notices = (
    <>
      <OutcomeNotice />
      <PageNotices
        t={t}
        language={recoveryLanguage ?? shoppingLanguage ?? languageFromT(t)}
        busy={busy}
        inactive={inactive}
        page={identity ?? ''}
        {...state}
      />
    </>
  );
  // `GoodNews` is keyed by the title: a new title unmounts the old one, whose cleanup lets go of
  // an outcome that was recorded, so the next page doesn't tell of it again. A failed outcome
  // isn't dropped that way. While inactive, the paused notice replaces even a custom `header`, and
  // the foot is gone.
  return (
    <AutomaticReadProvider blocked={busy || readBlocked} inactive={inactive} identity={identity} watch={watchProtocol}>
      <BuyerShoppingContext value={shoppingLanguage}>
        <SafeAreaView style={s.page}>
          <GoodNews key={title} />
          <KeyboardAvoidingView behavior="height" style={styles.fill}>
            {inactive ? (
              <View style={styles.paused}>
                <Notice text={t('tolvar.sessionPaused')} />
              </View>
            ) : (
              (header ?? <Header {...bar} />)
            )}
            <Viewport inactive={inactive} pageKey={pageKey} busy={(busy || working) && t('tolvar.loading')}>
              {!header && !business && !work && <TitleRow {...bar} t={t} />}
              {onRefresh && <AutomaticRead onRead={onRefresh} blocked={still || readBlocked} />}
              {notices}
              <PageNoticesContext value={notices}>
                <View pointerEvents={still ? 'none' : 'auto'} style={business && styles.apart}>
                  {children}
                </View>
              </PageNoticesContext>
            </Viewport>
            {!inactive && <Foot page={title}>{footer}</Foot>}
          </KeyboardAvoidingView>
        </SafeAreaView>
      </BuyerShoppingContext>
    </AutomaticReadProvider>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  apart: { gap: 8 },
  paused: { padding: 20 },
});
