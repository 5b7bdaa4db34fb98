import 'fake-indexeddb/auto';

// The browser reports an error that nobody awaits; here it fails the run.
globalThis.reportError ??= (error) => {
  queueMicrotask(() => {
    throw error;
  });
};
