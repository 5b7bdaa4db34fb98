import type { ReactNode } from 'react';

interface Props {
  icon: ReactNode;
  tone?: keyof typeof BADGES;
  title: string;
  message: string;
  /** Its buttons, and what stands above them. */
  children?: ReactNode;
}

const BADGES = {
  accent: 'bg-accent/15 text-accent-text',
  error: 'bg-error/12 text-error',
};

/** What a dialog consists of that tells or asks one thing. */
export function MessageCard({ icon, tone = 'accent', title, message, children }: Props) {
  return (
    <section aria-label={title} className="flex flex-col items-center p-24 text-center">
      <span aria-hidden className={`grid size-76 place-items-center rounded-full [&>svg]:size-36 ${BADGES[tone]}`}>
        {icon}
      </span>
      <h2 className="mt-16 text-20 font-bold">{title}</h2>
      <p className="mt-8 line-clamp-6 text-14 leading-[1.7] text-muted">{message}</p>
      <div className="mt-24 flex w-full flex-col gap-12">{children}</div>
    </section>
  );
}
