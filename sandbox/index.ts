import type { Server } from 'node:http';
import type { Connect, Plugin } from 'vite';
import { answerAuth, SEEDED_CAPTAIN } from './auth.ts';
import { answerBookings } from './bookings.ts';
import { answerControls } from './controls.ts';
import { answerHome } from './home.ts';
import { answerLocation } from './location.ts';
import { answerMaps } from './maps.ts';
import { answerNotifications } from './notifications.ts';
import { answerProfile } from './profile.ts';
import { answerRealtime, serveRealtime } from './realtime.ts';
import { Sandbox } from './sandbox.ts';
import { answerSettings } from './settings.ts';
import { answerWallet } from './wallet.ts';

const FEATURES = [
  answerControls,
  answerAuth,
  answerBookings,
  answerHome,
  answerLocation,
  answerMaps,
  answerNotifications,
  answerProfile,
  answerRealtime,
  answerSettings,
  answerWallet,
];

/** Local stand-ins for every service that the app talks to, on the address that the app itself comes from. */
export function sandbox(): Plugin {
  const mount = (middlewares: Connect.Server, server: Server | null) => {
    const services = new Sandbox();
    for (const feature of FEATURES) feature(services);
    middlewares.use((request, response, next) => void services.handle(request, response, next));
    if (server) serveRealtime(server, services);
  };
  return {
    name: 'sandbox',
    configureServer(server) {
      mount(server.middlewares, server.httpServer as Server | null);
      const print = server.printUrls;
      server.printUrls = () => {
        print();
        const { phone, password } = SEEDED_CAPTAIN;
        server.config.logger.info(`\n  Sign in with ${phone} and the password ${password}\n`);
      };
    },
    configurePreviewServer(server) {
      mount(server.middlewares, server.httpServer as Server);
    },
  };
}
