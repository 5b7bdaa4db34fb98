// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { locator } from '../core/di/locator';
import { routeTable } from './route-table';
import { setupLocator } from './setup-locator';

// All routes load into one locator, so registrations of different features meet there. They load
// one after another, hence the limit of two minutes.
test('every route loads its page and its registrations, and no name or class is there twice', async () => {
  setupLocator(locator);
  for (const route of routeTable) {
    await route.load();
    expect(route.view, route.name).toBeTypeOf('function');
  }
  // A set keeps equal names once, so a repeated name makes it smaller than the table.
  expect(new Set(routeTable.map(({ name }) => name)).size).toBe(routeTable.length);
}, 120_000);
