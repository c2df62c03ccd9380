import { listed } from '../records';
import { ApplicationContext, OnboardingPerson, SavedRole } from '../records/person';
import { CityPage, Country } from '../records/territories';
import { get, getWithQuery, post, put } from './row';

/** The signed-in person's own profile, phone, evidence and applications for roles. */
export const person = {
  personOnboarding: get('/onboarding/me', OnboardingPerson),
  applicationContexts: get('/application-contexts', ApplicationContext),
  onboardingCountries: get('/onboarding/countries', listed(Country)),
  onboardingCities: getWithQuery('/onboarding/cities', CityPage),
  savePersonProfile: put('/onboarding/profile'),
  issuePhoneChallenge: post('/onboarding/phone/challenges'),
  confirmPhoneChallenge: post('/onboarding/phone/confirm'),
  saveRoleApplication: post('/onboarding/applications', SavedRole),
  submitRoleApplication: post('/onboarding/applications/{application}/submit'),
  uploadPersonEvidence: post('/onboarding/evidence'),
  ownEvidenceThumbnail: get('/onboarding/evidence/{evidence}/thumbnail'),
  reuseOwnApprovedPortrait: post('/onboarding/portrait/reuse-own-approved'),
};
