export { CommerceWorkspace } from './CommerceWorkspace';
