/*
 * Draws the head of the drawer from the state of the ProfileCubit it is given: photo, name, email
 * and up to two badges. It starts no load itself. Before the profile is loaded, the same layout
 * stands with substitute texts and a person icon, so nothing jumps when the data comes.
 */
import { CarFront, Star, UserRound } from 'lucide-react';
import type { ReactNode } from 'react';
import type { ProfileCubit } from '#profile';
import { useCubitState } from '../../../../core/cubit/use-cubit';
import { useText } from '../../../../core/i18n/use-text';
import { CachedImage } from '../../../../core/widgets/cached-image';

/** Who is signed in. */
export function ProfileHeader({ cubit }: { cubit: ProfileCubit }) {
  const t = useText();
  const state = useCubitState(cubit);
  // Any kind but ProfileLoaded counts as no profile, and each read below copes with undefined. An
  // empty name or email gets the substitute too, because `||` is used and not `??`.
  const profile = state.kind === 'ProfileLoaded' ? state.profile : undefined;
  const vehicle = profile?.captain?.vehicleCoding;
  // The rating is compared as a number: '4.8' gets a badge, while '0.0' and text that isn't a
  // number (NaN) get none.
  return (
    <header className="flex items-center gap-14 border-b-1 border-outline p-16">
      <span className="relative rounded-full bg-linear-to-br from-accent to-[#e08a00] p-3 shadow-[0_0_18px_rgb(255_188_7/30%)]">
        <CachedImage
          source={profile?.personalPhoto}
          alt=""
          size={60}
          fit="cover"
          className="rounded-full bg-surface"
          fallback={<UserRound className="size-32 text-muted" aria-hidden />}
        />
        <span className="absolute right-1 bottom-1 size-16 rounded-full border-3 border-surface bg-[#22c55e]" />
      </span>
      <div className="min-w-0 flex-1">
        <p className="flex text-17 font-black">
          <bdi className="truncate">{profile?.name || t('Varno Captain')}</bdi>
        </p>
        <p className="truncate text-12 text-muted">{profile?.email || 'VIP Member'}</p>
        <p className="mt-6 flex gap-6">
          {vehicle && <Badge icon={<CarFront className="size-12" aria-hidden />}>{vehicle}</Badge>}
          {profile && Number(profile.rating) > 0 && (
            <Badge icon={<Star className="size-12 fill-current" aria-hidden />}>{profile.rating}</Badge>
          )}
        </p>
      </div>
    </header>
  );
}

/**
 * Fixed to left-to-right and isolated, so a vehicle code or rating keeps its order within Arabic
 * text.
 */
const Badge = ({ icon, children }: { icon: ReactNode; children: string }) => (
  <bdi
    dir="ltr"
    className="flex items-center gap-4 rounded-full border-1 border-accent/30 bg-accent/12 px-8 py-1 text-11 font-bold text-accent-text"
  >
    {icon}
    {children}
  </bdi>
);
