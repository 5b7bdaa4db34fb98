/**
 * Draws a faint full ring with a rounded arc over it, both from one set of circle attributes, and
 * turns the whole svg with an endless CSS animation.
 */
interface Props {
  /** In design units. */
  size?: number;
  strokeWidth?: number;
  className?: string;
}

/** A round spinner in the colour of the text around it. */
export function CustomLoadingIndicator({ size = 24, strokeWidth = 2.5, className = '' }: Props) {
  // Half of the stroke lies outside the radius, so it is taken off here: 24 and 2.5 give 10.75,
  // and the outer edge just meets the box at 12.
  const radius = (size - strokeWidth) / 2;
  // The length of the full ring. The dash covers 0.28 of it, and the gap is a whole ring long, so
  // a second dash never shows.
  const turn = 2 * Math.PI * radius;
  const side = `calc(${size} * var(--unit))`;
  const circle = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', stroke: 'currentColor', strokeWidth };
  return (
    <svg
      viewBox={`0 0 ${size} ${size}`}
      style={{ width: side, height: side }}
      className={`[:where(&)]:mx-auto animate-[spin_900ms_linear_infinite] ${className}`}
      role="progressbar"
      aria-hidden
    >
      <circle {...circle} opacity={0.18} />
      <circle {...circle} strokeLinecap="round" strokeDasharray={`${turn * 0.28} ${turn}`} />
    </svg>
  );
}
