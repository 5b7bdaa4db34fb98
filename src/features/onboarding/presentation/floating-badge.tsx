/*
 * Draws one badge of an onboarding page from its model: position, tint and delay become inline
 * styles, while the fixed look stays in classes. The open state lives in the badge itself, so
 * badges open independently of each other and one that has been unmounted comes back closed.
 * Opening lifts the badge above its closed neighbours and grows the detail's grid row from 0fr to
 * 1fr.
 */
import { type CSSProperties, useState } from 'react';
import { useText } from '../../../core/i18n/use-text';
import type { FloatingBadgeModel } from './on-boarding-items';

/**
 * A missing distance stays undefined, so that edge is left out of the style.
 */
const across = (distance?: number) => (distance === undefined ? undefined : `calc(${distance} * var(--unit))`);
/** Heights are a share of the page, so that the badges keep their distance on short phones. */
const down = (distance?: number) => (distance === undefined ? undefined : `${(distance / 852) * 100}%`);

/** A pill that pops in after its delay; a tap opens and closes its explanation. */
export function FloatingBadgeWidget({ model }: { model: FloatingBadgeModel }) {
  const t = useText();
  const [isOpen, setOpen] = useState(false);
  const { icon: Icon, place, colour } = model;
  // A top of 280 becomes about 32.9%. The two digits after the colour are its alpha: 80 is about
  // half, 33 a fifth.
  const style: CSSProperties = {
    top: down(place.top),
    bottom: down(place.bottom),
    insetInlineStart: across(place.start),
    insetInlineEnd: across(place.end),
    borderColor: `${colour}80`,
    boxShadow: `0 0 16px ${colour}33`,
    animationDelay: `${model.delay}ms`,
  };
  return (
    <button
      type="button"
      aria-expanded={isOpen}
      onClick={() => setOpen(!isOpen)}
      style={style}
      className={`absolute flex max-w-230 animate-[scale-in_300ms_var(--ease-back)_backwards] items-start gap-8 rounded-20 border-1 bg-white/15 py-8 ps-8 pe-14 text-start backdrop-blur-[10px] transition-[backdrop-filter] duration-300 ${isOpen ? 'z-1 backdrop-brightness-35' : 'backdrop-brightness-60'}`}
    >
      <span className="grid size-26 shrink-0 place-items-center rounded-full" style={{ background: `${colour}66` }}>
        <Icon className="size-15" aria-hidden />
      </span>
      <span className="pt-3 text-12 font-semibold">
        {t(model.label)}
        <span
          className={`grid transition-all duration-300 ${isOpen ? 'w-180 grid-rows-[1fr] opacity-100' : 'w-0 grid-rows-[0fr] opacity-0'}`}
        >
          <span className="overflow-hidden text-11 leading-[1.5] font-normal text-white/80">{t(model.detail)}</span>
        </span>
      </span>
    </button>
  );
}
