/** The small bar at the top of a sheet. */
export const SheetHandle = () => <div aria-hidden className="mx-auto h-4 w-40 shrink-0 rounded-full bg-outline" />;
