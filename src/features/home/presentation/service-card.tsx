/*
 * Draws one service category as a list item whose whole surface is a switch, with picture, name
 * and starting price. It holds no state of its own: the parent says whether the service is on or
 * being switched, and learns of taps through `onPress`.
 */
import { CarFront } from 'lucide-react';
import { useLanguage, useText } from '../../../core/i18n/use-text';
import { CachedImage } from '../../../core/widgets/cached-image';
import { CustomLoadingIndicator } from '../../../core/widgets/loading-indicator';
import type { Category } from '../domain/home-entities';

interface Props {
  category: Category;
  isOn: boolean;
  /**
   * Only swaps the switch for a spinner and marks the card busy. Taps still reach `onPress`, so
   * the parent has to ignore those it doesn't want.
   */
  isSwitching: boolean;
  onPress: () => void;
}

/** One service with its switch; the whole card switches it. */
export function ServiceCard({ category, isOn, isSwitching, onPress }: Props) {
  const t = useText();
  // The name is stored per language, so it is picked by the current language and not translated by
  // key.
  const name = category.name[useLanguage()];
  return (
    <li>
      <button
        type="button"
        role="switch"
        aria-checked={isOn}
        aria-busy={isSwitching}
        aria-label={name}
        onClick={onPress}
        className={`flex min-h-76 w-full items-center gap-12 rounded-16 border-[1.5px] p-10 text-start transition-colors duration-200 ${
          isOn ? 'border-accent bg-accent/8' : 'border-transparent bg-field'
        }`}
      >
        <CachedImage
          source={category.image}
          alt=""
          width={78}
          height={52}
          fit="cover"
          className="rounded-10 bg-surface"
          fallback={<CarFront className="size-26 text-hint" aria-hidden />}
        />
        <span className="min-w-0 flex-1">
          <span className="block truncate text-15 font-semibold">{name}</span>
          <span className="block truncate text-12 text-muted">
            {t('starts_from')} <bdi className="font-bold text-accent-text">{category.startPrice}</bdi>
          </span>
        </span>
        <span className="grid w-48 place-items-center">
          {isSwitching ? (
            <CustomLoadingIndicator size={22} strokeWidth={2.2} className="text-accent-text" />
          ) : (
            <Switch isOn={isOn} />
          )}
        </span>
      </button>
    </li>
  );
}

/**
 * A mere picture made of spans, since the card around it is the button and carries the switch
 * role. The knob travels 20: the track's 48 less 3 of padding on either side and the knob's 22. In
 * right-to-left layouts it starts at the right, so the shift is negative.
 */
const Switch = ({ isOn }: { isOn: boolean }) => (
  <span className={`flex h-28 w-48 rounded-full p-3 transition-colors ${isOn ? 'bg-accent' : 'bg-hint/50'}`}>
    <span
      className={`size-22 rounded-full bg-white shadow-sm transition-[translate] ${
        isOn ? 'translate-x-20 rtl:-translate-x-20' : ''
      }`}
    />
  </span>
);
