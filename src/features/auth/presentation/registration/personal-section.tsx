/*
 * Collects the captain's name, contact details and password in the registration's first step. The
 * texts live with the parent: a field shows its value from texts and reports a change through
 * onText as an object with just the key that changed. Validators return the mistake's text or
 * undefined, and the surrounding form can thus judge the fields together. Both phone numbers share
 * one field component, so they are typed and shown alike.
 */
import { AppFormValidator } from '../../../../core/forms/app-form-validator';
import { translate } from '../../../../core/i18n/translate';
import { useText } from '../../../../core/i18n/use-text';
import { CustomTextFormField } from '../../../../core/widgets/custom-text-form-field';
import { JordanPhonePrefix } from '../../../../core/widgets/jordan-phone-prefix';
import { jordanPhone } from './registration-texts';
import { type SectionProps, typedPhone } from './text-fields';

/** The first step: who the captain is. */
export function PersonalSection({ texts, onText }: SectionProps) {
  // The confirmation is compared with the password of the current render, so a later change of the
  // password is taken into account too. Phone texts go through jordanPhone before they are
  // checked, as the field shows the prefix separately and the validators are given the converted
  // number.
  const t = useText();
  return (
    <>
      <CustomTextFormField
        title={t('full_name')}
        hintText={t('enter_captain_full_name_4_parts')}
        value={texts.name}
        onChanged={(name) => onText({ name })}
        validator={AppFormValidator.validateCaptainName}
        autoComplete="name"
        action="next"
      />
      <CustomTextFormField
        title={t('email')}
        hintText={t('enter_your_email')}
        value={texts.email}
        onChanged={(email) => onText({ email })}
        validator={AppFormValidator.validateEmail}
        keyboard="email"
        autoComplete="email"
        action="next"
        forceLtr
      />
      <PhoneField
        title={t('phone_number')}
        value={texts.phone}
        onChanged={(phone) => onText({ phone })}
        validator={(text) => AppFormValidator.validatePhone(jordanPhone(text))}
      />
      <PhoneField
        title={t('whatsapp_number')}
        value={texts.whatsapp}
        onChanged={(whatsapp) => onText({ whatsapp })}
        validator={(text) => AppFormValidator.validateWhatsapp(jordanPhone(text))}
      />
      <CustomTextFormField
        title={t('click')}
        hintText={t('enter_click')}
        value={texts.click}
        onChanged={(click) => onText({ click })}
        validator={(text) => AppFormValidator.validateRequired(text, translate('click'))}
        helperText={t('click_helper')}
        action="next"
      />
      <div className="grid grid-cols-2 items-start gap-12">
        <CustomTextFormField
          title={t('password')}
          hintText={t('enter_password')}
          value={texts.password}
          onChanged={(password) => onText({ password })}
          validator={AppFormValidator.validatePassword}
          autoComplete="new-password"
          isPassword
        />
        <CustomTextFormField
          title={t('confirm_password')}
          hintText={t('re_enter_password')}
          value={texts.confirmPassword}
          onChanged={(confirmPassword) => onText({ confirmPassword })}
          validator={(text) => AppFormValidator.validateConfirmPassword(text, texts.password)}
          autoComplete="new-password"
          isPassword
        />
      </div>
    </>
  );
}

/**
 * The part that differs between the phone and the WhatsApp field; keyboard, hint and prefix are
 * fixed below.
 */
interface PhoneProps {
  title: string;
  value: string;
  /**
   * Receives the text after typedPhone has worked on it, not the raw input.
   */
  onChanged: (text: string) => void;
  /**
   * Gets the field's text as it stands, so the caller has to convert it with jordanPhone first.
   */
  validator: (text: string) => string | undefined;
}

/**
 * Keeps the clean-up of typed numbers in one place for both fields.
 */
function PhoneField(props: PhoneProps) {
  const t = useText();
  // The order of the attributes counts: the spread comes first, so the onChanged after it replaces
  // the caller's and wraps it in typedPhone. With the spread last, the caller's handler would win
  // and typed text would reach the parent unprocessed.
  return (
    <CustomTextFormField
      {...props}
      onChanged={(text) => props.onChanged(typedPhone(text))}
      hintText="79xxxxxxx"
      keyboard="tel"
      autoComplete="tel"
      action="next"
      prefixIcon={<JordanPhonePrefix />}
      helperText={t('phone_must_start_with_962')}
      showHelperIcon
    />
  );
}
