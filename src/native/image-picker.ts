import { PlatformError } from './channel';

const MAX = { width: 1920, height: 1080 };
const QUALITY = 0.85;

/** Opens the phone's own picker or camera. Nothing chosen gives an empty list. */
export async function choose({ camera = false, multiple = false } = {}): Promise<File[]> {
  // Opened too late after the tap, the picker stays closed and no event ever tells so.
  if (!navigator.userActivation.isActive) throw new PlatformError('no_activity', 'A picker opens only after a tap');
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  input.multiple = multiple;
  if (camera) input.capture = 'environment';
  return new Promise((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  });
}

/** The pictures made small enough to send. Those that this browser cannot read are left out, unless it can read none. */
export async function readable(files: readonly File[]): Promise<File[]> {
  const small: File[] = [];
  // One after the other: a photo of the camera takes 50 MB while it is open.
  for (const file of files) {
    const made = await shrink(file);
    if (made) small.push(made);
  }
  if (files.length > 0 && small.length === 0) throw new PlatformError('invalid_image', 'No picture could be read');
  return small;
}

async function shrink(file: File): Promise<File | undefined> {
  const whole = await createImageBitmap(file).catch(() => undefined);
  if (!whole) return undefined;
  const scale = Math.min(1, MAX.width / whole.width, MAX.height / whole.height);
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(whole.width * scale)),
    Math.max(1, Math.round(whole.height * scale)),
  );
  const pen = canvas.getContext('2d');
  if (!pen) throw new PlatformError('no_canvas', 'The phone has no memory left for a picture');
  pen.imageSmoothingQuality = 'high';
  // A JPEG has no transparency; without this it would turn black.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(whole, 0, 0, canvas.width, canvas.height);
  whole.close();
  const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
  return new File([blob], `${file.name.replace(/\.\w+$/, '')}.jpg`, { type: 'image/jpeg' });
}
