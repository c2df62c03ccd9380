export { recipientIssueBinding } from './invite';
