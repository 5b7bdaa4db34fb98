/*
 * Takes a driver through registration, verification by a mailed code, and the replacement of a
 * forgotten password. The Registration class fills in the form step by step, and the tests add
 * faults such as a lost connection or a failed list. Results are read from the page as well as
 * from the sandbox, which keeps the uploads and the mails. Fields and buttons are found by the
 * text that app.text() gives for a key.
 */
import type { Locator, Page } from '@playwright/test';
import type { Mail } from '../sandbox/mail';
import { type App, expect, type SandboxControls, test } from './app';

const EMAIL = 'samer.odeh@example.com';

/** A picture as large, and as hard to compress, as a phone's camera makes it. */
async function cameraPicture(page: Page): Promise<Buffer> {
  // The picture is made in the page and returned as base64 text, because evaluate() passes back
  // serializable values and not a Blob.
  const data = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(3000, 4000);
    const pen = canvas.getContext('2d');
    // The remainders scatter the squares but give the same picture on each run: spot 1 has hue 47
    // and lies at x 1919, y 729.
    for (let spot = 0; pen && spot < 8000; spot++) {
      pen.fillStyle = `hsl(${(spot * 47) % 360} 60% 50%)`;
      pen.fillRect((spot * 7919) % 3000, (spot * 104_729) % 4000, 90, 90);
    }
    const reader = new FileReader();
    reader.readAsDataURL(await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 }));
    // Setting the handler after the read has started is in time, since the load event cannot fire
    // before this code yields.
    await new Promise((resolve) => {
      reader.onload = resolve;
    });
    return String(reader.result).split(',')[1] ?? '';
  });
  return Buffer.from(data, 'base64');
}

/** The registration form as the captain fills it in. */
class Registration {
  readonly entry: Locator;

  constructor(private readonly app: App) {
    this.entry = app.entry('/register');
  }

  async open(): Promise<void> {
    await this.app.start();
    await this.app.skipOnboarding();
    await this.app.button('signUp').click();
    await expect(this.entry).toBeVisible();
  }

  /** Presses a button of the step in view. */
  press = (key: string) =>
    this.entry
      .locator('form:not([inert])')
      .getByRole('button', { name: this.app.text(key), exact: true })
      .click();

  /**
   * The exact match keeps a label from also finding a longer one that contains it.
   */
  field = (key: string) => this.entry.getByLabel(this.app.text(key), { exact: true });

  /**
   * Fills in the order of the keys and replaces what a field held, so it can also correct earlier
   * mistakes.
   */
  async fill(texts: Record<string, string>): Promise<void> {
    for (const [key, text] of Object.entries(texts)) await this.field(key).fill(text);
  }

  async choose(choices: Record<string, string>): Promise<void> {
    for (const [key, label] of Object.entries(choices)) await this.field(key).selectOption(label);
  }

  async fillPersonal(): Promise<void> {
    await this.fill({
      full_name: 'سامر خليل أحمد عودة',
      email: EMAIL,
      phone_number: '0791112223',
      // As an Arabic keyboard writes it.
      whatsapp_number: '٧٩١١١٢٢٢٣',
      click: 'SAMER',
      password: 'secret1',
      confirm_password: 'secret1',
    });
    // Moves on to the vehicle step, which fillVehicle() expects to be in view.
    await this.press('continue');
  }

  async fillVehicle(): Promise<void> {
    const { app } = this;
    await this.fill({ vehicle_code: '10', plate_number: '20-48213', passengers_number: '4', address: 'عمّان، خلدا' });
    await this.entry
      .getByRole('button', { name: app.text('search') })
      .first()
      .click();
    // The space and the capitals are deliberate input: the search must still find Hyundai.
    await app.page.getByRole('searchbox').fill(' HYU');
    await app.page.getByRole('button', { name: 'Hyundai' }).click();
    // The model depends on the make, so it is chosen after Hyundai.
    await this.choose({ car_model: 'Sonata' });
    await this.choose({
      year: '2018',
      car_color: 'أسود',
      car_size: app.text('medium_size'),
      gender: app.text('male'),
    });
    // Chosen by position, counted from 0, so this is the third option whatever its name.
    await this.field('city').selectOption({ index: 2 });
    await this.press('continue');
  }

  /** All of these are said, and the first one is in view. */
  async expectMistakes(...keys: readonly [string, ...string[]]): Promise<void> {
    const mistake = (key: string) => this.entry.getByText(this.app.text(key));
    for (const key of keys) await expect(mistake(key)).toBeVisible();
    // The order of the keys matters here: the first must belong to the topmost wrong field.
    await expect(mistake(keys[0])).toBeInViewport();
  }

  async addPhoto(place: string, source: 'camera' | 'gallery', pictures: readonly Buffer[]): Promise<void> {
    const { app } = this;
    await this.entry.getByRole('button', { name: app.text(place) }).click();
    // The wait starts before the click that opens the chooser; started afterwards, it could miss
    // the event.
    const opened = app.page.waitForEvent('filechooser');
    await app.button(source).click();
    const files = pictures.map((buffer, index) => ({ name: `IMG_${index}.jpg`, mimeType: 'image/jpeg', buffer }));
    await (await opened).setFiles(files);
    // The next photo can be added once this page has closed.
    await expect(app.entry('photo')).toHaveCount(0);
  }
}

/** The first box; what is typed runs on through the others. */
const codeField = (app: App) => app.entry('/verification').getByRole('textbox').first();

/**
 * Text keys of the five single papers. The vehicle's photos are added separately, under new_photo.
 */
const DOCUMENTS = ['personal_photo', 'id_front', 'id_back', 'license', 'non_conviction'];

/**
 * Reads the newest mail once, without waiting, and throws if there is none.
 */
async function lastMail(sandbox: SandboxControls): Promise<Mail> {
  const mail = ((await sandbox.read('mails')) as Mail[]).at(-1);
  if (!mail) throw new Error('No mail was sent');
  return mail;
}

test('a driver registers with photos of every paper, verifies his account and signs in @both', async ({
  app,
  page,
  sandbox,
}) => {
  test.slow();
  const registration = new Registration(app);
  await registration.open();
  await registration.fillPersonal();
  await registration.fillVehicle();
  const picture = await cameraPicture(page);
  for (const place of DOCUMENTS) await registration.addPhoto(place, 'camera', [picture]);
  await registration.addPhoto('new_photo', 'gallery', [picture, picture]);

  // The network fails on the way: nothing is lost, and he sends it again.
  // The browser itself may try a second time on a new connection.
  await sandbox.intercept({ path: '/captain/register', drop: true });
  await registration.press('register');
  await expect(page.getByRole('alert')).toHaveText(app.text('No internet connection'));
  await sandbox.clear();
  // The second vehicle photo must still be there, so the failed attempt has not emptied the form.
  await expect(registration.entry.getByText(app.text('photo_number', { number: '2' }))).toBeVisible();

  const network = await page.context().newCDPSession(page);
  // One million bytes per second up, slow enough to catch the progress on its way; -1 means no
  // limit.
  const slow = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: 1_000_000 };
  await network.send('Network.emulateNetworkConditions', slow);
  await registration.press('register');
  const progress = registration.entry.getByRole('progressbar', { name: app.text('uploading_documents') });
  // Matches 1 to 99, so neither a bar stuck at 0 nor one that jumps to 100 is enough.
  await expect(progress).toHaveAttribute('aria-valuenow', /^[1-9]\d?$/);
  await expect(app.entry('/verification')).toBeVisible({ timeout: 30_000 });
  await network.send('Network.emulateNetworkConditions', { ...slow, uploadThroughput: -1 });

  expect(await sandbox.calls('/captain/register')).toHaveLength(1);
  const uploads = (await sandbox.read('uploads')) as { field: string; size: number }[];
  // Seven pictures were added, yet eight files are expected, in this order.
  expect(uploads.map(({ field }) => field)).toEqual([
    'personal_photo',
    'license_photo',
    'criminal_record',
    'id_photo',
    'id_back_photo',
    'photo',
    'vehicle_photos[]',
    'vehicle_photos[]',
  ]);
  // The app has to shrink the pictures before sending: from one of 4 MB, at most 1 MB may arrive.
  expect(Math.max(...uploads.map(({ size }) => size))).toBeLessThan(picture.length / 4);

  const { to, code } = await lastMail(sandbox);
  expect(to).toBe(EMAIL);
  await codeField(app).pressSequentially(code);
  await app.button('verify').click();
  await expect(app.entry('/verification')).toHaveCount(0);
  await app.signIn('0791112223', 'secret1');
  await expect(app.entry('/mainNavigation')).toBeVisible();
});

test('each wrong field says what it misses, and the first one comes into view @both', async ({ app, page }) => {
  const registration = new Registration(app);
  await registration.open();
  // The keyboard's "next" only moves on.
  await registration.field('full_name').press('Enter');
  await expect(registration.field('email')).toBeFocused();
  await expect(registration.entry.getByRole('alert')).toHaveCount(0);

  // One fault per field: two names instead of four, a number starting with 08, five characters of
  // password and a different repeat. The e-mail and WhatsApp fields stay empty and must be
  // reported as well.
  await registration.fill({
    full_name: 'سامر عودة',
    phone_number: '0812345678',
    password: '12345',
    confirm_password: '1',
  });
  await registration.press('continue');
  await registration.expectMistakes(
    'validation.name_four_parts',
    'validation.email_required',
    'validation.invalid_phone',
    'validation.whatsapp_required',
    'validation.password_min_length',
    'validation.passwords_do_not_match',
  );

  await registration.fillPersonal();
  // The phone's back button leads through the steps, not out of the form.
  await expect(registration.field('address')).toBeVisible();
  await page.goBack();
  await expect(registration.field('email')).toHaveValue(EMAIL);
  await registration.press('continue');
  // The first press returned to the vehicle step; this one submits that step while it is empty.
  await registration.press('continue');
  await registration.expectMistakes(
    'validation.vehicle_code_required',
    'plate_required',
    'please_select_city',
    'validation.address_required',
  );

  await registration.fillVehicle();
  await registration.press('register');
  // One notice for each of the five papers and one for the vehicle's photos, six in all.
  await expect(registration.entry.getByText(app.text('photo_missing'))).toHaveCount(DOCUMENTS.length + 1);
  await expect(page.getByRole('alert').last()).toHaveText(app.text('please_upload_attachments'));
});

test('a list that did not come is asked for again', async ({ app, sandbox }) => {
  const registration = new Registration(app);
  // Set before the form opens, so that the first request is caught whenever the form makes it. The
  // request after load_again gets the normal answer.
  await sandbox.intercept({ path: '/get_car', times: 1, status: 500, body: { message: 'Overloaded' } });
  await registration.open();
  await registration.fillPersonal();
  await registration.press('load_again');
  await registration.fillVehicle();
  await app.see('required_documents');
});

test('a code that is wrong opens nothing, and a new one can be sent', async ({ app, page, sandbox }) => {
  await app.start();
  await app.skipOnboarding();
  await app.signIn('0790000004');
  // Keeps the first code before another is requested, since lastMail() would then return the newer
  // one.
  const first = await lastMail(sandbox);
  const code = codeField(app);
  await app.button('try_again').click();
  await app.see('code_resent_success');
  // The resent code replaces the first, which must now be refused although it was once valid.
  await code.pressSequentially(first.code);
  await app.button('verify').click();
  await expect(page.getByRole('alert')).toHaveText('الرمز غير صحيح');
  await code.fill((await lastMail(sandbox)).code);
  await app.button('verify').click();
  await expect(app.entry('/verification')).toHaveCount(0);
  await app.signIn('0790000004');
  await expect(app.entry('/mainNavigation')).toBeVisible();
});

test('a forgotten password is replaced through the link in the e-mail', async ({ app, page, sandbox }) => {
  const email = 'captain881@example.com';
  await app.start();
  await app.skipOnboarding();
  await app.button('forgotPassword').click();
  await app.button('send_reset_link').click();
  await app.see('validation.email_required');
  await page.getByLabel(app.text('email'), { exact: true }).fill(email);
  await app.button('send_reset_link').click();
  await app.see('email_sent_success');
  await expect(app.entry('/forgotPassword')).toHaveCount(0);

  // In this mail the code field holds the whole link.
  const { code: link } = await lastMail(sandbox);
  // Posts the new password straight to the link, outside the page, and then signs in with it to
  // prove that it took effect.
  await page.context().request.post(link, { form: { password: 'new-secret' } });
  await app.signIn(email, 'new-secret');
  await expect(app.entry('/mainNavigation')).toBeVisible();
});
