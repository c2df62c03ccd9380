import * as Application from 'expo-application';
import Constants from 'expo-constants';

/** What this installation is, and what its build was configured with. */
export type Build = {
  /** The application id under which the device installed the app. */
  packageId: string | null;
  versionCode: string | null;
  versionName: string;
  configuration: Readonly<Record<string, unknown>>;
};

export const build: Build = {
  packageId: Application.applicationId ?? Constants.expoConfig?.android?.package ?? null,
  versionCode: Application.nativeBuildVersion,
  versionName: Constants.expoConfig?.version ?? '',
  configuration: Constants.expoConfig?.extra ?? {},
};

/** An address of the build's settings as the app calls it. */
export const absoluteAddress = (address: string): string => address;
