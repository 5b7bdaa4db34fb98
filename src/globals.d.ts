/** The version of `package.json` and the number of the build. */
declare const __APP_VERSION__: string;
declare const __APP_BUILD__: string;

/** What the service worker keeps for a start without network; only the built one has it. */
declare const __OFFLINE_COPY__: { version: string; files: string[]; page: string } | undefined;
