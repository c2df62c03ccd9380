/*
 * Renders the thumbnail in an owner whose sourceThumbnail is a stub, so that the outcome of the
 * read is chosen by the test. One test switches enabled off, on and off again; the other lets the
 * read fail and looks at which controls are offered, first alone and then inside a Press.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { PhotoThumbnail } from '../../runtime/records/offers';
import { anOwner } from '../../testing/AtWork';
import { Press } from '../controls/Press';
import { OwnerContext } from '../hooks/useOwner';
import { ThumbnailImage } from './ThumbnailImage';

/**
 * The photo below repeats the kind, id, revision and photo of this binding, because an answer for
 * another source is refused; 'AAAA' decodes to the 3 bytes it declares.
 */
const binding = { kind: 'REGISTERED_SELLER', id: 'dill', revision: 1, photo: 'p' } as const;
const photo = {
  source_type: binding.kind,
  source_id: binding.id,
  source_revision: 1,
  photo_evidence_id: 'p',
  evidence_renewed: false,
  content_type: 'image/jpeg',
  width: 1,
  height: 1,
  byte_length: 3,
  content_base64: 'AAAA',
  server_time: '2026-05-01T08:00:00Z',
  valid_until: '2026-05-01T09:00:00Z',
} as PhotoThumbnail;

test('a photo that is there stays while nothing may be read', async () => {
  const owner = anOwner({ sourceThumbnail: async () => photo });
  const drawn = (enabled: boolean) => (
    <OwnerContext value={owner}>
      <ThumbnailImage binding={binding} scopeKey="list" enabled={enabled} alt="Dill" />
    </OwnerContext>
  );
  const { rerender } = render(drawn(false));
  expect(screen.queryByAltText('Dill')).toBeNull();
  rerender(drawn(true));
  await screen.findByAltText('Dill');
  rerender(drawn(false));
  screen.getByAltText('Dill');
});

test('in a row that can be pressed, a photo that failed has no button of its own', async () => {
  const owner = anOwner({ sourceThumbnail: async () => Promise.reject(new Error('LOST')) });
  const image = <ThumbnailImage compact binding={binding} scopeKey="list" enabled alt="Dill" />;
  const { rerender } = render(<OwnerContext value={owner}>{image}</OwnerContext>);
  await screen.findByRole('button', { name: 'tolvar.photo.retry' });
  // Press now stands where the image stood, so React mounts the image anew and it has to read and
  // fail once more; hence the awaited query.
  rerender(
    <OwnerContext value={owner}>
      <Press label="Dill">{image}</Press>
    </OwnerContext>,
  );
  await screen.findByRole('img', { name: 'tolvar.photo.failed' });
  // The one button left is the Press itself.
  expect(screen.getAllByRole('button')).toHaveLength(1);
});
