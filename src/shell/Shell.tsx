import { lazy, Suspense } from 'react';
import { wait } from '../base/wait';
import { useLater } from '../ui/hooks/useLater';
import { Entry } from './account/Entry';
import type { Restore } from './useRestore';
import { Waiting } from './Waiting';
import { words } from './words';

/** What stands behind the sign-in, with the home: loaded once somebody is on the way there. */
export async function loadInside(): Promise<typeof import('./Inside')> {
  try {
    return await import('./Inside');
  } catch {
    // The connection broke: without this piece nothing goes on.
    await wait(3000);
    return loadInside();
  }
}

const Inside = lazy(async () => {
  const { Inside, catalogues } = await loadInside();
  words.add(catalogues);
  return { default: Inside };
});

/** Only who was signed in waits here, and their way inside is being loaded by then. */
const StartPage = lazy(async () => ({ default: (await loadInside()).StartPage }));

/** Start-up, sign-in or the business: which of the three a person sees. The last stays until the next is loaded. */
export function Shell({ state, error, enter, signOut }: Restore) {
  const slow = useLater();
  return (
    <Suspense fallback={<Waiting />}>
      {state === 'loading' && slow && <StartPage error={error} />}
      {state === 'login' && <Entry sessionError={error} onDone={enter} />}
      {state === 'ready' && <Inside signOut={() => void signOut()} />}
    </Suspense>
  );
}
