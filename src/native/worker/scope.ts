/// <reference lib="webworker" />

// The page's types know `self` as a window; this is the one place that says what it is here.
export const worker = self as unknown as ServiceWorkerGlobalScope;
