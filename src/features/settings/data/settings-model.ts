import { firstOf, isObject, type Json, Reader, textOf } from '../../../core/format/json';
import type { SettingsEntity } from '../domain/settings-entity';

const NOTHING = ['null', '--', '---'];

/** A setting's text. It may come as a number, as a sign for "nothing", or as one text per language. */
export function extractString(value: unknown): string {
  if (isObject(value)) {
    const own = [value.ar, value.en].map((text) => textOf(text)?.trim()).find((text) => text);
    return own ?? textOf(Object.values(value)[0]) ?? '';
  }
  const text = textOf(value)?.trim() ?? '';
  return typeof value === 'string' && NOTHING.includes(text) ? '' : text;
}

/** Settings given as a list of entries, as one object. A later entry replaces an earlier one. */
function flattenEntries(entries: readonly unknown[]): Json {
  const settings: Json = {};
  for (const entry of entries.filter(isObject)) {
    const key = textOf(firstOf(entry, ['key', 'name', 'slug']));
    if (key) settings[key] = firstOf(entry, ['value', 'content', 'val']);
  }
  return settings;
}

function flatten(input: unknown): Json {
  if (Array.isArray(input)) return flattenEntries(input);
  if (!isObject(input)) return {};
  if (Array.isArray(input.data)) return flattenEntries(input.data);
  return isObject(input.data) ? input.data : input;
}

export function readSettings(input: unknown): SettingsEntity {
  const source = flatten(input);
  /** The first of the keys that says something. */
  const text = (...keys: string[]) => keys.map((key) => extractString(source[key])).find((value) => value) ?? '';

  const supportPhone = text('phone', 'support_phone');
  const clickCompany = text('click_company', 'cliq_company');
  const accountHolder = text('account_holder', 'bank_account_holder');
  return {
    id: new Reader(source).integerOrNone('id') ?? 0,
    appName: text('name') || 'Varno VIP',
    supportEmail: text('email', 'support_email'),
    supportPhone,
    whatsapp: text('whatsapp', 'whatsapp_phone', 'whats_app', 'support_whatsapp') || supportPhone,
    address: text('address', 'office_address', 'location'),
    facebook: text('facebook'),
    twitter: text('twitter', 'x'),
    instagram: text('instagram'),
    youtube: text('youtube'),
    linkedin: text('linkedin'),
    snapchat: text('snapchat'),
    tiktok: text('tiktok'),
    telegram: text('telegram'),
    clickCompany,
    cliqAlias: clickCompany || text('cliq_alias', 'cliq', 'click', 'alias', 'cliq_name') || 'Cliq_company',
    cliqPhone: text('cliq_phone') || supportPhone,
    iban: text('iban', 'bank_iban', 'iban_number', 'account_iban', 'cliq_iban'),
    bankName: text('bank_name', 'bank'),
    bankAccountNo: text('bank_account_no', 'account_number', 'account_no'),
    // The account's holder is the brand, never the company behind it.
    accountHolder: accountHolder && !accountHolder.includes('شركة') ? accountHolder : 'Varno VIP',
  };
}
