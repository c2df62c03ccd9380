import { ensure } from '../base/failure';
import type { CacheFolder } from '../platform/cacheFolder';
import type { SharedFile } from '../platform/share';

export type ReportFormat = 'CSV' | 'XLSX';

type Device = {
  readonly folder: CacheFolder;
  readonly newId: () => string;
  readonly canShare: () => Promise<boolean>;
  readonly share: (file: SharedFile) => Promise<void>;
};

const formats = {
  CSV: { type: 'text/csv', uti: 'public.comma-separated-values-text', begins: '' },
  XLSX: {
    type: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    uti: 'org.openxmlformats.spreadsheetml.sheet',
    begins: 'PK',
  },
} as const;

const largest = 12 * 1024 * 1024;

export type ReportFiles = ReturnType<typeof createReportFiles>;

/** Hands reports to other apps. There is never more than one on the device. */
export function createReportFiles({ folder, newId, canShare, share }: Device) {
  return {
    /** The other app may read the file long after its sheet has closed: it stays until the next one is made. */
    async handOver(buffer: ArrayBuffer, format: ReportFormat, alive: () => boolean): Promise<void> {
      const check = () => ensure(alive(), 'TOLVAR_RESPONSE_STALE');
      const { type, uti, begins } = formats[format];
      const bytes = new Uint8Array(buffer);
      const isWhole = String.fromCharCode(...bytes.subarray(0, begins.length)) === begins;
      ensure(isWhole && bytes.length > 0 && bytes.length <= largest, 'MANAGEMENT_EXPORT_SIZE_OR_TYPE_INVALID');
      check();
      await folder.clear();
      check();
      const ending = format.toLowerCase();
      const uri = await folder.write(`${newId()}.${ending}`, bytes);
      try {
        check();
        ensure(await canShare(), 'MANAGEMENT_EXPORT_SHARE_UNAVAILABLE');
        check();
        await share({ uri, name: `zuna-report.${ending}`, type, uti, title: 'ZUNA' });
      } catch (failure) {
        await folder.remove(uri).catch(() => undefined);
        throw failure;
      }
    },

    /** Once the right to see it is lost, and for the next person on this device. */
    purge: (): Promise<void> => folder.clear(),
  };
}
