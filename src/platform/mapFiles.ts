import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { FileSystem } from 'react-native-file-access';
import { unzip } from 'react-native-zip-archive';

/**
 * The files of offline maps, large ones too. A path begins in the app's documents and has "/" between its names; whoever
 * makes a name encodes it.
 */
export type MapFiles = {
  /** None when there is no file, also when a folder has that name. */
  info(path: string): Promise<FileFacts | undefined>;
  /** The names in a folder; none in one that isn't there. */
  list(folder: string): Promise<readonly string[]>;
  read(path: string): Promise<string>;
  write(path: string, text: string): Promise<void>;
  /** Writes into a file at a place up to its end, over what lies there. A browser takes only whole MiB as a place. */
  writeAt(path: string, offset: number, bytes: Uint8Array<ArrayBuffer>): Promise<void>;
  /** Removes a file, or a folder with all that is in it. What isn't there is no failure. */
  remove(path: string): Promise<void>;
  /** Moves a file, in place of what has the new path. */
  move(from: string, to: string): Promise<void>;
  /** 64 hexadecimal digits. */
  sha256(path: string): Promise<string>;
  /** Adds what a zip archive holds to a folder. Nothing of it is seen there before all of it is unpacked. */
  unpack(archive: string, folder: string): Promise<void>;
  /** Where the map renderer finds a file. */
  address(path: string): string;
};

export type FileFacts = {
  readonly size: number;
  /** When it was last changed. */
  readonly changed: number;
};

const file = (path: string) => new File(Paths.document, path);
const folderAt = (path: string) => new Directory(Paths.document, path);
const make = (folder: Directory) => folder.create({ intermediates: true, idempotent: true });

/** The archiver takes a plain path, no address. */
const plain = ({ uri }: File | Directory) => decodeURIComponent(uri.replace(/^file:\/\//, ''));

/** Moves what is in one folder into another; a folder that is in both is gone through. */
function join(from: Directory, into: Directory): void {
  for (const entry of from.list()) {
    const place = entry instanceof Directory ? new Directory(into, entry.name) : new File(into, entry.name);
    if (entry instanceof Directory && place.exists) join(entry, new Directory(into, entry.name));
    else {
      if (place.exists) place.delete();
      entry.moveSync(place);
    }
  }
}

export const mapFiles: MapFiles = {
  async info(path) {
    const { exists, size, modificationTime } = file(path);
    return exists ? { size, changed: modificationTime ?? 0 } : undefined;
  },
  async list(path) {
    const folder = folderAt(path);
    return folder.exists ? folder.list().map(({ name }) => name) : [];
  },
  read: path => file(path).text(),
  async write(path, text) {
    make(file(path).parentDirectory);
    file(path).write(text);
  },
  async writeAt(path, offset, bytes) {
    const target = file(path);
    make(target.parentDirectory);
    if (!target.exists) target.create();
    const handle = target.open(FileMode.ReadWrite);
    try {
      handle.offset = offset;
      handle.writeBytes(bytes);
    } finally {
      handle.close();
    }
  },
  async remove(path) {
    if (folderAt(path).exists) folderAt(path).delete();
    else if (file(path).exists) file(path).delete();
  },
  async move(from, to) {
    await file(from).move(file(to), { overwrite: true });
  },
  sha256: path => FileSystem.hash(file(path).uri, 'SHA-256'),
  async unpack(archive, path) {
    const [folder, aside] = [folderAt(path), `${path}.unpacked`];
    await mapFiles.remove(aside);
    try {
      make(folderAt(aside));
      await unzip(plain(file(archive)), plain(folderAt(aside)));
      if (folder.exists) join(folderAt(aside), folder);
      else folderAt(aside).moveSync(folder);
    } finally {
      // A phone that is full needs the room back.
      await mapFiles.remove(aside);
    }
  },
  address: path => file(path).uri,
};
