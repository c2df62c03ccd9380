/** The account kinds that a person signs in with; the business app has none of its own. */
export type IdentityRole = 'passenger' | 'driver';

/** The session as the server returned it, kept whole. */
export type MobileSession = {
  readonly access_token: string;
  readonly resume_token: string;
  readonly mobile_session_id: string;
  readonly next_resume_token?: string;
};

/** What a sign-in tells about the installation that asks for it. */
export type InstallationBinding = {
  readonly installation_id: string;
  readonly app_package: string;
  readonly app_version: string;
  readonly device_platform: 'android';
};

export type CurrentUser = {
  readonly id: string;
  readonly role: string;
  readonly full_name?: string;
  readonly phone?: string;
  readonly country_code?: string;
};
