/** Whose account it is: his id, his e-mail address or phone number, or both. */
export interface AccountIdentity {
  id?: number;
  email?: string;
}

export interface VerificationRequestEntity extends AccountIdentity {
  verificationCode: string;
}

/** What the backend says to a request that it accepted. */
export interface AccountReplyEntity {
  message?: string;
}
