import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

type Tone = 'plain' | 'less' | 'more' | 'total';

const VALUE: Record<Tone, string> = {
  plain: 'text-15 font-semibold',
  less: 'text-15 font-semibold text-error',
  more: 'text-15 font-semibold text-success',
  total: 'text-21 font-extrabold text-accent-text',
};

interface Props {
  icon?: LucideIcon;
  label: string;
  tone?: Tone;
  children: ReactNode;
}

/** What is taken off or added, with its unit. The sign stays before the number in Arabic too. */
export function Signed({ sign, amount, unit }: { sign: '-' | '+'; amount: number; unit: string }) {
  return (
    <>
      <bdi dir="ltr">
        {sign} {amount.toFixed(2)}
      </bdi>{' '}
      {unit}
    </>
  );
}

/** One line of a bill, inside a `dl`. */
export function MoneyRow({ icon: Icon, label, tone = 'plain', children }: Props) {
  return (
    <div className="flex items-center gap-10 py-11">
      {Icon && <Icon className="size-18 shrink-0 text-muted" aria-hidden />}
      <dt className={`flex-1 ${tone === 'total' ? 'text-15 font-bold' : 'text-14 text-muted'}`}>{label}</dt>
      <dd className={VALUE[tone]}>
        <bdi>{children}</bdi>
      </dd>
    </div>
  );
}
