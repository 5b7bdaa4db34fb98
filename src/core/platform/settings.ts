/*
 * The settings of the build. `.env.example` lists them, each with a line.
 * Without any, the app talks to the address that it came from, where the sandbox answers in development.
 */
const env: Record<string, string | undefined> = import.meta.env;

const setting = (name: string, otherwise = ''): string => env[`VITE_${name}`]?.trim() || otherwise;

export const settings = {
  /** Ends in "/api". */
  apiBaseUrl: setting('API_BASE_URL', '/api'),
  siteRoot: setting('API_BASE_URL', '/api').replace(/\/api\/?$/, ''),

  realtimeKey: setting('REALTIME_KEY', 'sandbox'),
  realtimeCluster: setting('REALTIME_CLUSTER', 'ap2'),
  /** Empty with a real key: the cluster's own host. */
  realtimeHost: setting('REALTIME_HOST', setting('REALTIME_KEY') ? '' : location.hostname),
  realtimePort: setting('REALTIME_PORT', setting('REALTIME_KEY') ? '' : location.port),

  pushApiKey: setting('PUSH_API_KEY'),
  pushAppId: setting('PUSH_APP_ID'),
  pushSenderId: setting('PUSH_SENDER_ID'),
  pushProjectId: setting('PUSH_PROJECT_ID'),
  pushStorageBucket: setting('PUSH_STORAGE_BUCKET'),
  pushVapidKey: setting('PUSH_VAPID_KEY'),

  mapsKey: setting('MAPS_KEY'),
  /** Directions and geocoding; ends in "/maps/api". */
  mapsBaseUrl: setting('MAPS_BASE_URL', '/maps/api'),
  crashReportingAddress: setting('CRASH_REPORTING_ADDRESS'),

  supportWhatsAppFallback: setting('SUPPORT_WHATSAPP', '962790000000'),
  salesWhatsApp: setting('SALES_WHATSAPP', '962790000000'),
  whatsAppWebAddress: setting('WHATSAPP_WEB_ADDRESS', 'https://wa.me/'),
  appDownloadUrl: setting('APP_DOWNLOAD_URL', `${location.origin}/`),
  appStoreListing: setting('APP_STORE_LISTING', `${location.origin}/`),
} as const;
