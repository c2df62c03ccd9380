import { demoPeople } from './demo';
import { startCore } from './service';

async function main() {
  const { PORT, SITE, FAULTS } = process.env;
  const { url } = await startCore({ port: Number(PORT || 8080), site: SITE, faults: FAULTS === '1', workEvery: 180_000 });
  const { owner, newcomer } = demoPeople;
  console.log(`
ZUNA Business: ${url}

Sign in with a password:    ${owner.phone}   ${owner.password}
Continue without password:  ${newcomer.phone}
`);
}

main().catch((failure: Error) => {
  console.error(failure.message);
  process.exitCode = 1;
});
