/*
 * Runs the sandbox inside Vite as a plugin, on both the development and the preview server. Both
 * go through mount, which creates one Sandbox, lets the features register on it, puts it among the
 * middlewares and starts the clock for the rides. The development server also drives a simulated
 * car and sends its position to the browser, where an injected script belongs to the same
 * simulated phone.
 */
import type { Server } from 'node:http';
import type { Connect, Plugin } from 'vite';
import { answerAuth, SEEDED_CAPTAIN } from './auth.ts';
import { answerBookings } from './bookings.ts';
import { answerControls } from './controls.ts';
import { answerHome } from './home.ts';
import { answerLocation } from './location.ts';
import { answerLookups } from './lookups.ts';
import { answerMail } from './mail.ts';
import { answerMaps } from './maps.ts';
import { answerNotifications } from './notifications.ts';
import { Car } from './phone/car.ts';
import { errandOf } from './phone/errands.ts';
import { answerProfile } from './profile.ts';
import { answerRealtime, serveRealtime } from './realtime.ts';
import { answerRegistration } from './registration.ts';
import { answerRideControls } from './rides/controls.ts';
import { passTime } from './rides/offers.ts';
import { answerRides } from './rides.ts';
import { Sandbox } from './sandbox.ts';
import { answerSettings } from './settings.ts';
import { answerUploads } from './uploads.ts';
import { answerWallet } from './wallet.ts';

/** By its place on the disk: addresses under "/sandbox/" are the sandbox's own. */
const PHONE = `/@fs${new URL('phone/simulated-phone.ts', import.meta.url).pathname}`;

/**
 * Each function is called once with the new Sandbox. A feature that isn't listed here answers
 * nothing.
 */
const FEATURES = [
  answerControls,
  answerAuth,
  answerBookings,
  answerHome,
  answerLocation,
  answerLookups,
  answerMail,
  answerMaps,
  answerNotifications,
  answerProfile,
  answerRealtime,
  answerRideControls,
  answerRides,
  answerRegistration,
  answerSettings,
  answerUploads,
  answerWallet,
];

function everySecond(server: Server | null, run: () => void): void {
  // Without unref the timer alone would keep the process alive. Clearing it on close keeps a
  // restarted server from running beside the old one's timers.
  const timer = setInterval(run, 1000).unref();
  server?.on('close', () => clearInterval(timer));
}

/** Local stand-ins for every service that the app talks to, on the address that the app itself comes from. */
export function sandbox(): Plugin {
  // The server is null when Vite runs as middleware in another server; requests are still answered
  // then, but serveRealtime is not started.
  const mount = (middlewares: Connect.Server, server: Server | null) => {
    const services = new Sandbox();
    for (const feature of FEATURES) feature(services);
    // The handler is asynchronous and nothing waits for its promise here, which void makes
    // explicit.
    middlewares.use((request, response, next) => void services.handle(request, response, next));
    if (server) serveRealtime(server, services);
    everySecond(server, () => passTime(services.world()));
    return services;
  };
  return {
    name: 'sandbox',
    configureServer(server) {
      const http = server.httpServer as Server | null;
      const services = mount(server.middlewares, http);
      const car = new Car();
      // Each call of drive moves the car by one fix, so this interval sets its pace. The errand is
      // read anew each time, so a changed one takes effect within a second.
      everySecond(http, () => server.ws.send('sandbox:position', car.drive(errandOf(services.world()))));
      // The original is kept and called first, so the sign-in line appears beneath the addresses.
      const print = server.printUrls;
      server.printUrls = () => {
        print();
        const { phone, password } = SEEDED_CAPTAIN;
        server.config.logger.info(`\n  Sign in with ${phone} and the password ${password}\n`);
      };
    },
    // Only the development server has pages of its own to add the simulated phone to.
    transformIndexHtml: (_html, { server }) =>
      server ? [{ tag: 'script', attrs: { type: 'module', src: PHONE }, injectTo: 'head-prepend' }] : [],
    // No car is driven here and no positions are sent.
    configurePreviewServer(server) {
      mount(server.middlewares, server.httpServer as Server);
    },
  };
}
