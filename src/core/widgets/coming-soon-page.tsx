import { Hammer } from 'lucide-react';
import { useText } from '../i18n/use-text';
import { type Route, route } from '../navigation/route';
import { PremiumAppBar } from './premium-app-bar';
import { EmptyState } from './states';

/** What stands in for a page that is not built yet, and says so. */
export function ComingSoon() {
  const t = useText();
  return (
    <EmptyState
      title={t('coming_soon_title')}
      message={t('coming_soon_message')}
      icon={<Hammer className="size-40" aria-hidden />}
    />
  );
}

function ComingSoonPage() {
  return (
    <div className="flex h-full flex-col">
      <PremiumAppBar />
      <ComingSoon />
    </div>
  );
}

/** A route whose page is still to come. It takes what the page will take. */
export const comingSoon = <A = void>(name: string): Route<A, void> => route<A>(name, async () => ComingSoonPage);
