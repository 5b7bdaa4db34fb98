/*
 * Runs readHeatmapPoints over the reply shapes it accepts, and over unreadable ones, which must
 * give fewer points or none rather than an error.
 */
import { expect, test } from 'vitest';
import { readHeatmapPoints } from './heatmap-points';

/**
 * The one point that each readable reply must yield, whatever its keys or number format.
 */
const near = [{ latitude: 31.9, longitude: 35.9 }];

// In the bare list, [0, 0] counts as no place and [95, 10] has a latitude beyond 90, so only the
// first pair is left.
test.each([
  ['an inner list of clients', { data: { clients: [{ lat: '31.9', lng: 35.9 }] } }, near],
  ['an inner list of another name', { data: { total: 1, people: [{ latitude: 31.9, lon: 35.9 }] } }, near],
  ['an inner object without any list', { data: { total: 1 } }, []],
  ['a bare list, of which some lie nowhere', [[31.9, 35.9], [0, 0], [95, 10], 'Amman'], near],
  ['coordinates, longitude first', { points: [{ geometry: { coordinates: [35.9, 31.9] } }] }, near],
  ['the place inside the element', { customers: [{ location: { latitude: 31.9, longitude: 35.9 } }] }, near],
  ['a place that is a text, and then a good one', { data: [{ location: 'Amman' }, { lat: 31.9, lng: 35.9 }] }, near],
  ['a latitude that is no number', { data: [{ lat: 'north', lng: 35.9 }] }, []],
  ['no list at all', { status: true }, []],
])('%s', (_name, reply, points) => expect(readHeatmapPoints(reply)).toEqual(points));
