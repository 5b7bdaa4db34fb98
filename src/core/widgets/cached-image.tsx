import { CircleAlert } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { ImageUrlHelper } from '../format/image-url';
import { CustomLoadingIndicator } from './loading-indicator';

interface Props {
  /** As the backend names it: a path or a whole address. */
  source?: string;
  /** What the picture shows; an empty text where the words beside it say so. */
  alt: string;
  /** Width and height in design units. */
  size?: number;
  width?: number;
  height?: number;
  /** Whether all of the picture is seen, or all of the box is filled. */
  fit?: 'contain' | 'cover';
  className?: string;
  /** Stands in for a picture that is missing or cannot be loaded. */
  fallback?: ReactNode;
}

const units = (length: number | undefined) => length && `calc(${length} * var(--unit))`;

/** A picture from the network, which the browser keeps. */
export function CachedImage({ source, size, width = size, height = size, className = '', ...picture }: Props) {
  const url = ImageUrlHelper.getNetworkImage(source);
  return (
    <span
      style={{ width: units(width), height: units(height) }}
      className={`relative grid shrink-0 place-items-center overflow-hidden ${className}`}
    >
      <Picture key={url} url={url} {...picture} />
    </span>
  );
}

type PictureProps = Pick<Props, 'alt' | 'fit' | 'fallback'> & { url?: string };

function Picture({ url, alt, fit = 'contain', fallback }: PictureProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(url ? 'loading' : 'failed');
  if (state === 'failed') return fallback ?? <CircleAlert className="size-24 max-w-full text-error" aria-label={alt} />;
  return (
    <>
      {state === 'loading' && <CustomLoadingIndicator size={20} strokeWidth={2} className="absolute text-hint" />}
      <img
        src={url}
        alt={alt}
        decoding="async"
        referrerPolicy="no-referrer"
        onLoad={() => setState('loaded')}
        onError={() => setState('failed')}
        className={`size-full transition-opacity duration-200 ${fit === 'cover' ? 'object-cover' : 'object-contain'} ${
          state === 'loading' ? 'opacity-0' : ''
        }`}
      />
    </>
  );
}
