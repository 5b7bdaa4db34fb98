/*
 * Draws the bottom bar from a fixed table of five entries and reports a tap by its position there.
 * It holds no state: the parent passes `currentIndex` and decides what a tap does, including the
 * one on the centre entry.
 */
import { House, type LucideIcon, ReceiptText, SlidersHorizontal, WalletCards, Zap } from 'lucide-react';
import type { TextKey } from '../../../core/i18n/translate';
import { useText } from '../../../core/i18n/use-text';

/**
 * The order is the contract with the parent, since the position is what `onTap` receives. `CLIQ`
 * points at the third entry, so moving entries means changing it too. Labels also serve as React
 * keys and must stay unique.
 */
const TABS: readonly { icon: LucideIcon; label: TextKey }[] = [
  { icon: House, label: 'home' },
  { icon: WalletCards, label: 'my_wallet' },
  { icon: Zap, label: 'cliq' },
  { icon: ReceiptText, label: 'history' },
  { icon: SlidersHorizontal, label: 'settings' },
];
/** It opens a sheet instead of a tab, and is always drawn larger. */
export const CLIQ = 2;

/** The bar that floats above the lower edge of every tab. */
export function CustomBottomNavbar({ currentIndex, onTap }: { currentIndex: number; onTap: (index: number) => void }) {
  const t = useText();
  return (
    <nav className="absolute inset-x-12 bottom-[calc(12*var(--unit)+env(safe-area-inset-bottom))] z-30 flex h-72 rounded-24 border-1 border-outline bg-surface px-4 shadow-float">
      {TABS.map(({ icon: Icon, label }, index) => {
        const isSelected = index === currentIndex;
        const isCenter = index === CLIQ;
        // The centre keeps the accent colour without being selected: with `currentIndex` 3,
        // history is the current page and cliq at 2 is still coloured.
        const color = isSelected || isCenter ? 'text-accent-text' : 'text-muted';
        return (
          <button
            key={label}
            type="button"
            aria-current={isSelected ? 'page' : undefined}
            onClick={() => onTap(index)}
            className={`relative flex min-w-0 flex-1 flex-col items-center justify-end gap-1 pb-8 transition-colors duration-300 ${color}`}
          >
            <span
              className={`grid place-items-center rounded-full transition-colors duration-300 ${
                isCenter
                  ? 'size-44 border-2 border-accent bg-accent text-on-accent'
                  : `h-34 w-48 ${isSelected ? 'bg-accent/20' : ''}`
              }`}
            >
              <Icon className={isCenter ? 'size-24' : 'size-22'} strokeWidth={isSelected ? 2.4 : 2} aria-hidden />
            </span>
            <span
              className={`max-w-full truncate px-2 text-11 leading-[1.4] ${isSelected ? 'font-extrabold' : 'font-semibold'}`}
            >
              {t(label)}
            </span>
          </button>
        );
      })}
    </nav>
  );
}
