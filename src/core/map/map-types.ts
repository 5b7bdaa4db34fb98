import type { ReactNode } from 'react';
import type { GeoBounds, GeoPoint } from './geometry';

/** Zoom levels are those of 256-pixel tiles, as the web's maps count them. Bearing and tilt are in degrees. */
export interface MapCamera {
  target: GeoPoint;
  zoom: number;
  bearing: number;
  tilt: number;
}

export interface MapMarker {
  id: string;
  /** A marker that was moved by the controller stays there until this changes. */
  position: GeoPoint;
  /** The address of a picture, or anything else to draw. Without either it is a pin. */
  picture?: string;
  content?: ReactNode;
  /** The pin's place on the colour circle: 0 is red, 120 green, 210 blue. */
  hue?: number;
  /** In design units; 48 without it. */
  size?: number;
  /** The part of the picture that stands on the position, from the top left corner. Its foot without it. */
  anchor?: readonly [x: number, y: number];
  /** Degrees clockwise; on the screen, or on the ground when it is flat. */
  rotation?: number;
  flat?: boolean;
  /** What a tap shows above it. */
  info?: { title: string; text?: string };
  /** What a screen reader says; the info's title without it. */
  label?: string;
  onTap?: () => void;
}

export interface MapLine {
  id: string;
  points: readonly GeoPoint[];
  color: string;
  width: number;
  dashed?: boolean;
}

/** Keeps its size on the screen until it would cover less or more than so many metres. */
export interface ScreenRadius {
  pixels: number;
  atLeast: number;
  atMost: number;
}

export interface MapCircle {
  id: string;
  center: GeoPoint;
  /** In metres, or for heatmaps a size on the screen. */
  radius: number | ScreenRadius;
  /** With its opacity, such as "#ffbc0733". */
  fill: string;
  stroke?: string;
}

export interface MapArea {
  id: string;
  /** The outer ring; those that follow are holes in it. */
  rings: readonly (readonly GeoPoint[])[];
  fill: string;
}

export interface MapPadding {
  top?: number;
  bottom?: number;
}

/** Moves the map without drawing the page again. It stays the same one as long as the map lives. */
export interface MapController {
  readonly camera: MapCamera;
  move(camera: Partial<MapCamera>): void;
  animate(camera: Partial<MapCamera>, milliseconds?: number): void;
  /** Shows all points, from straight above, with so many pixels around them. */
  fit(points: readonly GeoPoint[], padding?: number): void;
  moveMarker(id: string, position: GeoPoint, rotation?: number): void;
}

export interface MapViewProps {
  /** Counts only when the map begins. */
  initial: Pick<MapCamera, 'target' | 'zoom'> & Partial<MapCamera>;
  /** Keep the same list as long as nothing in it changes: a new one is drawn anew. */
  markers?: readonly MapMarker[];
  lines?: readonly MapLine[];
  circles?: readonly MapCircle[];
  areas?: readonly MapArea[];
  traffic?: boolean;
  /** Where the camera's centre stays. */
  limits?: GeoBounds;
  zoomLimits?: readonly [least: number, most: number];
  /** What covers the map's edges, in pixels: the camera's target moves to the middle of the rest. */
  padding?: MapPadding;
  /** A picture without gestures. */
  still?: boolean;
  /** The map can't be seen although its page is on top, as in a tab that is not chosen. */
  hidden?: boolean;
  onReady?: (controller: MapController) => void;
  onTap?: (point: GeoPoint) => void;
  onMove?: (camera: MapCamera) => void;
  /** The captain began to move the map himself. */
  onGestureStart?: () => void;
  /** The map came to rest; by his hand or by the app's. */
  onRest?: (byGesture: boolean) => void;
}
