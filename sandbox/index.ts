import type { Server } from 'node:http';
import type { Connect, Plugin } from 'vite';
import { answerAuth, SEEDED_CAPTAIN } from './auth.ts';
import { answerControls } from './controls.ts';
import { answerLocation } from './location.ts';
import { answerMaps } from './maps.ts';
import { answerRealtime, serveRealtime } from './realtime.ts';
import { Sandbox } from './sandbox.ts';
import { answerSettings } from './settings.ts';

/** Local stand-ins for every service that the app talks to, on the address that the app itself comes from. */
export function sandbox(): Plugin {
  const mount = (middlewares: Connect.Server, server: Server | null) => {
    const services = new Sandbox();
    for (const feature of [answerControls, answerAuth, answerLocation, answerMaps, answerRealtime, answerSettings]) {
      feature(services);
    }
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
