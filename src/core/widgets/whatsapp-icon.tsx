/** A chat bubble with a telephone in it. */
export function WhatsAppIcon({ className = 'size-22' }: { className?: string }) {
  // The bubble is an outline in the colour of the text. The telephone is filled and switches off
  // the stroke it would inherit from the svg, which would thicken its shape.
  return (
    <svg viewBox="0 0 24 24" className={className} fill="none" stroke="currentColor" strokeWidth="2" aria-hidden>
      <path strokeLinejoin="round" d="M3 21l1.65-4.6A9 9 0 1 1 8 19.4z" />
      <path
        fill="currentColor"
        stroke="none"
        d="M9.3 7.6c.3 0 .5.1.6.4l.7 1.6c.1.3 0 .5-.1.7l-.6.7c.6 1.2 1.6 2.2 2.9 2.8l.7-.7c.2-.2.4-.3.7-.1l1.6.8c.3.1.4.3.4.6-.1 1.3-1.1 2.2-2.3 2.2-3.4-.3-6.4-3.3-6.7-6.7 0-1.2.9-2.2 2.1-2.3z"
      />
    </svg>
  );
}
