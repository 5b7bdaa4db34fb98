/*
 * Turns loosely shaped JSON into a ProfileEntity and turns an entity back into a plain record. One
 * reader serves both the backend's reply and the record on the phone, so the names that
 * writeProfile produces must stay among those that readProfile looks up. The nested captain and
 * wallet are read by functions of their own, while the small helpers search several places for one
 * value and settle which place wins.
 */
import { firstOf, isObject, isYes, type Json, objectOf, Reader, textIn, textOf } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import type { ProfileEntity, WalletProfileEntity } from '../domain/profile-entity';
import { Attachments, pictureOf } from './attachments';
import { countIn, readCaptainProfile } from './captain-profile-model';

/** Reads the backend's profile and the record that the phone keeps of it. */
export function readProfile(source: Json): ProfileEntity {
  // The wallet stays a Reader because readWallet still needs its checked integer, while the
  // captain is needed as plain JSON.
  const profile = new Reader(source);
  const captain = profile.objectOrNone('captain')?.source;
  const wallet = profile.objectOrNone('wallet');
  // Takes alternative names in order of preference and gives undefined without a match, so that
  // each field can choose its own default.
  const text = (...keys: string[]) => textOf(firstOf(source, keys));
  const type = text('type') ?? '';
  // A captain without a record of his own is described by the profile itself.
  const record = captain ?? (type === 'captain' ? source : undefined);
  // Required fields fall back to an empty text or 0, optional ones stay undefined. An id of 0
  // therefore means that no person was found, which profileIn relies on to turn a reply down.
  return {
    id: profile.integerOrNone('id') ?? 0,
    name: text('name') ?? '',
    email: text('email') ?? '',
    phone: text('phone') ?? '',
    address: text('address') ?? '',
    personalPhoto: readPersonalPhoto(source),
    type,
    gender: text('gender') ?? '',
    walletBalance: readBalance(source, wallet?.source),
    emailVerifiedAt: text('email_verified_at'),
    verifiedAt: text('verified_at'),
    isActive: isYes(source.is_active) || source.status === 'active' || source.status === 'approved',
    createdAt:
      text('created_at', 'createdAt', 'registration_date', 'register_date') ??
      textOf(firstOf(captain ?? {}, ['created_at', 'createdAt']) ?? objectOf(source.user)?.created_at),
    updatedAt: text('updated_at'),
    isBoolean: isYes(source.is_boolean),
    username: readUsername(source),
    whatsapp: text('whatsapp'),
    click: text('click'),
    cityName: readCityName(source),
    cityId:
      integerOf(source.city_id) ??
      integerOf(source.governorate_id) ??
      integerOf(firstOf(captain ?? {}, ['city_id', 'governorate_id'])),
    captain: record && readCaptainProfile(record, source),
    wallet: wallet && readWallet(wallet),
    client: source.client,
    rating: text('rating', 'rate') ?? '0.0',
    trips: countIn(source, 'trips', 'number_of_trips', 'count_trips', 'total_trips'),
  };
}

function readWallet(wallet: Reader): WalletProfileEntity {
  // The default comes first because the rest parameter has to be last: text('JOD', 'currency')
  // gives "JOD" when the wallet names no currency.
  const text = (otherwise: string, ...keys: string[]) => textOf(firstOf(wallet.source, keys)) ?? otherwise;
  return {
    id: wallet.integerOrNone('id') ?? 0,
    amount: text('0.00', 'amount', 'balance', 'wallet_balance'),
    amountRegister: text('0.00', 'amount_register'),
    amountPoint: text('0.00', 'amount_point'),
    currency: text('JOD', 'currency'),
    walletCode: text('', 'wallet_code', 'code', 'user_code'),
  };
}

function readPersonalPhoto(source: Json): string {
  // Only the first match is used; without one, attached is undefined and the next fallback
  // applies.
  const [attached] = new Attachments(source.attachments).find('personal', 'profile', 'شخصية');
  const photo = pictureOf(source.personal_photo) ?? pictureOf(source.photo) ?? attached;
  // A personal_photo that pictureOf can't use is still kept as text when neither photo nor an
  // attachment gives a picture.
  return photo ?? textOf(source.personal_photo) ?? '';
}

/** One of the two places may have stayed at zero. */
function readBalance(source: Json, wallet: Json = {}): string {
  // The wallet's own amount comes first, so it wins when both places hold a real balance.
  const said = [firstOf(wallet, ['amount', 'balance']), firstOf(source, ['wallet_balance', 'balance'])].map(textOf);
  // With "0.00" in the wallet and "-5.25" in the profile the result is "-5.25". If neither stands
  // out, the wallet's value is given, then the profile's, then "0.00".
  return said.find((text) => text && text !== '0' && text !== '0.00') ?? said[0] ?? said[1] ?? '0.00';
}

/**
 * A username given outright, in the profile, its user or its captain, goes before one derived from
 * the email.
 */
function readUsername(source: Json): string | undefined {
  const name =
    firstOf(source, ['username', 'user_name', 'userName']) ??
    firstOf(objectOf(source.user) ?? {}, ['username', 'user_name']) ??
    objectOf(source.captain)?.username;
  const [beforeAt, ...domain] = (textOf(source.email) ?? '').split('@');
  return textOf(name) ?? (domain.length > 0 ? beforeAt : undefined);
}

/**
 * The order of the candidates decides: plain names in the profile, then the name inside its city,
 * then the one inside its governorate, and the captain's city last.
 */
function readCityName(source: Json): string | undefined {
  const { city, governorate } = source;
  const captain = objectOf(source.captain) ?? {};
  const ofCaptain = isObject(captain.city)
    ? firstOf(captain.city, ['name', 'name_ar'])
    : firstOf(captain, ['city_name', 'governorate', 'city']);
  // A governorate that is an object is passed over at first, so that it doesn't end the search
  // before its name can be read further down.
  return textOf(
    source.city_name ??
      (isObject(governorate) ? undefined : governorate) ??
      firstOf(source, ['governorate_name', 'state', 'province']) ??
      firstOf(objectOf(city) ?? {}, ['name', 'name_ar', 'name_en', 'title']) ??
      textIn(city) ??
      firstOf(objectOf(governorate) ?? {}, ['name', 'name_ar']) ??
      ofCaptain,
  );
}

/**
 * "walletBalance" becomes "wallet_balance"; a name without capitals stays as it is.
 */
const storedName = (name: string): string => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

/**
 * Renames one level only. Nested objects keep their inner names, which is why writeProfile
 * converts the captain and the wallet separately.
 */
const storedForm = (part: object): Json =>
  Object.fromEntries(Object.entries(part).map(([name, value]) => [storedName(name), value]));

/** The record as the phone keeps it, under the backend's own names. */
export const writeProfile = (profile: ProfileEntity): Json => ({
  ...storedForm(profile),
  captain: profile.captain && storedForm(profile.captain),
  wallet: profile.wallet && storedForm(profile.wallet),
});
