import { AuthLogo } from './auth-parts';

/** The logo on a round, softly lit ground. */
export const LogoHalo = ({ height }: { height: number }) => (
  <div className="grid size-130 place-items-center rounded-full bg-accent/12 shadow-[0_0_40px_rgb(255_188_7/18%)]">
    <AuthLogo height={height} />
  </div>
);
