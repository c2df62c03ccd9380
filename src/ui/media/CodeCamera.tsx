/*
 * Shows a camera that passes the codes it sees to `onCode`, and texts or a button where it can't.
 * `CodeCamera` takes `Preview` out of the tree while the place is hidden, which ends the camera
 * and forgets its failure. Failures come two ways: an error thrown in rendering is caught by the
 * boundary, one reported by the camera goes through `onFailed`.
 */
import { Component, type PropsWithChildren, useState } from 'react';
import { StyleSheet } from 'react-native';
import { camera, CameraPreview } from '../../platform/camera';
import type { CodeFormat } from '../../platform/seenCode';
import { Button } from '../controls/Button';
import { useHidden } from '../controls/Hidden';
import { Notice } from '../controls/Notice';
import { usePermission } from '../hooks/usePermission';
import { useLanguage } from '../words/language';
import { publicLocationText } from '../words/publicLocation';

const Denied = ({ language }: { language: string }) => <Notice tone="problem" text={publicLocationText(language, 'denied')} />;

/** A camera that can't be drawn leaves the field to type in. */
class CameraBoundary extends Component<PropsWithChildren<{ language: string }>, { failed: boolean }> {
  /**
   * Nothing sets this back, so the notice stays until the boundary itself is mounted anew.
   */
  override state = { failed: false };
  static getDerivedStateFromError = () => ({ failed: true });
  override render() {
    return this.state.failed ? <Denied language={this.props.language} /> : this.props.children;
  }
}

type Props = { formats: readonly CodeFormat[]; onCode: (text: string, format: CodeFormat) => void };

/**
 * The camera is drawn only with access granted and no failure; each other case falls through to
 * the texts below.
 */
function Preview(codes: Props) {
  const { language } = useLanguage();
  const { permission, openSettings, allow } = usePermission(camera);
  const [failed, setFailed] = useState(false);
  const isBlocked = permission === 'blocked';
  if (permission === 'granted' && !failed)
    return (
      <CameraPreview
        facing="back"
        style={styles.preview}
        codes={codes}
        onReady={() => undefined}
        onFailed={() => setFailed(true)}
      />
    );
  // Three cases: access not yet given shows the button alone, blocked access shows notice and
  // button, and a failed camera shows the notice alone, as asking again wouldn't mend it. When
  // blocked, the button works only if the settings can be opened.
  return (
    <>
      {(isBlocked || failed) && <Denied language={language} />}
      {!failed && <Button title={publicLocationText(language, 'permission')} disabled={isBlocked && !openSettings} onPress={allow} />}
    </>
  );
}

/** Reads the codes that are held before the camera, while somebody sees it. */
export const CodeCamera = (props: Props) => (
  <CameraBoundary language={useLanguage().language}>{!useHidden() && <Preview {...props} />}</CameraBoundary>
);

const styles = StyleSheet.create({ preview: { height: 260, borderRadius: 12, overflow: 'hidden' } });
