import { type Invoke, PlatformError } from '../../native/page';
import type { Logger } from './logger';

const CHANNEL = 'native_image_picker';
/** A second tap on the same button must not open the gallery again. */
const PAUSE = 500;

export type PickerErrorType = 'cancelled' | 'permissionDenied' | 'platformException' | 'unknown';

interface Problem {
  /** For the captain, shown as it is. A cancelled pick has none. */
  errorMessage?: string;
  errorType?: PickerErrorType;
}

export interface ImagePickerResult extends Problem {
  file?: File;
}

export interface MultiImagePickerResult extends Problem {
  files?: readonly File[];
}

const CANCELLED: Problem = { errorType: 'cancelled' };
const UNEXPECTED: Problem = { errorMessage: 'An unexpected error occurred', errorType: 'unknown' };
const UNREADABLE: Problem = {
  errorMessage: 'تعذر تحميل هذه الصورة، يرجى اختيار صورة أخرى أو استخدام الكاميرا.',
  errorType: 'platformException',
};

function cameraProblem({ code, message }: PlatformError): Problem {
  if (code === 'invalid_image') return UNREADABLE;
  if (code === 'no_activity') {
    return { errorMessage: 'Please try again - camera app not ready', errorType: 'platformException' };
  }
  if (code === 'camera_access_denied') {
    return { errorMessage: 'Camera permission is required', errorType: 'permissionDenied' };
  }
  return { errorMessage: `Camera error: ${message}`, errorType: 'platformException' };
}

/**
 * Photos from the camera or the gallery, small enough to send. Call it straight from a tap: the browser opens neither
 * of them later. It never fails; the result says what went wrong.
 */
export class ImagePickerService {
  private isGalleryOpen = false;

  constructor(
    private readonly invoke: Invoke,
    private readonly logger: Logger,
  ) {}

  async pickFromGallery(): Promise<ImagePickerResult> {
    const { files, ...problem } = await this.openGallery('pickFromGallery');
    return files ? { file: files[0] } : problem;
  }

  pickMultiFromGallery(): Promise<MultiImagePickerResult> {
    return this.openGallery('pickMultiFromGallery');
  }

  /** The browser itself asks for the camera; a question before it would use up the tap. */
  async pickFromCamera(): Promise<ImagePickerResult> {
    const { files, ...problem } = await this.pick('pickFromCamera', cameraProblem);
    return files ? { file: files[0] } : problem;
  }

  private async openGallery(method: string): Promise<MultiImagePickerResult> {
    if (this.isGalleryOpen) return CANCELLED;
    this.isGalleryOpen = true;
    const result = await this.pick(method, ({ code }) => (code === 'invalid_image' ? UNREADABLE : UNEXPECTED));
    setTimeout(() => {
      this.isGalleryOpen = false;
    }, PAUSE);
    return result;
  }

  private async pick(method: string, explain: (error: PlatformError) => Problem): Promise<MultiImagePickerResult> {
    try {
      const files = await this.invoke(CHANNEL, method);
      const pictures = Array.isArray(files) ? files.filter((file) => file instanceof File) : [];
      return pictures.length > 0 ? { files: pictures } : CANCELLED;
    } catch (error) {
      this.logger.error('❌ No picture from the picker: ', error);
      return error instanceof PlatformError ? explain(error) : UNEXPECTED;
    }
  }
}
