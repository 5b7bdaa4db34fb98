import type { ReactNode } from 'react';
import { PremiumAppBar } from '../../../core/widgets/premium-app-bar';
import { AuthLogo } from './auth-parts';

interface Props {
  title?: string;
  /** In design units. */
  logoHeight: number;
  children: ReactNode;
}

/** A page with one short task, under the logo on a round, softly lit ground. */
export const LogoPage = ({ title, logoHeight, children }: Props) => (
  <div className="flex min-h-full flex-col">
    <PremiumAppBar title={title} />
    <main className="flex flex-1 flex-col items-center px-20 pt-40 pb-32">
      <div className="grid size-130 place-items-center rounded-full bg-accent/12 shadow-[0_0_40px_rgb(255_188_7/18%)]">
        <AuthLogo height={logoHeight} />
      </div>
      {children}
    </main>
  </div>
);
