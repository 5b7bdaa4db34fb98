/*
 * Lays the three pages of the registration side by side and moves between them by a step number.
 * Typed texts and the step live here in React state, while choices, photos and sending live in the
 * cubit; registerRequest joins both when the last page is submitted. Every page has its own
 * FormFields, so it can be checked alone before the next one opens, and all are checked again
 * before sending. The outcome comes back as a state, which react turns into navigation or a
 * message.
 */
import { ChevronLeft } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { useCubit, useCubitListener, useCubitState } from '../../../../core/cubit/use-cubit';
import { FormContext, FormFields } from '../../../../core/forms/use-form';
import { translate, translateMessage } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useBackButton } from '../../../../core/navigation/navigator-view';
import { CustomButton } from '../../../../core/widgets/buttons';
import { PrimaryButton } from '../../../../core/widgets/primary-button';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';
import { verificationRoute } from '../../auth';
import { AuthFooterButton } from '../auth-parts';
import { AttachmentsSection } from './attachments-section';
import { PersonalSection } from './personal-section';
import { RegistrationCubit } from './registration-cubit';
import type { RegistrationState } from './registration-state';
import { NO_TEXTS, type RegistrationTexts, registerRequest } from './registration-texts';
import { StepIndicator } from './step-indicator';
import { UploadProgress } from './upload-progress';
import { VehicleSection } from './vehicle-section';

/**
 * Index of the attachments page, whose button registers where the others continue.
 */
const LAST = 2;

/**
 * Stands outside the component and therefore uses translate, not the hook. Only success and error
 * lead to anything here.
 */
function react(state: RegistrationState): void {
  if (state.kind === 'RegistrationSuccess') {
    void navigator.push(verificationRoute, { email: state.email, userId: state.userId });
    showModernSnackBar(translate('verification_sent_success'), 'success');
  }
  if (state.kind === 'RegistrationError') showModernSnackBar(translateMessage(state.message), 'error');
}

/** Becoming a captain, in three steps. Each is checked before the next one opens. */
export function RegistrationScreen() {
  const t = useText();
  const cubit = useCubit(RegistrationCubit, (it) => void it.loadInitialData());
  const { form } = useCubitState(cubit);
  const [texts, setTexts] = useState(NO_TEXTS);
  const [step, setStep] = useState(0);
  // Built once and kept, so that the fields of a page meet the same FormFields on each render. The
  // index is the step.
  const [fields] = useState(() => [new FormFields(), new FormFields(), new FormFields()]);
  useCubitListener(cubit, react);

  /** From the later steps the way back leads through the form: leaving it would lose everything typed. */
  const stepBack = (): boolean => {
    // From step 2 this goes to 1 and answers true; at 0 it answers false, and the header then pops
    // the whole page. The step read here is that of the current render, so setStep does not alter
    // the answer.
    if (step > 0) setStep(step - 1);
    return step > 0;
  };
  useBackButton(stepBack);

  // Changes apply to the latest texts, so two of them before the next render do not overwrite each
  // other.
  const onText = (change: Partial<RegistrationTexts>) => setTexts((before) => ({ ...before, ...change }));
  const proceed = () => {
    if (fields[step]?.validate()) setStep(step + 1);
  };
  const register = () => {
    // Earlier pages are checked again, since a choice can be cleared after it was made, as a city
    // missing from the loaded list is. -1 means that all are valid; 2 leads to the attachments
    // message, 0 and 1 to the general one.
    const wrong = fields.findIndex((page) => !page.validate());
    if (wrong < 0) {
      void cubit.register(registerRequest(texts, form));
      return;
    }
    setStep(wrong);
    showModernSnackBar(t(wrong === LAST ? 'please_upload_attachments' : 'fix_errors'), 'error');
  };

  // The order has to match the titles, the fields and LAST, as they are joined by index.
  const sections = [
    <PersonalSection key="personal" texts={texts} onText={onText} />,
    <VehicleSection key="vehicle" texts={texts} onText={onText} form={form} cubit={cubit} />,
    <AttachmentsSection key="docs" form={form} cubit={cubit} />,
  ];
  return (
    <div className="flex h-full flex-col gap-12 bg-linear-to-b from-accent-soft to-page dark:from-accent/12 to-40% px-16 pt-[calc(12*var(--unit)+env(safe-area-inset-top))] pb-[calc(12*var(--unit)+env(safe-area-inset-bottom))]">
      <Header onBack={() => stepBack() || navigator.pop()} />
      <StepIndicator titles={[t('personal'), t('vehicle'), t('docs')]} current={step} onStep={setStep} />
      <div className="relative min-h-0 flex-1 overflow-clip rounded-24 border-1 border-outline bg-card shadow-card">
        {sections.map((section, index) => (
          <FormContext key={section.key} value={fields[index] ?? null}>
            <StepPage place={index - step} onSubmit={index === LAST ? register : proceed}>
              {section}
              {index === LAST && form.sent !== undefined && <UploadProgress sent={form.sent} />}
              <div className="mt-4 flex gap-12">
                {index > 0 && (
                  <div className="basis-1/3">
                    <CustomButton tone="outline" label={t('back')} onPress={() => setStep(index - 1)} />
                  </div>
                )}
                <PrimaryButton
                  type="submit"
                  className="min-w-0 flex-1"
                  label={t(index === LAST ? 'register' : 'continue')}
                  isLoading={index === LAST && form.sent !== undefined}
                />
              </div>
            </StepPage>
          </FormContext>
        ))}
      </div>
      <AuthFooterButton
        leadingText={t('already_have_account')}
        buttonText={t('signIn')}
        onPress={() => navigator.pop()}
      />
    </div>
  );
}

function Header({ onBack }: { onBack: () => void }) {
  const t = useText();
  return (
    <header className="flex items-center gap-12">
      <button
        type="button"
        aria-label={t('back')}
        onClick={onBack}
        className="grid size-48 shrink-0 place-items-center rounded-14 border-1 border-outline bg-card active:bg-field"
      >
        <ChevronLeft className="size-22 rtl:-scale-x-100" aria-hidden />
      </button>
      <div>
        <h1 className="text-20 leading-[1.3] font-extrabold">{t('create_account')}</h1>
        <p className="text-13 text-muted">{t('complete_steps')}</p>
      </div>
    </header>
  );
}

interface StepPageProps {
  /** 0 is in view, below it has been left, above it is to come. */
  place: number;
  /**
   * Runs for the submit button as well as for the Enter key in a field: proceed on the first two
   * pages, register on the last.
   */
  onSubmit: () => void;
  children: ReactNode;
}

/**
 * Pages out of view stay mounted, so that what they hold survives a change of step; inert keeps
 * focus and taps off them.
 */
function StepPage({ place, onSubmit, children }: StepPageProps) {
  // At step 1 the places are -1, 0 and 1: the first page waits on the left and the last on the
  // right, mirrored in right-to-left text.
  const aside = place < 0 ? '-translate-x-full rtl:translate-x-full' : 'translate-x-full rtl:-translate-x-full';
  return (
    <form
      noValidate
      inert={place !== 0}
      className={`absolute inset-0 flex flex-col gap-16 overflow-y-auto overscroll-contain p-16 transition-[translate,visibility] duration-280 ease-in-out ${place === 0 ? '' : `invisible ${aside}`}`}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
    </form>
  );
}
