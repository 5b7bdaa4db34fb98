/*
 * Draws a round badge with a people icon that fills its container, which the home map makes 26
 * wide.
 */
import { UsersRound } from 'lucide-react';

/** A place where people ask for rides. */
export function DemandMarker() {
  return (
    <span className="grid size-full place-items-center rounded-full border-[1.4px] border-white bg-linear-to-b from-[#ffb300] to-[#ff3d00] text-white shadow-[0_0_6px_2px_rgb(255_109_0/45%)]">
      <UsersRound className="size-14" aria-hidden />
    </span>
  );
}
