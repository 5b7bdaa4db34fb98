/*
 * Keeps one list of suggestions for each end of a form, while both ends share a single state. A
 * state doesn't say which end it is about; `isPickUp` only chooses the list. Both public methods
 * empty that list before they emit, so whoever reads the getters on hearing the new state finds
 * nothing left for that end, and the other end untouched.
 */
import { Cubit } from '../cubit/cubit';
import type { GeoPoint } from './geometry';

export interface PlaceSuggestionResponseModel {
  address: string;
  point: GeoPoint;
}

export type SearchLocationState =
  | { kind: 'SearchLocationInitial' }
  | { kind: 'SearchLocationLoading' }
  | { kind: 'SearchLocationLoaded'; suggestions: readonly PlaceSuggestionResponseModel[] }
  | { kind: 'SearchLocationError' };

type Suggestions = readonly PlaceSuggestionResponseModel[];

/** The suggestions under the search fields of a form with two ends. No service fills them yet. */
export class SearchLocationCubit extends Cubit<SearchLocationState> {
  private destination: Suggestions = [];
  private pickUp: Suggestions = [];

  constructor() {
    super({ kind: 'SearchLocationInitial' });
  }

  /** Nothing, not an empty list, when there are none. */
  get listOfLocations(): Suggestions | undefined {
    return this.destination.length > 0 ? this.destination : undefined;
  }

  get listOfLocationsPickUp(): Suggestions | undefined {
    return this.pickUp.length > 0 ? this.pickUp : undefined;
  }

  clearSearchResults(isPickUp: boolean): void {
    this.empty(isPickUp);
    this.emit({ kind: 'SearchLocationInitial' });
  }

  emitSearchLocationSuccess(isPickUp: boolean): void {
    // The argument is worked out before the call, so the list is already replaced when the state
    // goes out.
    this.emit({ kind: 'SearchLocationLoaded', suggestions: this.empty(isPickUp) });
  }

  private empty(isPickUp: boolean): Suggestions {
    if (isPickUp) this.pickUp = [];
    else this.destination = [];
    return [];
  }
}
