/** What the backend says about the app itself: contacts, links and the company's accounts. Absent texts are empty. */
export interface SettingsEntity {
  id: number;
  appName: string;
  supportEmail: string;
  supportPhone: string;
  whatsapp: string;
  address: string;
  facebook: string;
  twitter: string;
  instagram: string;
  youtube: string;
  linkedin: string;
  snapchat: string;
  tiktok: string;
  telegram: string;
  clickCompany: string;
  cliqAlias: string;
  cliqPhone: string;
  iban: string;
  bankName: string;
  bankAccountNo: string;
  accountHolder: string;
}
