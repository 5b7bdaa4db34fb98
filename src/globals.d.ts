/** The version of `package.json` and the number of the build. */
declare const __APP_VERSION__: string;
declare const __APP_BUILD__: string;
