import { requireOptionalNativeModule } from 'expo';

/** What a build may carry to follow a print of its own. Each one is known by a reference. */
export type NativePrint = {
  open(uri: string, reference: string, widthMm: number, heightMm: number, pages: number): Promise<{ reference: string; state: string }>;
  /** Draws a page, counted from 0, into the folder of the file. */
  preview(uri: string, page: number): Promise<{ uri: string }>;
  status(reference: string): Promise<{ state: string }>;
  cancel(reference: string): Promise<unknown>;
  forget(reference: string): Promise<unknown>;
};

/** Looked up at every call: a build without it prints through the system's own window. */
export const nativePrint = (): NativePrint | null => requireOptionalNativeModule<NativePrint>('ZUNABusinessPrint');
