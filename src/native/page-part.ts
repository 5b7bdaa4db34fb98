/*
 * Answers the device calls that need a document: the screen lock, the floating window and the
 * picture picker. `invoke` looks here first and sends a method that is not listed to the worker.
 * Going online and running a trip need both sides, so those handlers set the lock and then pass
 * the call on.
 */
import type { Json } from '../core/format/json';
import { BubbleWindow } from './bubble-window';
import type { Handlers } from './channel';
import { choose, readable } from './image-picker';
import { screenLock } from './screen-lock';
import { askWorker } from './worker-link';

/**
 * Shared by the four bubble handlers, because the window that one opens is the one the others
 * write to.
 */
const bubble = new BubbleWindow();

const toWorker = (channel: string, method: string) => (args: Json) => askWorker(channel, method, args, 5000);

/** What only a page can do. Every other method is the worker's. */
export const pagePart: Handlers = {
  incoming_order_channel: {
    setDriverOnline: (args) => {
      // Anything but a real `true` releases this reason. 'online' and 'trip' are held apart, so a
      // trip that ends leaves the screen on for a captain who is still online.
      screenLock.set('online', args.isOnline === true);
      return toWorker('incoming_order_channel', 'setDriverOnline')(args);
    },
  },
  trip_service_channel: {
    startTripService: (args) => {
      screenLock.set('trip', true);
      return toWorker('trip_service_channel', 'startTripService')(args);
    },
    stopTripService: (args) => {
      screenLock.set('trip', false);
      return toWorker('trip_service_channel', 'stopTripService')(args);
    },
  },
  floating_bubble_channel: {
    canDrawOverlays: () => bubble.isOpen,
    requestOverlayPermission: () => bubble.open(),
    showBubble: (args) => bubble.show(String(args.statusText ?? '')),
    hideBubble: () => bubble.rest(),
  },
  native_image_picker: {
    pickFromGallery: async () => readable(await choose()),
    pickMultiFromGallery: async () => readable(await choose({ multiple: true })),
    pickFromCamera: async () => readable(await choose({ camera: true })),
  },
};
