/*
 * Tells an app what its latest release is, from the profile built into the service, and lets a
 * request replace parts of that answer. Both routes reach the same `published` record through
 * `the`; its fields are spread last, so they win over the app's own.
 */
import { type AppRole, ProductionProfileData } from '../src/session/release';
import { type Body, refuse, route } from './router';

const { roles, signerCertificateSha256 } = ProductionProfileData;
const isRole = (name: string): name is AppRole => Object.hasOwn(roles, name);

/** What was published since this service started. */
const published = (): { fields: Body } => ({ fields: {} });

/** The release that each app of the family asks for: the app's own, until another is published. */
export const releases = [
  route('GET', '/downloads/tj/{role}/latest.json', ({ the, at, headers }) => {
    if (!isRole(at.role)) return refuse(404, 'release_unknown');
    const { productionPackageId, versionCode, versionName } = roles[at.role];
    return {
      schemaVersion: 2,
      verificationStatus: 'PASS',
      app: at.role,
      packageId: productionPackageId,
      coreOrigin: `http://${headers['host']}/api`,
      signerFingerprintSha256: signerCertificateSha256,
      versionCode,
      versionName,
      artifactSha256: '0'.repeat(64),
      sourceCommit: '0'.repeat(40),
      artifactSizeBytes: 1,
      debuggable: false,
      embeddedProductionBundle: true,
      mergedManifestInspection: 'PASS',
      ...the(published).fields,
    };
  }),
];

export const releaseSwitches = [
  route('PUT', '/releases', ({ the, body }) => {
    // The new body replaces the earlier one whole: after `versionCode` and then only `versionName`
    // is put, the code is the app's own again.
    the(published).fields = body;
  }),
];
