/*
 * Reads the sign-in reply into entities, from the outside in: readSignInResponse checks the
 * envelope, readUser the person, and readWallet and readCaptain the nested objects when they are
 * present. The user's own texts are read leniently and fall back to empty ones, while the wallet
 * and the captain have required fields whose absence fails the whole sign-in.
 */
import { firstOf, isYes, type Json, Reader, textOf } from '../../../core/format/json';
import type { CaptainEntity, SignInResponseEntity, UserDataEntity, WalletEntity } from '../domain/user-entity';

/**
 * Takes the place of a missing wallet, so screens need no check for one. All such users share this
 * one object, so it must not be changed in place.
 */
const NO_WALLET: WalletEntity = {
  id: 0,
  user_id: 0,
  amount: '0.00',
  debit_balance: '0.00',
  currency: '',
  wallet_code: '',
  type: '',
  created_at: '',
  updated_at: '',
};

/**
 * Both amounts go through textOf instead of the strict text reader. One that it cannot read
 * becomes the text 'null', not '0.00', so code that calculates with an amount must expect it.
 */
function readWallet(wallet: Reader): WalletEntity {
  return {
    id: wallet.integer('id'),
    user_id: wallet.integer('user_id'),
    amount: textOf(wallet.source.amount) ?? 'null',
    debit_balance: textOf(wallet.source.debit_balance) ?? 'null',
    currency: wallet.text('currency'),
    wallet_code: wallet.text('wallet_code'),
    type: wallet.text('type'),
    created_at: wallet.text('created_at'),
    updated_at: wallet.text('updated_at'),
  };
}

/**
 * Without a captain_user_id the user_id is used: { user_id: 12 } gives 12 for both. The vehicle's
 * details are optional, as a captain may lack them, but id, user_id and the two timestamps are
 * not.
 */
function readCaptain(captain: Reader): CaptainEntity {
  return {
    id: captain.integer('id'),
    user_id: captain.integer('user_id'),
    captain_user_id: captain.integerOrNone('captain_user_id') ?? captain.integerOrNone('user_id') ?? 0,
    width: captain.textOrNone('width'),
    height: captain.textOrNone('height'),
    motor_number: captain.textOrNone('motor_number'),
    license_photo: captain.textOrNone('license_photo'),
    criminal_record: captain.textOrNone('criminal_record'),
    latitude: captain.textOrNone('latitude'),
    longitude: captain.textOrNone('longitude'),
    id_photo: captain.textOrNone('id_photo'),
    photo: captain.textOrNone('photo'),
    created_at: captain.text('created_at'),
    updated_at: captain.text('updated_at'),
    car_id: captain.integerOrNone('car_id'),
    model_car_id: captain.integerOrNone('model_car_id'),
    manufacture_year_id: captain.integerOrNone('manufacture_year_id'),
    color_car_model_id: captain.integerOrNone('color_car_model_id'),
    id_back_photo: captain.textOrNone('id_back_photo'),
    vehicle_coding: captain.textOrNone('vehicle_coding'),
    plate_number: captain.textOrNone('plate_number'),
    car_size: captain.textOrNone('car_size'),
    number_passengers: captain.integerOrNone('number_passengers'),
  };
}

/** The one-time code in the reply is read by nobody and kept nowhere. */
export function readUser(user: Reader): UserDataEntity {
  const source: Json = user.source;
  const text = (key: string) => user.textOrNone(key) ?? '';
  // Read once and used twice below: for the wallet itself and for wallet_balance.
  const wallet = user.objectOrNone('wallet');
  const captain = user.objectOrNone('captain');
  // For wallet_balance the wallet's amount wins over the user's own keys: an amount of '5.00'
  // beside a balance of '3.00' gives '5.00', and with neither it is '0.00'. One sign is enough for
  // is_active, either the flag or a status of 'active' or 'approved'. A missing access_token does
  // not fail here; it becomes an empty text.
  return {
    id: user.integerOrNone('id') ?? 0,
    name: text('name'),
    email: text('email'),
    phone: text('phone'),
    address: text('address'),
    email_verified_at: user.textOrNone('email_verified_at'),
    verified_at: user.textOrNone('verified_at'),
    type: text('type'),
    gender: text('gender'),
    is_active: isYes(source.is_active) || source.status === 'active' || source.status === 'approved',
    personal_photo: text('personal_photo'),
    created_at: text('created_at'),
    updated_at: text('updated_at'),
    is_boolean: isYes(source.is_boolean),
    wallet_balance: textOf(wallet?.source.amount ?? firstOf(source, ['wallet_balance', 'balance'])) ?? '0.00',
    username: textOf(firstOf(source, ['username', 'user_name', 'userName'])),
    fcm_token: user.textOrNone('fcm_token'),
    access_token: text('access_token'),
    license_photo: user.textOrNone('license_photo'),
    criminal_record: user.textOrNone('criminal_record'),
    id_photo: user.textOrNone('id_photo'),
    photo: user.textOrNone('photo'),
    id_back_photo: user.textOrNone('id_back_photo'),
    wallet: wallet ? readWallet(wallet) : NO_WALLET,
    client: source.client,
    captain: captain && readCaptain(captain),
    merchant: source.merchant,
    attachments: user.listOrNone('attachments') ?? [],
  };
}

export function readSignInResponse(reply: unknown): SignInResponseEntity {
  const reader = Reader.of(reply, 'reply');
  // The fields are read in this order, so a broken status is reported before anything in data. A
  // reply whose data is no object throws, even if status and message are fine.
  return {
    status: reader.boolean('status'),
    message: reader.text('message'),
    data: readUser(Reader.of(reader.source.data, 'data')),
  };
}
