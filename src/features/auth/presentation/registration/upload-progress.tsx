import { useText } from '../../../../core/i18n/use-text';

/** How much of the registration has gone out, from 0 to 1. After the last byte the backend takes its time. */
export function UploadProgress({ sent }: { sent: number }) {
  const t = useText();
  const percent = Math.round(sent * 100);
  const label = t(percent < 100 ? 'uploading_documents' : 'checking_registration');
  return (
    <div className="rounded-14 bg-field p-14">
      <p className="flex justify-between gap-12 text-13 font-semibold">
        {label}
        <bdi dir="ltr">{percent}%</bdi>
      </p>
      <div
        role="progressbar"
        aria-label={label}
        aria-valuenow={percent}
        className="mt-8 h-6 overflow-hidden rounded-full bg-outline"
      >
        <div
          className="h-full rounded-full bg-accent transition-[width] duration-200"
          style={{ width: `${percent}%` }}
        />
      </div>
    </div>
  );
}
