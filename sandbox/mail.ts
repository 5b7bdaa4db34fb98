import type { Sandbox } from './sandbox.ts';
import { perWorld, type World } from './world.ts';

/** What the backend would have sent to someone's phone or mailbox. */
export interface Mail {
  to: string;
  text: string;
  /** The one-time code or the link that it is about. */
  code: string;
}

const mailsOf = perWorld<Mail[]>(() => []);

export function sendMail(world: World, mail: Mail): void {
  mailsOf(world).push(mail);
  console.info(`\n  Mail to ${mail.to}: ${mail.text} ${mail.code}\n`);
}

export function answerMail(sandbox: Sandbox): void {
  sandbox.on('GET', '/sandbox/mails', ({ world }) => ({ body: mailsOf(world) }));
}
