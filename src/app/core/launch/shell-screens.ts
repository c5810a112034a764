import { InjectionToken, type Type } from '@angular/core';

/** Screens that the core opens but does not know: the application hands them in, loaded when they are needed. */
export interface ShellScreens {
  codeSecu(): Promise<Type<unknown>>;
}

export const SHELL_SCREENS = new InjectionToken<ShellScreens>('screens opened by the core');
