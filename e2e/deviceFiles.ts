import { createHash } from 'node:crypto';
import { unzipSync } from 'fflate';
import { ProductionProfileData } from '../src/session/release';

/** A part of the phone's native side. */
export type Native = Record<string, unknown>;
/** Texts and files that outlive the app, by their keys and addresses. */
export type Kept = Map<string, string>;

/** Bytes and texts lie side by side: a letter for each byte. */
const bytesOf = (text: string) => Buffer.from(text, 'latin1');
const plain = (address: string) => decodeURIComponent(address.replace(/^file:\/\//, ''));
const addressOf = (kept: Kept, path: string): string => [...kept.keys()].find(key => plain(key) === path)!;

/** The phone's folders and files. A folder is there as long as something is in it, or since it was made. */
export function folders(kept: Kept) {
  const below = (uri: string) => [...kept.keys()].filter(key => key.startsWith(`${uri}/`));

  class Entry {
    uri: string;
    constructor(uri: string) {
      this.uri = uri.replace(/\/$/, '');
    }
    validatePath() {}
    delete() {
      for (const key of [this.uri, ...below(this.uri)]) kept.delete(key);
    }
    moveSync({ uri }: Entry) {
      for (const key of [this.uri, ...below(this.uri)]) {
        const held = kept.get(key);
        if (held !== undefined) kept.set(uri + key.slice(this.uri.length), held);
        kept.delete(key);
      }
      this.uri = uri;
    }
    async move(to: Entry) {
      this.moveSync(to);
    }
  }

  class FileSystemFile extends Entry {
    get exists() {
      return kept.has(this.uri);
    }
    get size() {
      return kept.get(this.uri)?.length ?? 0;
    }
    get modificationTime() {
      return this.size;
    }
    create = () => void kept.set(this.uri, '');
    write = (data: string | Uint8Array) =>
      void kept.set(this.uri, typeof data === 'string' ? data : Buffer.from(data).toString('latin1'));
    text = async () => kept.get(this.uri);
    /** Writes go where the last one ended, or where `offset` was set. */
    open = () => {
      const { uri } = this;
      return {
        offset: 0,
        writeBytes({ buffer, byteOffset, byteLength }: Uint8Array<ArrayBuffer>) {
          const before = kept.get(uri) ?? '';
          const written = Buffer.from(buffer, byteOffset, byteLength).toString('latin1');
          kept.set(uri, before.slice(0, this.offset) + written + before.slice(this.offset + written.length));
          this.offset += written.length;
        },
        close: () => undefined,
      };
    };
  }

  class FileSystemDirectory extends Entry {
    get exists() {
      return below(this.uri).length > 0;
    }
    create = () => void kept.set(`${this.uri}/`, '');
    listAsRecords() {
      const names = below(this.uri).map(key => key.slice(this.uri.length + 1));
      const own = new Set(names.filter(Boolean).map(name => name.split('/')[0]!));
      return [...own].map(name => ({ uri: `${this.uri}/${name}`, isDirectory: !kept.has(`${this.uri}/${name}`) }));
    }
  }
  return { FileSystemFile, FileSystemDirectory, documentDirectory: 'file:///documents', cacheDirectory: 'file:///cache' };
}

/** The windows of the system for files: the person picks a price list, what is printed lies in the printer's tray, and another app has what is shared. */
export const fileWindows = (kept: Kept): Record<string, Native> => ({
  ExpoDocumentPicker: {
    async getDocumentAsync() {
      const uri = 'file:///cache/DocumentPicker/list.csv';
      const list = 'name;price\nBasil;4,50';
      kept.set(uri, list);
      return { canceled: false, assets: [{ uri, name: 'list.csv', size: list.length }] };
    },
  },
  ExpoSharing: {
    isAvailableAsync: async () => true,
    shareAsync: async (uri: string) => void kept.set('shared', kept.get(uri)!),
  },
  ExpoPrint: { print: async ({ uri }: { uri: string }) => void kept.set('tray', kept.get(uri)!) },
});

type Part = { readonly fieldName: string; readonly string?: string; readonly uri?: string; readonly name?: string };

/** What a request carries: a text, or a form whose files are named by their addresses. */
export function bodyOf(kept: Kept, { string, formData }: { string?: string; formData?: readonly Part[] }): string | FormData | undefined {
  if (!formData) return string;
  const form = new FormData();
  for (const { fieldName, string = '', uri, name } of formData) {
    if (uri) form.append(fieldName, new Blob([bytesOf(kept.get(uri)!)]), name);
    else form.append(fieldName, string);
  }
  return form;
}

/** What reads large files for the app: their digests, and the archives among them. */
export const readers = (kept: Kept): Record<string, Native> => ({
  FileAccess: {
    hash: async (uri: string) => createHash('sha256').update(bytesOf(kept.get(uri)!)).digest('hex'),
  },
  RNZipArchive: {
    async unzip(archive: string, folder: string) {
      const target = addressOf(kept, `${folder}/`);
      for (const [name, bytes] of Object.entries(unzipSync(bytesOf(kept.get(addressOf(kept, archive))!))))
        kept.set(target + encodeURI(name), Buffer.from(bytes).toString('latin1'));
      return folder;
    },
  },
});

/** The phone's own way to the network, for what reads its answers piece by piece. */
export function fetching(core: string, Emitter: new () => object): Native {
  class NativeResponse extends Emitter {
    answer: Response | undefined;
    get status() {
      return this.answer?.status;
    }
    get _rawHeaders() {
      return [...(this.answer?.headers ?? [])];
    }
    startStreaming = async () => new Uint8Array(await this.answer!.arrayBuffer());
    text = () => this.answer!.text();
  }
  class NativeRequest {
    constructor(private readonly response: NativeResponse) {}
    async start(url: string, { headers = [] }: { headers?: [string, string][] }) {
      const base = ProductionProfileData.coreApiBaseUrl;
      // The service names itself as the app knows it.
      const asked = { ...Object.fromEntries(headers), 'x-forwarded-host': new URL(base).host };
      this.response.answer = await fetch(url.replace(base.replace(/\/api$/, ''), core), { headers: asked });
    }
    cancel() {}
  }
  return { NativeRequest, NativeResponse };
}
