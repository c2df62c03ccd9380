import { get, list, post, put } from './row';

/** The signed-in person's own profile, phone, evidence and applications for roles. */
export const person = {
  personOnboarding: get('/onboarding/me'),
  applicationContexts: get('/application-contexts'),
  onboardingCountries: get('/onboarding/countries'),
  onboardingCities: list('/onboarding/cities'),
  savePersonProfile: put('/onboarding/profile'),
  issuePhoneChallenge: post('/onboarding/phone/challenges'),
  confirmPhoneChallenge: post('/onboarding/phone/confirm'),
  saveRoleApplication: post('/onboarding/applications'),
  submitRoleApplication: post('/onboarding/applications/{application}/submit'),
  uploadPersonEvidence: post('/onboarding/evidence'),
  ownEvidenceThumbnail: get('/onboarding/evidence/{evidence}/thumbnail'),
  reuseOwnApprovedPortrait: post('/onboarding/portrait/reuse-own-approved'),
};
