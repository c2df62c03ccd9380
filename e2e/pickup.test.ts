import { test } from 'vitest';
import { demoBusinesses, demoPeople as demo, demoPoints } from '../core/demo';
import { giveOut } from '../core/handoff/prepare';
import { demoId } from '../core/market/goods';
import { prepareOrder } from '../core/orders/prepare';
import { market } from './market';

const { atMarket, codeOf, elsewhere, fault, happens } = market();
type Somebody = Awaited<ReturnType<typeof atMarket>>;
const { greens } = demoBusinesses;

const wrong = (code: string) => (code === '000000' ? '000001' : '000000');

/** What has to be confirmed first, has its switch above a button of the same name. */
const send = ({ page, says }: Somebody, name: string) => page.getByRole('button', { name: says(name) }).last().click();

/** Does something whose answer never arrives, and asks what became of it. */
async function withLostAnswer(somebody: Somebody, name: string, act = () => somebody.press(name)) {
  await fault({ kind: 'lose', method: 'POST', path: '/orders/*/buyer-pickup/*' });
  await act();
  await somebody.press('Check result');
  await somebody.miss('Check result');
}

test('a buyer and their runner meet, settle, and the goods change hands', async () => {
  const name = `${demoPoints.greensBack.id} 14`;
  const [order, portion] = [demoId(`order ${name}`), demoId(`portion ${name}`)];
  const task = demoId(`collection ${portion}`);
  const owner = await elsewhere('owner');
  await prepareOrder(owner, greens.id, portion);
  await happens('buyerSendsRunner');
  await happens('runnerComes');
  await giveOut(owner, await elsewhere('runner'), { business: greens.id, portion, role: 'KARVO', work: task });
  await happens('runnerGoesOn', task);

  const [buyer, runner] = [await atMarket(), await atMarket(demo.runner)];
  await runner.press('Tolvar Boy');
  await runner.press(new RegExp(order.slice(-8).toUpperCase()));
  await runner.press('I checked the participant in person against the order card');
  await runner.press('Show meeting code');
  await runner.see('Close');

  await buyer.press('Orders');
  await buyer.press(/Ready for pickup.*60.00 TJS/);
  await buyer.press('I checked the participant in person against the order card');
  await buyer.type('One-time code · Meeting at pickup', wrong(await codeOf(demo.runner)));
  await buyer.press('Verify meeting code');
  await buyer.see(/^The action or code was not confirmed/);
  await buyer.type('One-time code · Meeting at pickup', await codeOf(demo.runner));
  await withLostAnswer(buyer, 'Verify meeting code');
  await buyer.press('I agree to the goods, place and amount');
  await buyer.press('Confirm');
  await buyer.press(/^Agree exact amount · in cash/);
  await buyer.press('Money handed over');
  await withLostAnswer(buyer, 'Money handed over', () => send(buyer, 'Money handed over'));

  await runner.type('Exact amount received', '60');
  await runner.press('Exact amount received');
  await runner.press('Show settlement code');
  await runner.see('Close');
  await buyer.type('One-time code · Settlement with Tolvar Boy', await codeOf(demo.runner));
  await buyer.press('Verify settlement code');
  await runner.press('Photograph packages at pickup');
  await runner.press('Capture and submit');
  await runner.press('Confirm this photo');

  await buyer.see('Ready for pickup');
  await buyer.press('Goods checked and received · show code');
  await send(buyer, 'Goods checked and received · show code');
  await runner.press('Confirm handoff with Buyer code');
  await buyer.see('Do not send the code in advance.');
  await runner.type('One-time code · Goods receipt', await codeOf(demo.buyer));
  await withLostAnswer(runner, 'Confirm handoff with Buyer code', () => send(runner, 'Confirm handoff with Buyer code'));
  await buyer.see('Receipt confirmed');
});
