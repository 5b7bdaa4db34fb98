import type { ReactNode } from 'react';

/** Draws a place; `args` is what it was opened with. */
export type View<A> = (props: { args: A }) => ReactNode;

/** `bare` draws itself, without the navigator's box: for overlays that bring their own. */
export type Shape = 'page' | 'dialog' | 'sheet' | 'bare';

declare const types: unique symbol;

/** A place one can go to. A is what it is given, R what it answers; both exist for the compiler only. */
export interface Route<A, R> {
  readonly name: string;
  readonly shape: Shape;
  /** There once the code is loaded. */
  readonly view?: View<A>;
  load(): Promise<void>;
  readonly [types]?: (args: A) => R;
}

export type AnyRoute = Route<never, unknown>;

export function route<A = void, R = void>(
  name: string,
  load: () => Promise<View<A>>,
  shape: Shape = 'page',
): Route<A, R> {
  const made: { name: string; shape: Shape; view?: View<A>; load(): Promise<void> } = {
    name,
    shape,
    load: async () => {
      made.view ??= await load();
    },
  };
  return made;
}
