/*
 * Draws a labelled text field with its validation message, and the note line that other fields
 * reuse. The text is owned by the caller: typing calls onChanged, and the new value comes back
 * through the props and goes to useFormField, whose message colours the border and fills the note.
 * One set of attributes serves both the single-line input and the textarea. Only the single-line
 * input handles Enter and can hide a password.
 */
import { Eye, EyeOff, TriangleAlert } from 'lucide-react';
import { type ReactNode, useId, useRef, useState } from 'react';
import { useFormField } from '../forms/use-form';
import { useText } from '../i18n/use-text';

export interface CustomTextFormFieldProps {
  value: string;
  onChanged: (text: string) => void;
  title?: string;
  hintText?: string;
  /** Gives the message for a wrong text. Without one, the field must not be empty. */
  validator?: (text: string) => string | undefined;
  /**
   * Becomes the inputMode, which only suggests an on-screen keyboard. The input's type stays text,
   * so the browser doesn't check the format; that is the validator's work. 'tel' also sets the
   * direction to left-to-right.
   */
  keyboard?: 'text' | 'tel' | 'email' | 'numeric' | 'decimal';
  /**
   * Labels the Enter key. Only 'next' changes what the key does here, and only without
   * onFieldSubmitted.
   */
  action?: 'next' | 'done' | 'search' | 'send';
  autoComplete?: string;
  isPassword?: boolean;
  onFieldSubmitted?: () => void;
  prefixIcon?: ReactNode;
  helperText?: string;
  showHelperIcon?: boolean;
  /** Phone numbers and addresses run from left to right in Arabic too, with their prefix on the left. */
  forceLtr?: boolean;
  /**
   * More than one gives a textarea, where Enter starts a new line and onFieldSubmitted isn't
   * called.
   */
  lines?: number;
  maxLength?: number;
  enabled?: boolean;
  readOnly?: boolean;
  onTap?: () => void;
}

/**
 * 'Name' gives 'Name cannot be empty'. The dropdown uses it too, so both kinds of field word the
 * mistake alike.
 */
export const requiredMessage = (title?: string): string =>
  title ? `${title} cannot be empty` : 'Field cannot be empty';

export function CustomTextFormField(props: CustomTextFormFieldProps) {
  const { value, title, keyboard = 'text', isPassword = false, lines = 1, enabled = true } = props;
  const id = useId();
  const box = useRef<HTMLDivElement>(null);
  const [hidden, setHidden] = useState(true);
  // The default check doesn't trim: a single space passes as filled.
  const validator = props.validator ?? ((text: string) => (text === '' ? requiredMessage(title) : undefined));
  const mistake = useFormField(value, box, enabled ? validator : undefined);
  const ltr = props.forceLtr || keyboard === 'tel';

  // Spread into either element below; what only one of them understands, such as type or rows, is
  // added there.
  const input = {
    id,
    value,
    readOnly: props.readOnly,
    disabled: !enabled,
    maxLength: props.maxLength,
    placeholder: props.hintText,
    autoComplete: props.autoComplete ?? 'off',
    inputMode: keyboard,
    enterKeyHint: props.action,
    'aria-invalid': mistake !== undefined,
    'aria-describedby': `${id}-note`,
    onClick: props.onTap,
    className:
      'w-full min-w-0 flex-1 resize-none bg-transparent py-14 text-start text-15 font-medium outline-none placeholder:font-normal placeholder:text-hint',
  };

  return (
    <div ref={box} className="flex flex-col gap-6">
      {title && (
        <label htmlFor={id} className="text-13 font-medium text-muted">
          {title}
        </label>
      )}
      <div
        dir={ltr ? 'ltr' : undefined}
        className={`flex items-center gap-10 rounded-14 border-1 bg-field px-16 transition-colors duration-200 ${
          mistake ? 'border-error' : 'border-outline focus-within:border-accent'
        } ${enabled ? '' : 'opacity-50'}`}
      >
        {props.prefixIcon}
        {lines > 1 ? (
          <textarea {...input} rows={lines} onChange={(event) => props.onChanged(event.target.value)} />
        ) : (
          <input
            {...input}
            type={isPassword && hidden ? 'password' : 'text'}
            onChange={(event) => props.onChanged(event.target.value)}
            onKeyDown={(event) => {
              if (event.key !== 'Enter') return;
              // A submit handler comes first and stops the browser from sending the form as well.
              // Otherwise 'next' moves the focus, and the default is stopped only if there was a
              // field to move to. On the last field Enter therefore keeps its normal effect.
              if (props.onFieldSubmitted) {
                event.preventDefault();
                props.onFieldSubmitted();
              } else if (props.action === 'next' && focusNext(event.currentTarget)) {
                event.preventDefault();
              }
            }}
          />
        )}
        {isPassword && <EyeButton hidden={hidden} onToggle={() => setHidden(!hidden)} />}
      </div>
      <FieldNote id={`${id}-note`} mistake={mistake} helper={props.helperText} showIcon={props.showHelperIcon} />
    </div>
  );
}

/** The keyboard's "next" key sends Enter, which would send the half-filled form. */
function focusNext(input: HTMLInputElement): boolean {
  // Outside a form the list is empty, so nothing gets the focus and the result is false. Buttons
  // aren't in the selector, so the eye of a password field is passed over.
  const fields = [...(input.form?.querySelectorAll<HTMLElement>('input, textarea, select') ?? [])];
  // Document order decides. From the first of three fields, with the second disabled, slice(1)
  // leaves two and the third is found.
  const next = fields.slice(fields.indexOf(input) + 1).find((field) => !field.matches(':disabled'));
  next?.focus();
  return next !== undefined;
}

function EyeButton({ hidden, onToggle }: { hidden: boolean; onToggle: () => void }) {
  const t = useText();
  // The icon shows the present state, not what a tap will do. Its key changes with that state, so
  // React mounts a new icon and the animation plays again.
  const Icon = hidden ? EyeOff : Eye;
  return (
    <button
      type="button"
      aria-pressed={!hidden}
      aria-label={t('show_password')}
      onClick={onToggle}
      className="relative text-muted after:absolute after:-inset-12"
    >
      <Icon key={String(hidden)} className="size-20 animate-[scale-in_300ms]" aria-hidden />
    </button>
  );
}

interface NoteProps {
  /** For the field that names the line as its description. */
  id?: string;
  mistake?: string;
  helper?: string;
  /**
   * Applies to the help text only; a mistake is shown without the icon.
   */
  showIcon?: boolean;
}

/** The line under a field: its mistake, else its help. */
export function FieldNote({ id, mistake, helper, showIcon }: NoteProps) {
  if (!mistake && !helper) return null;
  return (
    <p
      id={id}
      role={mistake ? 'alert' : undefined}
      className={`flex animate-[fade-in_200ms] items-start gap-6 text-12 ${mistake ? 'text-error' : 'text-muted'}`}
    >
      {!mistake && showIcon && <TriangleAlert className="mt-2 size-14 shrink-0 text-accent" aria-hidden />}
      <span className="line-clamp-2">{mistake ?? helper}</span>
    </p>
  );
}
