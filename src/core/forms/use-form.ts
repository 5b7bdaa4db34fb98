import { createContext, type RefObject, useContext, useEffect, useEffectEvent, useId, useState } from 'react';

interface Field {
  box: () => HTMLElement | null;
  validate: () => string | undefined;
  showMistake: () => void;
}

/** The fields of one form. They are checked together when it is sent. */
export class FormFields {
  private readonly fields = new Map<string, Field>();

  add(id: string, field: Field): () => void {
    this.fields.set(id, field);
    return () => {
      this.fields.delete(id);
    };
  }

  /** Shows each field's message and brings the first wrong one into view. */
  validate(): boolean {
    const wrong: HTMLElement[] = [];
    let valid = true;
    for (const field of this.fields.values()) {
      if (field.validate() === undefined) continue;
      valid = false;
      field.showMistake();
      const box = field.box();
      if (box) wrong.push(box);
    }
    const first = wrong.reduce<HTMLElement | undefined>(
      (top, box) => (top && top.compareDocumentPosition(box) & Node.DOCUMENT_POSITION_FOLLOWING ? top : box),
      undefined,
    );
    first?.scrollIntoView({ block: 'center', behavior: 'smooth' });
    const control = first?.querySelector('[aria-invalid]') ?? first?.querySelector('input, textarea, button');
    if (control instanceof HTMLElement) control.focus({ preventScroll: true });
    return valid;
  }
}

export const FormContext = createContext<FormFields | null>(null);

export const useForm = (): FormFields => useState(() => new FormFields())[0];

/** Makes a field part of the form around it. Gives its message: none before the form was sent, or once it is right. */
export function useFormField<T>(
  value: T,
  box: RefObject<HTMLElement | null>,
  validator: ((value: T) => string | undefined) | undefined,
): string | undefined {
  const id = useId();
  const form = useContext(FormContext);
  const [checked, setChecked] = useState(false);
  const validate = useEffectEvent(() => validator?.(value));
  useEffect(
    () => form?.add(id, { box: () => box.current, validate: () => validate(), showMistake: () => setChecked(true) }),
    [form, id, box],
  );
  return checked ? validator?.(value) : undefined;
}
