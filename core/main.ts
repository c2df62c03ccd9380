/*
 * Starts the service with settings from the environment, then prints its addresses and the demo
 * people's sign-in details. An empty `PORT` counts as none and gives 8080, `FAULTS` is on only for
 * exactly `1`, and `HOSTS` is split at its commas.
 */
import { demoBusinesses, demoPeople } from './demo';
import { startCore } from './service';

async function main() {
  const { PORT, SITE, SIDES, FAULTS, HOSTS } = process.env;
  const { url, sidesUrl } = await startCore({
    port: Number(PORT || 8080),
    site: SITE,
    sides: SIDES,
    faults: FAULTS === '1',
    hosts: HOSTS?.split(','),
    lively: true,
    tell: text => console.log(text),
  });
  const { owner, seller, newcomer, buyer, courier, runner } = demoPeople;
  console.log(`
ZUNA Business: ${url}

Sign in with a password:    ${owner.phone}   ${owner.password}
To an order gone wrong:     ${seller.phone}   ${seller.password}   (${demoBusinesses.spices.name})
Continue without password:  ${newcomer.phone}

The other sides of the market: ${sidesUrl}

Buy with a password:        ${buyer.phone}   ${buyer.password}
Bring orders:               ${courier.phone}   ${courier.password}   (work account)
Collect goods:              ${runner.phone}   ${runner.password}   (work account)
`);
}

main().catch((failure: Error) => {
  console.error(failure.message);
  // Sets the code without ending the process at once, so the message can still be written out.
  process.exitCode = 1;
});
