import { InjectionToken, type Type } from '@angular/core';

type Screen = () => Promise<Type<unknown>>;

/**
 * Modal screens that many places open and that live above the core: the application hands them in, and each is loaded
 * when it is first opened.
 */
export interface Screens {
  codeSecu: Screen;
  /** The searchable list behind every choice by name. */
  searchPicker: Screen;
}

export const SCREENS = new InjectionToken<Screens>('modal screens');
