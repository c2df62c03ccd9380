import { isCount } from '../base/count';
import { fieldsOf, isObject } from '../base/json';
import { signal } from '../base/signal';
import { coreAddress } from './profile';
import { type AppRole, ProductionProfileData } from './release';

type Role = AppRole | 'admin';

/** The installed build, as the update check knows it. */
export type InstalledRelease = {
  readonly role: Role;
  readonly packageId: string;
  readonly versionCode: number;
  readonly signer: string;
};

export type UpdateCandidate = { readonly versionName: string; readonly versionCode: number; readonly url: string };

const digest = /^[0-9a-f]{64}$/i;
const commit = /^[0-9a-f]{40}$/i;
const threeNumbers = /^\d+\.\d+\.\d+$/;
const longestDocument = 32768;
const longestWait = 8000;

const packageOf = (role: Role) =>
  role === 'admin'
    ? ProductionProfileData.adminCompanion.productionPackageId
    : ProductionProfileData.roles[role].productionPackageId;

const text = (value: unknown) => (typeof value === 'string' ? value : '');

/** The installed build, or none when the build isn't a released one and so has nothing to compare. */
export function installedRelease(
  role: Role,
  platform: string,
  packageId: string | null,
  buildVersion: string | null,
  release: unknown,
): InstalledRelease | undefined {
  const profile = fieldsOf(release);
  const signer = text(profile['updateSignerFingerprintSha256']);
  const versionCode = Number(buildVersion);
  const released =
    platform === 'android' &&
    packageId === packageOf(role) &&
    profile['packageId'] === packageId &&
    profile['coreApiBaseUrl'] === ProductionProfileData.coreApiBaseUrl &&
    isCount(versionCode, 1) &&
    profile['versionCode'] === versionCode &&
    digest.test(signer);
  return released ? { role, packageId, versionCode, signer: signer.toUpperCase() } : undefined;
}

/** What the metadata of a newer release must say, field by field. */
const requirements: Record<string, (value: unknown, installed: InstalledRelease) => boolean> = {
  schemaVersion: value => value === 2,
  verificationStatus: value => value === 'PASS',
  app: (value, { role }) => value === role,
  packageId: (value, { packageId }) => value === packageId,
  coreOrigin: value => value === coreAddress(),
  signerFingerprintSha256: (value, { signer }) => text(value).toUpperCase() === signer,
  versionCode: (value, { versionCode }) => isCount(value, versionCode + 1),
  versionName: value => threeNumbers.test(text(value)),
  artifactSha256: value => digest.test(text(value)),
  sourceCommit: value => commit.test(text(value)),
  artifactSizeBytes: value => isCount(value, 1, 500000000),
  debuggable: value => value === false,
  embeddedProductionBundle: value => value === true,
  mergedManifestInspection: value => value === 'PASS',
};

export function validateUpdate(document: unknown, installed: InstalledRelease): UpdateCandidate | undefined {
  if (!isObject(document)) return undefined;
  if (!Object.entries(requirements).every(([field, holds]) => holds(document[field], installed))) return undefined;
  const { role } = installed;
  const versionName = text(document['versionName']);
  const versionCode = document['versionCode'] as number;
  const sha256 = text(document['artifactSha256']).toLowerCase();
  const releases = `${ProductionProfileData.webOrigin}/releases`;
  if (role === 'admin') {
    const file = `zuna-admin-${versionName}-${versionCode}-${text(document['sourceCommit']).slice(0, 8).toLowerCase()}.apk`;
    if (document['artifactFile'] !== file) return undefined;
    return { versionName, versionCode, url: `${releases}/admin/${versionName}/${versionCode}/${sha256}/${file}` };
  }
  const file = `zuna-${role}-${versionName}-${versionCode}-${sha256.slice(0, 12)}.apk`;
  return { versionName, versionCode, url: `${releases}/${versionName}-${versionCode}/${sha256}/${file}` };
}

async function latestRelease(installed: InstalledRelease, fetcher: typeof fetch): Promise<UpdateCandidate | undefined> {
  const folder = installed.role === 'admin' ? 'admin' : `tj/${installed.role}`;
  const request = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<undefined>(resolve => {
    timer = setTimeout(() => {
      resolve(undefined);
      request.abort();
    }, longestWait);
  });
  const evaluated = async () => {
    const answer = await fetcher(`${ProductionProfileData.webOrigin}/downloads/${folder}/latest.json`, {
      credentials: 'omit',
      cache: 'no-store',
      headers: { Accept: 'application/json' },
      signal: request.signal,
    });
    if (!answer.ok) return undefined;
    const body = await answer.text();
    return body.length > longestDocument ? undefined : validateUpdate(JSON.parse(body), installed);
  };
  try {
    return await Promise.race([evaluated(), tooLate]);
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
  }
}

/** The one update check of the process, and the right to show its offer, held by one offer at a time. */
export class StartupUpdateSession {
  candidate: UpdateCandidate | null = null;
  checked: Promise<void> | null = null;
  dismissed = false;
  owner: object | null = null;
  private readonly changes = signal();

  readonly subscribe = this.changes.subscribe;
  readonly notify = this.changes.notify;

  async check(installed: InstalledRelease | undefined, fetcher: typeof fetch = fetch): Promise<void> {
    if (installed) await (this.checked ??= this.load(installed, fetcher));
  }

  async load(installed: InstalledRelease, fetcher: typeof fetch): Promise<void> {
    this.candidate = (await latestRelease(installed, fetcher)) ?? null;
    this.notify();
  }

  claim(owner: object): boolean {
    if (this.dismissed || !this.candidate || (this.owner && this.owner !== owner)) return false;
    this.owner = owner;
    return true;
  }

  release(owner: object): void {
    if (this.owner !== owner) return;
    this.owner = null;
    this.notify();
  }

  isVisible(owner: object, allowed: boolean): boolean {
    return allowed && !this.dismissed && this.owner === owner && this.candidate !== null;
  }

  dismiss(): void {
    this.dismissed = true;
    this.owner = null;
    this.notify();
  }
}

export const startupUpdateSession = new StartupUpdateSession();
