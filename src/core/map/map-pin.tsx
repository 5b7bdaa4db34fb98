/*
 * Draws one marker as page elements and hands the outer one to `Pins`. From then on `Pins` writes
 * the screen position and the `--turn` angle straight into that element's style, so a moving map
 * needs no rendering here. React keeps the rest: the picture, its size and anchor, the tap and the
 * open info.
 */
import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from 'react';
import type { MapMarker } from './map-types';
import type { Pins } from './pins';

interface MapPinProps {
  marker: MapMarker;
  pins: Pins;
  isOpen: boolean;
  onTap: () => void;
}

/** One marker. Its outer element has no size and stands exactly on the position. */
export function MapPin({ marker, pins, isOpen, onTap }: MapPinProps) {
  const { id, position, rotation = 0, flat = false, size = 48, anchor = [0.5, 1], info } = marker;
  const { latitude, longitude } = position;
  const place = useRef<HTMLDivElement>(null);
  // Must stay before the next effect: `move` ignores an id that `add` has not registered yet. The
  // function that `add` returns takes the pin out again when the marker goes.
  useLayoutEffect(() => (place.current ? pins.add(id, place.current, flat) : undefined), [pins, id, flat]);
  // Depends on the two numbers, not on the position object, so an equal position in a new object
  // doesn't pull back a marker that `Pins` has moved in the meantime.
  useLayoutEffect(() => pins.move(id, { latitude, longitude }, rotation), [pins, id, latitude, longitude, rotation]);

  const [x, y] = anchor;
  // The anchor is both the shift and the pivot. With [0.5, 1] the box moves by -50% and -100%, so
  // the middle of its foot is on the position and stays there while the picture turns.
  const style: CSSProperties = {
    width: `calc(${size} * var(--unit))`,
    height: `calc(${size} * var(--unit))`,
    translate: `${-x * 100}% ${-y * 100}%`,
    transformOrigin: `${x * 100}% ${y * 100}%`,
    transform: 'rotate(var(--turn, 0deg))',
  };
  const label = marker.label ?? info?.title;
  const canBeTapped = Boolean(marker.onTap || info);
  return (
    <div ref={place} className={`absolute top-0 left-0 size-0 will-change-transform ${isOpen ? 'z-10' : ''}`}>
      {canBeTapped ? (
        <button
          type="button"
          aria-label={label}
          style={style}
          onClick={onTap}
          className="pointer-events-auto absolute block touch-none"
        >
          {pictureOf(marker)}
        </button>
      ) : (
        <div {...(label && { role: 'img', 'aria-label': label })} style={style} className="absolute">
          {pictureOf(marker)}
        </div>
      )}
      {isOpen && info && <Info {...info} above={size * y} />}
    </div>
  );
}

/**
 * Only undefined counts as no content: null is returned as it is and draws nothing, not even the
 * default pin.
 */
function pictureOf({ picture, content, hue = 0 }: MapMarker): ReactNode {
  if (content !== undefined) return content;
  if (picture) return <img src={picture} alt="" draggable={false} className="size-full object-contain" />;
  return <DefaultPin hue={hue} />;
}

function DefaultPin({ hue }: { hue: number }) {
  return (
    <svg viewBox="0 0 48 48" className="size-full drop-shadow-md" aria-hidden>
      <path
        d="M24 46.5C21.5 41 10.5 31.5 10.5 18.5a13.5 13.5 0 0 1 27 0C37.5 31.5 26.5 41 24 46.5Z"
        fill={`hsl(${hue} 78% 48%)`}
        stroke="white"
        strokeWidth="2"
      />
      <circle cx="24" cy="18.5" r="5" fill="white" />
    </svg>
  );
}

/**
 * `above` is the part of the picture over the position. A size of 48 with its anchor at 1 gives
 * 48, so the box begins 50 units up; with the anchor at 0.5 it begins at 26.
 */
function Info({ title, text, above }: { title: string; text?: string; above: number }) {
  return (
    <div
      dir="auto"
      role="status"
      style={{ bottom: `calc(${above + 2} * var(--unit))` }}
      className="absolute left-0 w-max max-w-240 -translate-x-1/2 animate-[scale-in_150ms] rounded-12 bg-surface px-12 py-8 text-center text-ink shadow-float"
    >
      <p className="text-14 font-bold">{title}</p>
      {text && <p className="text-12 text-muted">{text}</p>}
    </div>
  );
}
