/** The points of the flag's seven-pointed star, in a box of 22 × 15. */
const STAR = Array.from({ length: 14 }, (_, index) => {
  const angle = (index * Math.PI) / 7 - Math.PI / 2;
  const radius = 15 * 0.13 * (index % 2 === 0 ? 1 : 0.45);
  const x = 22 * 0.15 + radius * Math.cos(angle);
  const y = 7.5 + radius * Math.sin(angle);
  return `${x.toFixed(2)},${y.toFixed(2)}`;
}).join(' ');

export function JordanFlagWidget() {
  return (
    <svg viewBox="0 0 22 15" aria-hidden className="h-15 w-22 rounded-3 border-1 border-black/12">
      <rect width="22" height="5" fill="#000" />
      <rect y="5" width="22" height="5" fill="#fff" />
      <rect y="10" width="22" height="5" fill="#007a3d" />
      <polygon points="0,0 9.9,7.5 0,15" fill="#ce1126" />
      <polygon points={STAR} fill="#fff" />
    </svg>
  );
}

/** The country code in front of a phone number, on the left in every language. */
export function JordanPhonePrefix() {
  return (
    <span dir="ltr" className="flex items-center gap-6 text-13 font-bold">
      <JordanFlagWidget />
      962
    </span>
  );
}
