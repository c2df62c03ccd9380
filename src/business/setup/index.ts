export { Participations } from './papers/Participations';
export { PlaceRequests } from './papers/PlaceRequests';
export { ProfileDrafts } from './papers/ProfileDrafts';
export { Partner } from './partner/PartnerSetup';
export { Runners } from './Runners';
export { Staff } from './staff/Staff';
