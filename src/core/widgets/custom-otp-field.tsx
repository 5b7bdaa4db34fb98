import { OTPField } from '@base-ui/react/otp-field';
import { useId, useRef } from 'react';
import { digitsOf } from '../format/digits';
import { useText } from '../i18n/use-text';

interface Props {
  /** How many digits the code has. */
  length: number;
  value: string;
  onChanged: (code: string) => void;
  /** Called when the last box has been filled. */
  onCompleted?: (code: string) => void;
  disabled?: boolean;
}

/** One box for each digit of a code. The phone may fill in a code that it has just received. */
export function CustomOtpField({ length, value, onChanged, onCompleted, disabled }: Props) {
  const t = useText();
  const id = useId();
  const row = useRef<HTMLDivElement>(null);
  return (
    <OTPField.Root
      ref={row}
      id={id}
      dir="ltr"
      length={length}
      value={value}
      disabled={disabled}
      inputMode="numeric"
      validationType="none"
      normalizeValue={digitsOf}
      onValueChange={(code) => {
        window.navigator.vibrate?.(10);
        onChanged(code);
      }}
      onValueComplete={(code) => {
        // The last digit closes the keyboard, which covers the button.
        row.current?.querySelector<HTMLElement>(':focus')?.blur();
        onCompleted?.(code);
      }}
      className="flex h-64 w-full items-center justify-center gap-8"
    >
      <label htmlFor={id} className="sr-only">
        {t('code')}
      </label>
      {Array.from({ length }, (_, index) => (
        <OTPField.Input
          // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
          key={index}
          aria-label={index > 0 ? t('code_digit', { place: index + 1, length }) : undefined}
          className="h-60 w-full max-w-52 min-w-0 rounded-14 border-1 border-hint/70 bg-field text-center text-22 font-bold caret-accent transition-all duration-150 outline-none data-filled:border-accent/50 data-filled:bg-accent/6 focus:h-64 focus:border-2 focus:border-accent focus:bg-accent/8 disabled:opacity-50"
        />
      ))}
    </OTPField.Root>
  );
}
