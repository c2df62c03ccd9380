import { ensure } from '../../base/failure';
import type { CacheFolder } from '../../platform/cacheFolder';
import type { NativePrint } from '../../platform/nativePrint';
import type { SharedFile } from '../../platform/share';
import type { Alive } from './pointers';

/** A PDF of labels on this device. */
export type LabelFile = { readonly uri: string; readonly sha256: string; readonly bytes: number };

type PrintPlan = { readonly page_width_mm: number | string; readonly page_height_mm: number | string; readonly pages: number };

/** What the system said of a print. Nothing of it proves that paper came out. */
type PrintAnswer = { readonly reference: string | null; readonly state: string; readonly physicalPrintVerified: false };

/** What the files stand on. */
export type LabelDevice = {
  readonly folder: CacheFolder;
  readonly digest: (bytes: Uint8Array<ArrayBuffer>) => Promise<string>;
  readonly newId: () => string;
  readonly print: (uri: string) => Promise<void>;
  readonly native: () => NativePrint | null;
  readonly canShare: () => Promise<boolean>;
  readonly share: (file: SharedFile) => Promise<void>;
};

const largest = 12 * 1024 * 1024;
const beginning = '%PDF-';
const unverified = { physicalPrintVerified: false } as const;

const check = (alive: Alive) => ensure(alive(), 'TOLVAR_RESPONSE_STALE');

export type LabelFiles = ReturnType<typeof createLabelFiles>;

/** Keeps PDFs of labels for as long as they are needed, and hands them to printers and other apps. */
export function createLabelFiles({ folder, digest, newId, print, native, canShare, share }: LabelDevice) {
  let wiped: Promise<void> | undefined;
  /** Another process may still read these: they stay until all of them go. */
  const handedOver = new Set<string>();

  /** What an earlier run of the app has left behind goes first, once. */
  function wipe(): Promise<void> {
    wiped ??= folder.clear().catch(failure => {
      wiped = undefined;
      throw failure;
    });
    return wiped;
  }
  const follow = () => {
    const module = native();
    ensure(module, 'SYSTEM_PRINT_STATUS_UNAVAILABLE');
    return module;
  };

  return {
    async save(buffer: ArrayBuffer, alive: Alive): Promise<LabelFile> {
      check(alive);
      const bytes = new Uint8Array(buffer);
      const isPdf = String.fromCharCode(...bytes.subarray(0, beginning.length)) === beginning;
      ensure(isPdf && bytes.length <= largest, 'LABEL_PDF_SIZE_OR_HEADER_INVALID');
      await wipe();
      const sha256 = await digest(bytes);
      check(alive);
      const uri = await folder.write(`${newId()}.pdf`, bytes);
      if (!alive()) await folder.remove(uri).catch(() => undefined);
      check(alive);
      return { uri, sha256, bytes: bytes.length };
    },

    remove: async (file?: LabelFile): Promise<void> =>
      file && !handedOver.has(file.uri) ? folder.remove(file.uri) : undefined,

    /** Without a module of its own, nothing more can be learnt of the print than that its window was opened. */
    async print({ uri }: LabelFile, plan: PrintPlan, reference: string): Promise<PrintAnswer> {
      handedOver.add(uri);
      const module = native();
      if (!module) {
        await print(uri);
        return { reference: null, state: 'PRINT_DIALOG_OPENED', ...unverified };
      }
      const answer = await module.open(uri, reference, Number(plan.page_width_mm), Number(plan.page_height_mm), plan.pages);
      ensure(answer.reference === reference, 'PRINT_REFERENCE_MISMATCH');
      return { ...answer, ...unverified };
    },

    /** Whether a print can be followed on this device, and its pages looked at before. */
    canFollow: () => native() !== null,

    /** The picture of a page, counted from 0. */
    async preview({ uri }: LabelFile, page: number, alive: Alive): Promise<string> {
      check(alive);
      const module = native();
      ensure(module, 'NATIVE_PDF_PREVIEW_UNAVAILABLE');
      const picture = await module.preview(uri, page);
      if (!alive()) await folder.remove(picture.uri).catch(() => undefined);
      check(alive);
      return picture.uri;
    },
    removePreview: async (uri?: string): Promise<void> => (uri?.endsWith('.png') ? folder.remove(uri) : undefined),

    status: async (reference: string): Promise<string> => (await follow().status(reference)).state,
    cancel: async (reference: string): Promise<void> => void (await follow().cancel(reference)),
    forget: async (reference: string): Promise<void> => void (await native()?.forget(reference)),

    async share({ uri }: LabelFile): Promise<void> {
      ensure(await canShare(), 'PDF_SHARE_UNAVAILABLE');
      handedOver.add(uri);
      await share({ uri, name: 'zuna-labels.pdf', type: 'application/pdf', uti: 'com.adobe.pdf', title: 'ZUNA labels' });
    },

    /** For the next person on this device. */
    async purge(): Promise<void> {
      await wipe();
      await folder.clear();
      handedOver.clear();
    },
  };
}
