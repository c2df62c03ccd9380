/** Bytes that have arrived, of those that are expected. */
export type DownloadProgress = { readonly totalBytesWritten: number; readonly totalBytesExpectedToWrite: number };
/** Whoever wants to know, if anybody does. */
export type OnProgress = ((progress: DownloadProgress) => void) | undefined;

/** The steps of an installation, in the order in which they come. */
export type InstallStage = 'catalog' | 'map' | 'verify' | 'graph';

/** Who wants to know how an installation goes on. */
export type InstallListener = {
  readonly onStage?: (stage: InstallStage) => void;
  readonly onProgress?: OnProgress;
};

/** How far a bundle of files is, of which `base` bytes were there before the present file. */
export const mapBundleProgress = (progress: DownloadProgress, base: number, total: number): DownloadProgress => {
  const written = base + Math.max(0, progress.totalBytesWritten);
  return { totalBytesWritten: Math.max(0, total ? Math.min(total, written) : written), totalBytesExpectedToWrite: total };
};

/** The size of some files together, or 0 as long as that of one isn't known. */
export function mapBundleSize(items: readonly { readonly size_bytes?: unknown }[]): number {
  const sizes = items.map(({ size_bytes }) => (typeof size_bytes === 'number' && Number.isFinite(size_bytes) ? size_bytes : 0));
  return sizes.every(size => size > 0) ? sizes.reduce((sum, size) => sum + size, 0) : 0;
}

/** Calls whoever listens; what goes wrong there is no matter of the caller's. */
export function tell<Event>(listener: ((event: Event) => void) | undefined, event: Event): void {
  try {
    listener?.(event);
  } catch {
    // See above.
  }
}
