import { useEffect, useState } from 'react';

/** A picture that is still only on the phone. */
export function FileImage({ file, alt, className = '' }: { file: File; alt: string; className?: string }) {
  const [url, setUrl] = useState<string>();
  useEffect(() => {
    const made = URL.createObjectURL(file);
    setUrl(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return url && <img src={url} alt={alt} className={className} />;
}
