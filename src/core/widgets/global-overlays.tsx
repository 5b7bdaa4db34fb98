/*
 * Draws full-screen layers for a banned account, maintenance and a forced update from the list it
 * is given. Each entry is matched by its kind to one component, and these share the same frame,
 * emblem and text box. The forced update does the most: it locks the navigator while it is
 * mounted, shows the versions as chips, and either renews the app in place or opens the store.
 * Nothing here removes a layer; that happens when the list changes.
 */
import { ArrowRight, Ban, CloudDownload, Gavel, Headset, Power, RefreshCcwDot } from 'lucide-react';
import { type ReactNode, useEffect, useState } from 'react';
import logo from '../../../assets/images/logo.svg';
import { installNewVersion } from '../../native/install-new-version';
import { locator } from '../di/locator';
import { useText } from '../i18n/use-text';
import { navigator } from '../navigation/navigator';
import { AppVersionService } from '../network/app-version-service';
import { extractSemver } from '../network/versions';
import { settings } from '../platform/settings';
import { SupportContact } from '../platform/support-contact';
import type { ForceUpdateDetails, OverlayLayer } from './global-overlay-service';
import { CustomLoadingIndicator } from './loading-indicator';
import { showModernSnackBar } from './snack-bars';

/** The full-screen layers of `GlobalOverlayService`. Nothing beneath them can be touched. */
export default function GlobalOverlays({ layers }: { layers: readonly OverlayLayer[] }) {
  // The kind can serve as key because GlobalOverlayService refuses to raise a kind that is already
  // there. The layers share one z-index, so a later one in the list covers an earlier one.
  return layers.map((layer) => <LayerView key={layer.kind} layer={layer} />);
}

function LayerView({ layer }: { layer: OverlayLayer }) {
  // The switch narrows the union, so message and the update details are read only from the kinds
  // that have them.
  switch (layer.kind) {
    case 'banned':
      return <AccountBannedOverlay message={layer.message} />;
    case 'maintenance':
      return <MaintenanceOverlay />;
    case 'forceUpdate':
      return <ForceUpdateOverlay {...layer} />;
  }
}

/** Always dark: the captain sees at a glance that this is not one of the app's own pages. */
function Layer({ label, className, children }: { label: string; className: string; children: ReactNode }) {
  // An alertdialog needs a name, hence the required label. The inner box is at least as high as
  // the screen: short content sits in the middle, and longer content scrolls instead of being cut
  // off.
  return (
    <section
      role="alertdialog"
      aria-label={label}
      className={`absolute inset-0 z-40 overflow-y-auto text-white ${className}`}
    >
      <div className="flex min-h-full animate-[scale-in_450ms_cubic-bezier(0.34,1.56,0.64,1)] flex-col items-center justify-center px-32 py-32 text-center">
        {children}
      </div>
    </section>
  );
}

/**
 * The same classes colour both the blurred, pulsing halo and the sharp circle. The circle is
 * positioned relative, so it is painted above the halo.
 */
function Emblem({ className, children }: { className: string; children: ReactNode }) {
  return (
    <div className="relative mb-28 grid place-items-center">
      <span
        className={`absolute inset-0 animate-[pulse_1.8s_ease-in-out_infinite_alternate] rounded-full blur-2xl ${className}`}
      />
      <span className={`relative grid size-120 place-items-center rounded-full border-2 ${className}`}>{children}</span>
    </div>
  );
}

function Words({ className, children }: { className: string; children: ReactNode }) {
  return <p className={`w-full rounded-16 border-1 px-20 py-16 text-15 leading-[1.7] ${className}`}>{children}</p>;
}

function AccountBannedOverlay({ message }: { message: string }) {
  const t = useText();
  return (
    <Layer label={t('account_suspended')} className="bg-linear-to-b from-black to-[#1f0707]">
      <Emblem className="border-[#ef4444] bg-[#ef4444]/15">
        <Gavel className="size-52 text-[#ef4444]" aria-hidden />
      </Emblem>
      <h1 className="text-26 font-extrabold">{t('account_suspended')}</h1>
      <div className="my-20 flex items-center gap-12 text-[#ef4444]" aria-hidden>
        <span className="h-2 w-48 bg-linear-to-r from-transparent to-current" />
        <Ban className="size-16" />
        <span className="h-2 w-48 bg-linear-to-l from-transparent to-current" />
      </div>
      <Words className="border-[#ef4444]/30 bg-[#ef4444]/10">
        <bdi>{message}</bdi>
      </Words>
      <button
        type="button"
        onClick={() => {
          // openChat answers whether it worked; if it didn't, a snack bar tells the captain, who
          // would otherwise see no effect of the tap.
          if (!locator.get(SupportContact).openChat()) showModernSnackBar(t('contact_sales_error'), 'error');
        }}
        className="mt-28 flex h-54 w-full items-center justify-center gap-10 rounded-16 bg-linear-to-r from-[#dc2626] to-[#b91c1c] text-16 font-bold transition-transform duration-120 active:scale-[0.97]"
      >
        <Headset className="size-22" aria-hidden />
        {t('contact_support')}
      </button>
    </Layer>
  );
}

function MaintenanceOverlay() {
  // There is no button here: the captain can only wait until the layer is taken from the list.
  const t = useText();
  return (
    <Layer label={t('maintenance_title')} className="bg-linear-to-b from-[#070b14] to-[#111a2b]">
      <Emblem className="border-[#e25858] bg-[#e25858]/15">
        <Power className="size-56 text-[#e25858]" aria-hidden />
      </Emblem>
      <h1 className="mb-20 text-30 leading-[1.3] font-extrabold">{t('maintenance_title')}</h1>
      <Words className="border-[#e25858]/30 bg-[#e25858]/10">{t('maintenance_message')}</Words>
    </Layer>
  );
}

/** Short enough for a chip: the numbers of a version, or a short word in their place. */
function cleanVersion(version = ''): string {
  // The default covers only undefined, so the text 'null' gets its own check and counts as no
  // version.
  const text = version.trim();
  if (text.toLowerCase() === 'null') return '';
  const numbers = extractSemver(text);
  // A result with a digit is kept at any length, one without only up to ten characters. If
  // extractSemver returns 'latest', it stays; 'unreleased-build' has sixteen characters and
  // becomes 'New'. An empty result stays empty, which hides the chip.
  return /\d/.test(numbers) || numbers.length <= 10 ? numbers : 'New';
}

/** The app itself is renewed where it runs; another address opens beside it. */
async function update(address: string): Promise<void> {
  const target = address.startsWith('https://') ? address : settings.appDownloadUrl;
  // The slash after the origin matters: without it, a longer host name that merely begins the same
  // would pass as this app.
  if (target.startsWith(`${location.origin}/`)) await installNewVersion();
  else locator.get(AppVersionService).openStore(address);
}

function ForceUpdateOverlay({ address, message, currentVersion, requiredVersion }: ForceUpdateDetails) {
  const t = useText();
  const [isUpdating, setUpdating] = useState(false);
  useEffect(() => {
    // This is the app's own navigator, which hides the browser's global of that name in this
    // module. The lock lasts as long as the layer is mounted, and the cleanup must release it, or
    // navigation would stay locked after the layer has gone.
    navigator.isLocked = true;
    return () => {
      navigator.isLocked = false;
    };
  }, []);
  // Cleaned before drawing, so an empty text leaves out its chip. With only the required version
  // known there is one chip and no arrow; with neither, the whole row is missing.
  const current = cleanVersion(currentVersion);
  const required = cleanVersion(requiredVersion);
  return (
    <Layer label={t('force_update_title')} className="bg-black">
      <img src={logo} alt="" className="mb-28 h-65" />
      <span className="mb-20 grid size-80 place-items-center rounded-full border-2 border-accent bg-accent/10">
        <RefreshCcwDot className="size-38 text-accent" aria-hidden />
      </span>
      <h1 className="text-24 font-extrabold">{t('force_update_title')}</h1>
      {(current || required) && (
        <div dir="ltr" className="mt-16 flex items-center gap-10 text-14 font-bold">
          {current && <span className="rounded-10 bg-[#ef4444]/15 px-12 py-4 text-[#fca5a5]">v{current}</span>}
          {current && required && <ArrowRight className="size-18 text-white/50" aria-hidden />}
          {required && <span className="rounded-10 bg-accent/15 px-12 py-4 text-accent">v{required}</span>}
        </div>
      )}
      <div className="mt-20 w-full">
        <Words className="border-white/10 bg-white/6">{message?.trim() || t('force_update_message')}</Words>
      </div>
      <button
        type="button"
        disabled={isUpdating}
        onClick={() => {
          setUpdating(true);
          // Runs after a failure too, so the captain can try again. The store path isn't awaited
          // inside update, so there the button is free again almost at once; the in-place path
          // keeps it disabled until installNewVersion settles.
          void update(address).finally(() => setUpdating(false));
        }}
        className="mt-28 flex h-54 w-full items-center justify-center gap-10 rounded-16 bg-accent text-16 font-bold text-on-accent active:scale-[0.98]"
      >
        {isUpdating ? <CustomLoadingIndicator className="mx-0" /> : <CloudDownload className="size-22" aria-hidden />}
        {t('update_now')}
      </button>
    </Layer>
  );
}
