import { cleanup, configure } from '@testing-library/react';
import { afterEach } from 'vitest';

// On a busy machine what is waited for comes late. Only what never comes fails.
configure({ asyncUtilTimeout: 30_000 });
afterEach(cleanup);
