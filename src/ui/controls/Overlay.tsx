import { Modal, type ModalProps } from 'react-native';
import { Questions } from '../hooks/questions';
import { useBackKey } from '../hooks/useBackKey';
import { MainActionContext } from '../look/visual';

type Props = Omit<ModalProps, 'visible' | 'onRequestClose'> & {
  onClose: () => void;
  /** Whether it may be closed now. */
  closing?: boolean;
  shown?: boolean;
};

/** What stands over the page. The way back closes it, and leads nowhere else meanwhile. */
export function Overlay({ onClose, closing = true, shown = true, children, ...modal }: Props) {
  const close = () => {
    if (closing) onClose();
  };
  // A phone's key is heard by the window itself, a browser's isn't.
  useBackKey(shown ? close : undefined);
  return (
    <Modal {...modal} visible={shown} onRequestClose={close}>
      <MainActionContext value={false}>
        <Questions>{children}</Questions>
      </MainActionContext>
    </Modal>
  );
}
