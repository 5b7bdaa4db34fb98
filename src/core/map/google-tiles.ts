import type { RasterSourceSpecification, StyleSpecification } from 'maplibre-gl';
import { objectOf, textIn } from '../format/json';
import { decimalOf } from '../format/numbers';
import { settings } from '../platform/settings';
import type { GeoBounds } from './geometry';
import type { StyleRule } from './map-theme-helper';
import { STEADY } from './steady';

interface Look {
  mapType: 'roadmap';
  language: string;
  region: string;
  styles?: readonly StyleRule[];
  layerTypes?: readonly string[];
  overlay?: boolean;
}

interface Session {
  id: Promise<string>;
  /** Endless while it is being made. */
  until: number;
}

const HOST = 'https://tile.googleapis.com';

/** Sessions are renewed this long before they end, since a tile may still be on its way. */
const MARGIN = 60_000;
/** After a refusal many pictures would ask again at once. */
const PAUSE = 5000;

/**
 * The map as pictures. Each look needs a session, which the service ends after some days. It is made when the
 * first picture needs it, and again when it is about to end.
 */
export class GoogleTiles {
  private readonly looks: string[] = [];
  private readonly sessions = new Map<number, Session>();

  constructor(
    private readonly key: string,
    private readonly host = HOST,
  ) {}

  style(styles: readonly StyleRule[], { language, traffic }: { language: string; traffic: boolean }) {
    const ground: Look = { mapType: 'roadmap', language, region: 'JO', styles };
    const overlay: Look = { mapType: 'roadmap', language, region: 'JO', layerTypes: ['layerTraffic'], overlay: true };
    const looks = [ground, ...(traffic ? [overlay] : [])].map((look) => this.numberOf(look));
    const sources = looks.map((look): [string, RasterSourceSpecification] => {
      const tiles = [`${STEADY}://${this.host}/v1/2dtiles/{z}/{x}/{y}?look=${look}`];
      // They are twice as sharp as the 256 pixels that they cover.
      return [`pictures-${look}`, { type: 'raster', tiles, tileSize: 256, maxzoom: 22 }];
    });
    return {
      version: 8,
      sources: Object.fromEntries(sources),
      layers: sources.map(([source]) => ({ id: source, type: 'raster', source })),
    } satisfies StyleSpecification;
  }

  /** Turns the look in a picture's address into its session and the key. */
  sign(address: string): Promise<string> | undefined {
    if (!address.startsWith(`${this.host}/v1/2dtiles/`)) return undefined;
    const [picture, look] = address.split('?look=');
    return this.session(Number(look)).then((id) => `${picture}?session=${id}&key=${this.key}`);
  }

  /** Whose data a part of the map shows, as the service wants it to be told. */
  async copyright({ southWest, northEast }: GeoBounds, zoom: number): Promise<string | undefined> {
    const id = await this.session(0);
    const query = new URLSearchParams({
      session: id,
      key: this.key,
      zoom: String(Math.floor(zoom)),
      north: String(northEast.latitude),
      south: String(southWest.latitude),
      east: String(northEast.longitude),
      west: String(southWest.longitude),
    });
    const reply = await fetch(`${this.host}/tile/v1/viewport?${query}`);
    return textIn(objectOf(await reply.json())?.copyright);
  }

  private numberOf(look: Look): number {
    const text = JSON.stringify({ ...look, scale: 'scaleFactor2x', highDpi: true });
    const known = this.looks.indexOf(text);
    return known < 0 ? this.looks.push(text) - 1 : known;
  }

  private session(look: number): Promise<string> {
    const known = this.sessions.get(look);
    if (known && Date.now() < known.until) return known.id;
    const session: Session = { id: this.begin(look), until: Number.POSITIVE_INFINITY };
    this.sessions.set(look, session);
    session.id.catch(() => {
      session.until = Date.now() + PAUSE;
    });
    return session.id;
  }

  private async begin(look: number): Promise<string> {
    const reply = await fetch(`${this.host}/v1/createSession?key=${this.key}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: this.looks[look],
    });
    const body = objectOf(await reply.json());
    const [id, expiry] = [textIn(body?.session), decimalOf(body?.expiry)];
    if (!id || !expiry) throw new Error(`The map's pictures were refused: ${reply.status}`);
    const session = this.sessions.get(look);
    if (session) session.until = expiry * 1000 - MARGIN;
    return id;
  }
}

/** All maps share its sessions. Without a key there are only the sandbox's streets. */
export const googleTiles = settings.mapsKey ? new GoogleTiles(settings.mapsKey) : undefined;
