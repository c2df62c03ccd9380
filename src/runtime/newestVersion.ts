import type { TolvarAPI } from './api';
import { refusalDetail } from './failure';
import type { OperationsContext } from './records';

const attempts = 5;

/**
 * Writes on the newest version of a business, which moves with every sale. Whether what the person saw still holds is
 * told by the revisions in the write: when the version hasn't moved, or a revision is refused, the refusal stands. Where
 * no revision tells it, `stillHolds` does.
 */
export async function onNewestVersion<Answer>(
  api: Pick<TolvarAPI, 'operationsContext'>,
  { business_id, version }: Pick<OperationsContext, 'business_id' | 'version'>,
  write: (expected_version: number) => Promise<Answer>,
  stillHolds: () => Promise<boolean> = async () => true,
): Promise<Answer> {
  let known = version;
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await write(known);
    } catch (failure) {
      if (refusalDetail(failure) !== 'tolvar_revision_conflict' || attempt === attempts) throw failure;
      const { version: newest } = await api.operationsContext(business_id);
      if (newest === known || !(await stillHolds())) throw failure;
      known = newest;
    }
  }
}
