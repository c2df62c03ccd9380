import { createHash } from 'node:crypto';
import { readdirSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import type { IncomingMessage } from 'node:http';
import { extname, join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { Handler } from './http';

/** What each kind of file is, and whether it gets smaller on the way. */
const kinds: Readonly<Record<string, readonly [type: string, squeeze?: true]>> = {
  '.html': ['text/html; charset=utf-8', true],
  '.js': ['text/javascript; charset=utf-8', true],
  '.mjs': ['text/javascript; charset=utf-8', true],
  '.css': ['text/css; charset=utf-8', true],
  '.json': ['application/json', true],
  '.map': ['application/json', true],
  '.svg': ['image/svg+xml', true],
  '.txt': ['text/plain; charset=utf-8', true],
  '.ttf': ['font/ttf', true],
  '.wasm': ['application/wasm', true],
  '.pbf': ['application/x-protobuf', true],
  '.ico': ['image/x-icon', true],
  '.woff2': ['font/woff2'],
  '.png': ['image/png'],
  '.jpg': ['image/jpeg'],
  '.webp': ['image/webp'],
};

const brotli = promisify<Buffer, object, Buffer>(brotliCompress);
const encodings: Readonly<Record<string, (bytes: Buffer) => Promise<Buffer>>> = {
  br: bytes => brotli(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: promisify<Buffer, Buffer>(gzip),
};

const hashed = /[.-][0-9a-f]{20,}\./;

const pathOf = (request: IncomingMessage): string => {
  try {
    return decodeURIComponent((request.url ?? '/').split(/[?#]/, 1)[0]!).slice(1);
  } catch {
    return '';
  }
};

/** Serves the files that a folder holds now, and nothing else. A path without a dot is a place in the app. */
export function createSite(folder: string): Handler {
  const files = new Set(
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(name => statSync(join(folder, name)).isFile())
      .map(name => name.replaceAll('\\', '/')),
  );
  const kept = new Map<string, Promise<{ bytes: Buffer; tag: string }>>();

  async function make(name: string, encoding: string | undefined) {
    const plain = await readFile(join(folder, name));
    const bytes = encoding ? await encodings[encoding]!(plain) : plain;
    return { bytes, tag: `"${createHash('sha256').update(bytes).digest('base64url')}"` };
  }

  return async (request, response) => {
    const path = pathOf(request);
    const name = files.has(path) ? path : path.includes('.') ? '' : 'index.html';
    if (!files.has(name)) return void response.writeHead(404).end();
    const [type, squeeze] = kinds[extname(name)] ?? ['application/octet-stream'];
    const accepted = String(request.headers['accept-encoding']);
    const encoding = squeeze && Object.keys(encodings).find(known => accepted.includes(known));
    const key = `${encoding} ${name}`;
    if (!kept.has(key)) kept.set(key, make(name, encoding));
    const { bytes, tag } = await kept.get(key)!;
    response.setHeader('etag', tag);
    response.setHeader('vary', 'accept-encoding');
    response.setHeader('cache-control', hashed.test(name) ? 'public, max-age=31536000, immutable' : 'no-cache');
    if (request.headers['if-none-match'] === tag) return void response.writeHead(304).end();
    if (encoding) response.setHeader('content-encoding', encoding);
    response.writeHead(200, { 'content-type': type, 'content-length': bytes.length }).end(bytes);
  };
}
