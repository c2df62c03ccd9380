import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { use, useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { noEffect } from '../../runtime/originals';
import { anOwner } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { bringToFront } from '../../testing/foreground';
import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
import { OwnerContext } from '../hooks/useOwner';
import { LanguageProvider } from '../words/language';
import { Frame, type FrameProps, FrameScrollContext } from './Frame';
import { Outcomes } from './OutcomeNotice';
import { PageWindow } from './PageWindow';
import { useCommand } from './useCommand';

afterEach(() => bringToFront(true));

const texts: Readonly<Record<string, string>> = {
  'tolvar.back': 'Back',
  'tolvar.blocker.PRICE_LOCKED': 'The price is locked.',
  'tolvar.blocker.tolvar_revision_conflict': 'This row of the import is out of date.',
};
const t = (key: string) => texts[key] ?? key;
const show = (page: Partial<FrameProps>) =>
  render(
    <LanguageProvider catalogues={[(_, key) => texts[key]]}>
      <Frame t={t} title="Orders" {...page} />
    </LanguageProvider>,
  );
const refusal = (status: number, detail: string) => ({ response: { status, data: { detail } } });

test('a page without a look of its own names itself', () => {
  const back = vi.fn();
  show({ back });
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  expect([screen.getByRole('heading').textContent, back.mock.calls.length]).toEqual(['Orders', 1]);
});

test.each<[string, Partial<FrameProps>, string]>([
  ['a code with a text', { error: 'PRICE_LOCKED:2026' }, 'The price is locked.'],
  ['a code without one', { error: 'TOLVAR_CONNECTION_RECONCILE_REQUIRED' }, 'Could not update details.'],
  ['a condition that is not met', { error: 'POINT_REQUIRED' }, 'tolvar.blockerReview'],
  ['a refusal', { error: refusal(403, 'SOMETHING_NEW') }, 'These details are not accessible.'],
  ['a conflict for which an import has words', { error: refusal(409, 'tolvar_revision_conflict') }, 'Details changed. Get current data before acting.'],
  ['a conflict', { error: refusal(409, 'SOMETHING_NEW') }, 'The conditions for this action are not met.'],
  ['an old revision', { error: refusal(409, 'something_changed') }, 'Details changed. Get current data before acting.'],
  ['what is gone', { error: refusal(404, 'order_unknown') }, 'This isn’t here any more, or isn’t open to you.'],
  ['a limit of the app itself', { error: new Error('FRESHNESS_PHOTO_STALE') }, 'Take a new product photo.'],
  ['a conflict with a condition', { error: refusal(409, 'OFFER_NOT_ELIGIBLE') }, 'The conditions for this action are not met.'],
  ['a failed read', { error: 'PRICE_LOCKED', recovery: { kind: 'auth' } }, 'Sign in again to see your data.'],
])('%s is told in words', (_, page, text) => {
  const { container } = show(page);
  expect(container.textContent).toBe(`Orders${text}`);
});

test('an open write can be settled, and sent again once where the server never got it', async () => {
  const [reconcile, retry] = [vi.fn(), vi.fn()];
  const error = 'LIFECYCLE_ORIGINAL_RESULT_NOT_FOUND_RETRY_AVAILABLE';
  show({ pending: {}, error, onReconcile: reconcile, onRetryOriginal: retry });
  screen.getByText('tolvar.unknownResult');
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.reconcile' }));
  const again = screen.getByRole('button', { name: 'Retry original command' });
  fireEvent.click(again);
  fireEvent.click(again);
  expect([reconcile.mock.calls.length, retry.mock.calls.length]).toEqual([1, 1]);
});

const payment = { path: '/orders/o/payment-workspace/sent' };
const lost = Object.assign(new Error('lost'), { code: 'ERR_NETWORK' });
const stillOpen = new Error('TOLVAR_ORIGINAL_READBACK_UNSUPPORTED_PENDING_PRESERVED');

test.each([
  ['whose answer was lost nobody hears that it has failed', lost, true, 'OrdersPaymenttolvar.unknownResult'],
  ['that a gateway has turned away nobody hears that it has failed', refusal(502, 'bad_gateway'), true, 'OrdersPaymenttolvar.unknownResult'],
  ['whose answer was asked for in vain nobody hears that it has failed', stillOpen, true, 'OrdersPaymenttolvar.unknownResult'],
  ['nothing hides that the page itself couldn’t be read', lost, false, 'OrdersCould not update details.Paymenttolvar.unknownResult'],
])('of an open write %s', (_what, error, refused, said) => {
  const { container } = show({ pending: true, write: payment, error, refused });
  expect(container.textContent).toBe(said);
});

test('an open write is named, also where the page says the rest in its own words as long as it can be looked up', () => {
  const open = { pending: true, write: payment, onReconcile: vi.fn(), onGiveUp: vi.fn(), lost: <Notice text="Ask the seller." /> };
  expect(show(open).container.textContent).toBe('OrdersPaymentAsk the seller.');
  const { container } = show({ ...open, error: new Error('TOLVAR_ORIGINAL_GIVE_UP_AVAILABLE') });
  expect(container.textContent).toMatch(/^OrdersPayment.*Stop waiting.*can no longer be found out/);
});

test.each([
  ['of which nothing more can be learnt', new Error('TOLVAR_ORIGINAL_GIVE_UP_AVAILABLE'), /can no longer be found out/, 'Stop waiting'],
  [
    'that is only kept as a record',
    new Error('LIFECYCLE_ORIGINAL_RESULT_UNRESOLVED', { cause: 'TOLVAR_ORIGINAL_KEPT_AS_RECORD' }),
    'tolvar.unknownResult',
    'Close a command wait proved absent',
  ],
])('an open write %s can be given up, in words that say so', (_what, error, told, name) => {
  const giveUp = vi.fn();
  show({ pending: {}, error, onReconcile: vi.fn(), onRetryOriginal: vi.fn(), onGiveUp: giveUp });
  screen.getByText(told);
  fireEvent.click(screen.getByRole('button', { name }));
  expect([giveUp.mock.calls.length, screen.getAllByRole('button').length]).toEqual([1, 2]);
});

test('while the line is gone a page tells since when it shows what it does, but not of an action that failed', () => {
  const page = { error: lost, lastReadAt: 0 };
  const { container, unmount } = show(page);
  expect(container.textContent).toMatch(/^OrdersCould not update details\.Showing the last received data\. .*Last update · \d\d:\d\d/);
  unmount();
  expect(show({ ...page, refused: true }).container.textContent).toBe('OrdersCould not update details.');
});

function Typed() {
  const [text, setText] = useState('');
  return <input aria-label="note" value={text} onChange={event => setText(event.target.value)} />;
}

const paper = (inactive: boolean) => (
  <InBusiness>
    <Frame t={t} title="Orders" inactive={inactive} footer={<Notice text="foot" />}>
      <Typed />
    </Frame>
  </InBusiness>
);

test('a paused page keeps what was typed, out of sight', () => {
  const { rerender } = render(paper(false));
  fireEvent.change(screen.getByLabelText('note'), { target: { value: 'two boxes' } });
  rerender(paper(true));
  expect([screen.queryByRole('textbox'), screen.queryByText('foot')]).toEqual([null, null]);
  screen.getByText('tolvar.sessionPaused');
  rerender(paper(false));
  expect(screen.getByRole('textbox').getAttribute('value')).toBe('two boxes');
});

function Failing() {
  const toTop = use(FrameScrollContext);
  return <button onClick={toTop}>Fail</button>;
}

const failingPage = (inactive: boolean) => (
  <Frame t={t} pageKey="orders" inactive={inactive}>
    <Failing />
  </Frame>
);

test('what a page says at its top after it was put away is seen when it is back', () => {
  const scroll = vi.fn();
  // What these tests run in doesn't scroll.
  Element.prototype.scroll = scroll;
  const { rerender } = render(failingPage(false));
  scroll.mockClear();
  fireEvent.click(screen.getByText('Fail'));
  expect(scroll).toHaveBeenCalledOnce();
  rerender(failingPage(true));
  scroll.mockClear();
  fireEvent.click(screen.getByText('Fail'));
  rerender(failingPage(false));
  expect(scroll).toHaveBeenCalledOnce();
});

test('a window over the page says what the page has to say', () => {
  const reconcile = vi.fn();
  show({
    pending: {},
    onReconcile: reconcile,
    children: (
      <PageWindow title="Photo" onClose={vi.fn()}>
        <Notice text="inside" />
      </PageWindow>
    ),
  });
  const inside = within(screen.getByRole('dialog', { name: 'Photo' }));
  inside.getByText('tolvar.unknownResult');
  fireEvent.click(inside.getByRole('button', { name: 'tolvar.reconcile' }));
  expect(reconcile).toHaveBeenCalledOnce();
});

test('a page is read again on the return to the app', async () => {
  vi.useFakeTimers();
  const refresh = vi.fn();
  show({ onRefresh: refresh });
  await bringToFront(false);
  await bringToFront(true);
  vi.advanceTimersByTime(200);
  vi.useRealTimers();
  expect(refresh).toHaveBeenCalledOnce();
});

/** A page on which somebody asks what became of their last action. */
function Asking({ title }: { title: string }) {
  const command = useCommand('ann', { active: true, revision: 1 });
  return (
    <Frame t={t} title={title}>
      <Button title="Ask" onPress={() => void command.settle()} />
    </Frame>
  );
}

const step = '/orders/o/buyer-pickup/t';

test.each([
  ['that all is well has been read once its page is left', step, async () => ({}), 'Handover step: recorded.', false],
  ['that a basket is still without its product stays until it is closed', '/basket/context', async () => ({}), 'Your basket: the product isn’t in it yet.', true],
  ['that something was refused stays until it is closed', step, async () => Promise.reject(Object.assign(refusal(409, 'SOMETHING_NEW'), { cause: noEffect })), 'Handover step: not done.', true],
])('%s', async (_what, path, reconcile, news, stays) => {
  const write = { key: 'k', path, scope: { actor: 'ann' } };
  const owner = anOwner({ pending: async () => (write.key ? write : null), reconcile: () => reconcile().finally(() => (write.key = '')) });
  const at = (title: string) => (
    <OwnerContext value={owner}>
      <Outcomes actor="ann">
        <Asking title={title} />
      </Outcomes>
    </OwnerContext>
  );
  const { rerender } = render(at('One buyer'));
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Ask' })));
  screen.getByText(news);
  rerender(at('Another'));
  expect(screen.queryByText(news) !== null).toBe(stays);
});
