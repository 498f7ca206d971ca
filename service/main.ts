import { ownerAccounts } from './netbar-owner/sample/enrollments.ts';
import { PASSWORD, readyAccounts } from './people/people.ts';
import { startService } from './server.ts';

const port = Number(process.env.PORT ?? 8180);
// Only this machine may call, unless a phone on the same network is meant to.
const host = process.env.HOST ?? '127.0.0.1';
// Only such a build has a screen that takes a password.
const testLogin =
  process.env.EXPO_PUBLIC_SITE_ENV?.trim() === 'dev' ? `\nPassword at /login/test-account: ${PASSWORD}` : '';

try {
  const started = await startService({ port, host, client: 'dist' });
  const accounts = [...readyAccounts, ...ownerAccounts].map(({ role, mobile }) => `  ${mobile}  ${role}`).join('\n');
  const waiting = started.world.lottery.draws.find(({ prize, redeemedAt }) => prize && !redeemedAt)!;
  console.log(`
Talvo电竞 is at http://localhost:${started.port}

Sign in with a phone number; the code is printed here. Ready accounts:
${accounts}
Any other number registers.${testLogin}

Paying is simulated here: a box in the browser asks in WeChat's place, and nothing is charged.
The code of a prize that is won is printed here too. One waits at ${waiting.venue.no}: ${waiting.redemptionCode}
`);
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`);
  process.exitCode = 1;
}
