import { useMemo, useSyncExternalStore } from "react";

/** State that lives beside the components, so that each of them is drawn anew only for what it shows. */
export interface Store<State> {
  getState(): State;
  subscribe(listener: () => void): () => void;
}

export interface WritableStore<State> extends Store<State> {
  set(change: Partial<State>): void;
  /** Somebody shows it, or follows it otherwise. */
  isWatched(): boolean;
}

export function createStore<State extends object>(initial: State): WritableStore<State> {
  const listeners = new Set<() => void>();
  let state = initial;
  return {
    getState: () => state,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    isWatched: () => listeners.size > 0,
    set(change) {
      state = { ...state, ...change };
      for (const listener of [...listeners]) listener();
    },
  };
}

/** `select` must give the same value again while nothing that it reads has changed. */
export const useSelected = <State, Part>(store: Store<State>, select: (state: State) => Part): Part =>
  useSyncExternalStore(store.subscribe, () => select(store.getState()));

/** For plain records that `select` makes anew each time: what counts is what stands in them. */
export function useSelectedData<State, Data>(store: Store<State>, select: (state: State) => Data): Data {
  const text = useSelected(store, (state) => JSON.stringify(select(state)));
  return useMemo(() => JSON.parse(text), [text]);
}
