import { demoBusinesses, demoPeople } from './demo';
import { startCore } from './service';

async function main() {
  const { PORT, SITE, FAULTS, HOSTS } = process.env;
  const { url } = await startCore({
    port: Number(PORT || 8080),
    site: SITE,
    faults: FAULTS === '1',
    hosts: HOSTS?.split(','),
    lively: true,
    tell: text => console.log(text),
  });
  const { owner, seller, newcomer } = demoPeople;
  console.log(`
ZUNA Business: ${url}

Sign in with a password:    ${owner.phone}   ${owner.password}
To an order gone wrong:     ${seller.phone}   ${seller.password}   (${demoBusinesses.spices.name})
Continue without password:  ${newcomer.phone}
`);
}

main().catch((failure: Error) => {
  console.error(failure.message);
  process.exitCode = 1;
});
