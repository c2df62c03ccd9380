import { pageSize } from '../../runtime/bindings';
import { Button } from '../controls/Button';
import { useLanguage } from '../words/language';

const lastOffset = 10_000;

type Props = {
  page: {
    readonly value?: readonly unknown[];
    readonly offset: number;
    /** Whether another page follows, where the list says so itself. */
    readonly more?: boolean;
    turn(offset: number): void;
  };
  disabled?: boolean;
};

/** The ways to the pages before and after a list's present one. */
export function PageTurner({ page: { value, offset, more = value?.length === pageSize, turn }, disabled = false }: Props) {
  const { t } = useLanguage();
  return (
    <>
      {offset > 0 && (
        <Button
          secondary
          title={t('tolvar.previous')}
          disabled={disabled}
          onPress={() => turn(Math.max(0, offset - pageSize))}
        />
      )}
      {more && (
        <Button
          secondary
          title={t('tolvar.more')}
          disabled={disabled || offset >= lastOffset}
          onPress={() => turn(offset + pageSize)}
        />
      )}
    </>
  );
}
