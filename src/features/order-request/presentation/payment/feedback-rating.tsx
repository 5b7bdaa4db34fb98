/*
 * Collects a star rating and an optional comment for a finished ride, and sends them through the
 * shared `LayoutCubit`. The answer comes back as a cubit state: success swaps the form for a
 * thank-you view, which leaves by itself after a while, and an error shows a message and leaves at
 * once. Skipping sends nothing.
 */
import { Check, Star } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { integerOf } from '../../../../core/format/numbers';
import { useText } from '../../../../core/i18n/use-text';
import { CustomButton } from '../../../../core/widgets/buttons';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { LayoutCubit } from '../trip/layout-cubit';

const STARS = [1, 2, 3, 4, 5];
/** The thanks are shown for so long, in milliseconds. */
const THANKS = 2500;

interface Props {
  bookingId: string;
  /**
   * Reached in four ways: by skipping, after a failed submission, by the button of the thank-you
   * view, or when its time is up.
   */
  onDone: () => void;
}

/** The captain rates his client, or skips it: the ride is paid either way. */
export function FeedbackRatingWidget({ bookingId, onDone }: Props) {
  const t = useText();
  const layout = useCubit(LayoutCubit);
  // Taken from the cubit, not kept here. While it is true the stars and the skip button are
  // disabled, so the form can't be left in the middle of a submission.
  const isBusy = useCubitState(layout).kind === 'RatingSubmitLoading';
  // 0 means that nothing is chosen yet: the rating line is hidden and the main button gets no
  // `onPress`.
  const [stars, setStars] = useState(0);
  const [comment, setComment] = useState('');
  // Held locally because the cubit is shared: a later state of another kind must not bring the
  // form back.
  const [isSent, setSent] = useState(false);

  // States that don't concern the rating fall through. Success does not call `onDone` here, as the
  // thank-you view does that later; a failed rating is not offered again.
  useCubitListener(layout, (state) => {
    if (state.kind === 'RatingSubmitSuccess') setSent(true);
    if (state.kind !== 'RatingSubmitError') return;
    showModernSnackBar(state.message, 'error');
    onDone();
  });

  if (isSent) return <ThankYou onDone={onDone} />;
  // Picking star 3 fills stars 1 to 3 and shows 3.0. The row is fixed to left-to-right, so star 1
  // stays on the left in right-to-left languages too. A booking id that yields no integer is
  // submitted as 0.
  return (
    <section className="flex flex-1 flex-col gap-18 p-20 pt-40 text-center">
      <header>
        <h2 className="text-20 font-bold">{t('rate_client')}</h2>
        <p className="text-14 text-muted">{t('rate_client_desc')}</p>
      </header>
      <div className="flex justify-center gap-4" dir="ltr">
        {STARS.map((star) => (
          <button
            key={star}
            type="button"
            disabled={isBusy}
            aria-label={t('stars_count', { count: star })}
            aria-pressed={star === stars}
            onClick={() => setStars(star)}
            className="p-4 transition-transform active:scale-90"
          >
            <Star
              className={`size-44 ${star <= stars ? 'fill-accent text-accent' : 'text-hint'}`}
              strokeWidth={1.5}
              aria-hidden
            />
          </button>
        ))}
      </div>
      {stars > 0 && (
        <p className="font-bold text-accent-text">
          {t('your_rating')}: <bdi>{stars.toFixed(1)}</bdi>
        </p>
      )}
      <textarea
        rows={4}
        value={comment}
        aria-label={t('feedback_hint')}
        placeholder={t('feedback_hint')}
        onChange={(event) => setComment(event.target.value)}
        className="resize-none rounded-14 bg-field p-14 text-start text-15 outline-none placeholder:text-hint focus:ring-2 focus:ring-accent"
      />
      <div className="mt-auto flex flex-col gap-12">
        <PrimaryButton
          label={t(stars > 0 ? 'submit_rating' : 'select_rating')}
          isLoading={isBusy}
          onPress={stars > 0 ? () => void layout.submitRating(integerOf(bookingId) ?? 0, comment, 0, stars) : undefined}
        />
        <CustomButton tone="outline" label={t('action_skip')} onPress={isBusy ? undefined : onDone} />
      </div>
    </section>
  );
}

function ThankYou({ onDone }: { onDone: () => void }) {
  const t = useText();
  // Lets the timer call the newest `onDone`, although the effect below runs only on mounting.
  const leave = useEffectEvent(onDone);
  // With `onDone` as a dependency, a parent that passes a new function on each render would
  // restart the wait again and again.
  useEffect(() => {
    const timer = setTimeout(() => leave(), THANKS);
    // Leaving by the button unmounts the view; without this the timer would still fire and call
    // `onDone` a second time.
    return () => clearTimeout(timer);
  }, []);
  return (
    <section className="flex flex-1 flex-col items-center gap-14 p-20 text-center">
      <span className="mt-auto grid size-88 animate-[scale-in_400ms_var(--ease-back)] place-items-center rounded-full bg-[#22c55e] text-white ring-12 ring-[#22c55e]/20">
        <Check className="size-48" strokeWidth={3} aria-hidden />
      </span>
      <h2 className="mt-12 text-22 font-bold">{t('thank_you')}</h2>
      <p className="text-15 text-muted">{t('rating_submitted_success')}</p>
      <div className="mt-auto w-full">
        <PrimaryButton label={t('back_to_home')} onPress={onDone} />
      </div>
    </section>
  );
}
