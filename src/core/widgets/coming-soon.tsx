import { Hammer } from 'lucide-react';
import { useText } from '../i18n/use-text';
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

export function ComingSoonPage() {
  return (
    <div className="flex h-full flex-col">
      <PremiumAppBar />
      <ComingSoon />
    </div>
  );
}
