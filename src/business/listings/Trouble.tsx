import { failureMessage } from '../../runtime/failure';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { ErrorCard } from '../../ui/page/ErrorCard';
import { useLanguage } from '../../ui/words/language';
import { offerPhotoText } from './media/offerPhoto';

/** Codes with which this folder refuses by itself. To the rest of the app they would say nothing. */
const own = /^(SELLER|SCANNED)_[A-Z_]+$/;

/** Why something couldn't be read or done with offers. */
export function Trouble({ failure }: { failure: unknown }) {
  const { language } = useLanguage();
  if (failure === undefined) return null;
  const code = typeof failure === 'string' ? failure : (failureMessage(failure) ?? '');
  const photo = offerPhotoText(language, code);
  if (!photo) return <ErrorCard error={own.test(code) ? code : failure} />;
  return (
    <Card>
      <Notice tone="problem" text={photo} />
    </Card>
  );
}
