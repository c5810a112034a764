import type { Type } from '@angular/core';
import type { SIGNAL } from '@angular/core/primitives/signals';

declare const types: unique symbol;

/** Names a modal or popover that many places open, and says what it takes and how it answers. */
export interface ModalKey<Inputs extends object = object, Answer = unknown> {
  readonly name: string;
  readonly [types]?: [Inputs, Answer];
}

/**
 * Export the key under its own name from a `.modals.ts` beside the records of its subject; `screens.ts` says where its
 * component is.
 */
export const modalKey = <Inputs extends object = object, Answer = void>(name: string): ModalKey<Inputs, Answer> => ({
  name,
});

/** A component's input that takes such a value: so much of the framework's own type says it. */
interface InputOf<Value> {
  readonly [SIGNAL]: { readonly transformFn: ((value: Value) => unknown) | undefined };
}

/** What a component can be given; which inputs it requires, its type does not say. */
export type InputsOf<Component> = {
  readonly [
    Name in keyof Component as Component[Name] extends InputOf<never> ? Name : never
  ]?: Component[Name] extends InputOf<infer Value> ? Value : never;
};

/** Loads a component that has the inputs of its key. */
export type Screen<Inputs extends object = object> = () => Promise<
  Type<{ readonly [Name in keyof Inputs]-?: InputOf<Required<Inputs>[Name]> }>
>;

/** A screen for each key among the exports of some files. */
export type ScreensOf<Exports> = {
  readonly [Name in keyof Exports as Exports[Name] extends ModalKey ? Name : never]: Exports[Name] extends ModalKey<
    infer Inputs
  >
    ? Screen<Inputs>
    : never;
};
