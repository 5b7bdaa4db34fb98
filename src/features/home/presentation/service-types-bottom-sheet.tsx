/*
 * Lets the captain turn service categories on and off in a bottom sheet. The list lives in the
 * HomeCubit; the sheet itself only remembers which ids are being switched. A tap on a card goes
 * through `toggle` to the cubit, whose changes then render the sheet again. While there are no
 * categories, a placeholder tells whether they are loading, absent or failed, and the done button
 * closes the sheet with the final choice.
 */
import { CarFront, CircleAlert, RefreshCw } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { useCubitState } from '../../../core/cubit/use-cubit';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { useEntry } from '../../../core/navigation/navigator-view';
import { route } from '../../../core/navigation/route';
import { CustomLoadingIndicator } from '../../../core/widgets/loading-indicator';
import { PrimaryButton } from '../../../core/widgets/primary-button';
import { SheetHandle } from '../../../core/widgets/sheet-handle';
import type { Category } from '../domain/home-entities';
import type { HomeCubit } from './home-cubit';
import { ServiceCard } from './service-card';
import { useLatestKind } from './use-latest-kind';

/**
 * `as const` keeps the literal kinds, where a plain array would widen to string.
 */
const CATEGORY_KINDS = ['CategoriesLoading', 'CategoriesLoaded', 'CategoriesError'] as const;

/**
 * A category without a pivot, or whose status is anything but true, counts as off.
 */
const isOn = ({ pivot }: Category): boolean => pivot?.status === true;

/** The kinds of orders that the captain takes. Its answer says for each whether it is on. */
function ServiceTypesBottomSheet({ args: home }: { args: HomeCubit }) {
  const t = useText();
  const { entry } = useEntry();
  // The result is dropped on purpose: the call is there to render again when the cubit changes, as
  // `categories` is read from the cubit itself.
  useCubitState(home);
  const latest = useLatestKind(home, CATEGORY_KINDS);
  // A set and not a single id, because several services can be switching at once, each with its
  // own spinner.
  const [switching, setSwitching] = useState<ReadonlySet<number>>(new Set());
  const { categories } = home;
  const isLoading = latest === 'CategoriesLoading';

  const toggle = async (category: Category) => {
    const { id } = category;
    // ServiceCard stays pressable during a switch, so repeated taps are stopped here.
    if (switching.has(id)) return;
    // Builds a new set from the latest one, as React ignores a set that is changed in place. With
    // 1 in progress, a tap on 2 gives {1, 2}; when 1 is done, {2} remains.
    setSwitching((ids) => new Set(ids).add(id));
    await home.changeCategoryStatus(id, !isOn(category));
    setSwitching((ids) => new Set([...ids].filter((other) => other !== id)));
  };

  // The list is tested first, so a reload or a failure leaves categories that are already there on
  // screen, and only the header shows the spinner.
  return (
    <section aria-label={t('service_type')} className="flex max-h-[85dvh] flex-col px-20 pt-10 pb-16">
      <SheetHandle />
      <header className="flex h-60 shrink-0 items-center justify-between">
        <h2 className="text-18 font-bold">{t('service_type')}</h2>
        {isLoading ? (
          <span className="grid size-48 place-items-center text-accent-text">
            <CustomLoadingIndicator size={20} strokeWidth={2.2} />
          </span>
        ) : (
          <button
            type="button"
            aria-label={t('refresh')}
            onClick={() => void home.getCategories()}
            className="grid size-48 place-items-center rounded-14 bg-accent/12 text-accent-text"
          >
            <RefreshCw className="size-20" aria-hidden />
          </button>
        )}
      </header>
      {categories.length > 0 ? (
        <ul className="-mx-4 flex min-h-0 flex-col gap-10 overflow-y-auto overscroll-contain px-4 py-4">
          {categories.map((category) => (
            <ServiceCard
              key={category.id}
              category={category}
              isOn={isOn(category)}
              isSwitching={switching.has(category.id)}
              onPress={() => void toggle(category)}
            />
          ))}
        </ul>
      ) : (
        <Placeholder isLoading={isLoading} hasFailed={latest === 'CategoriesError'} home={home} />
      )}
      <PrimaryButton
        label={t('done')}
        className="mt-16"
        onPress={() => navigator.close(entry.id, new Map(home.categories.map((item) => [item.id, isOn(item)])))}
      />
    </section>
  );
}

/**
 * The answer maps each category id to its state, such as 3 to true and 5 to false, read from the
 * cubit when done is pressed.
 */
export const serviceTypesSheet = route<HomeCubit, ReadonlyMap<number, boolean>>(
  'serviceTypes',
  async () => ServiceTypesBottomSheet,
  'sheet',
);

const Box = ({ children }: { children: ReactNode }) => (
  <div className="flex h-200 flex-col items-center justify-center gap-12 text-center text-14 text-muted">
    {children}
  </div>
);

/**
 * Stands in for the empty list. Loading is checked first, so a new attempt replaces the error with
 * a spinner.
 */
function Placeholder({ isLoading, hasFailed, home }: { isLoading: boolean; hasFailed: boolean; home: HomeCubit }) {
  const t = useText();
  if (isLoading) {
    return (
      <Box>
        <CustomLoadingIndicator size={32} className="text-accent" />
      </Box>
    );
  }
  // Any other kind than loading or error ends here.
  if (!hasFailed) {
    return (
      <Box>
        <CarFront className="size-40" aria-hidden />
        {t('no_services_available')}
      </Box>
    );
  }
  return (
    <Box>
      <CircleAlert className="size-40 text-error" aria-hidden />
      {t('failed_to_load_services')}
      <button
        type="button"
        onClick={() => void home.getCategories()}
        className="h-48 rounded-12 bg-accent px-24 text-14 font-bold text-on-accent"
      >
        {t('try_again')}
      </button>
    </Box>
  );
}
