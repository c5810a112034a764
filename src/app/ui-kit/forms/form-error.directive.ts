/*
 * Follows the control that an element edits and writes the text of its first error into a line,
 * made when it is first needed and reused from then on. After each content check it compares the
 * control with the one it knows and moves its subscription over if another has come. The events of
 * that control then lead through the error table and the translation to the line, and the frame
 * holds the line's id only while there is a text.
 */
import {
  AfterContentChecked,
  ComponentRef,
  DestroyRef,
  Directive,
  Injector,
  ViewContainerRef,
  inject,
  input,
} from '@angular/core';
import { AbstractControl, NgControl } from '@angular/forms';
import { Subscription } from 'rxjs';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ErrorHolder } from './control-error-container.directive';
import { ControlErrorComponent } from './control-error.component';
import { FORM_ERRORS } from './form-errors';
import { FormFieldComponent } from './form-field.component';

/** On what edits a control: shows the control's first error once the user has changed it or tried to save. */
@Directive({ selector: '[formError]' })
export class FormErrorDirective implements AfterContentChecked {
  private readonly frame = inject(FormFieldComponent, { optional: true });
  private readonly injector = inject(Injector);
  private readonly ngControl = inject(NgControl, { optional: true, self: true });
  private readonly translate = inject(TranslateService);

  /** Where the line goes; without one, into the frame. */
  readonly formError = input<ErrorHolder | '' | null>();

  private control: AbstractControl | null = null;
  private changes?: Subscription;
  private line?: ComponentRef<ControlErrorComponent>;

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.changes?.unsubscribe();
      // It may lie outside of what is taken off the screen.
      this.line?.destroy();
    });
  }

  /** A redrawn field keeps its element and brings another control. */
  ngAfterContentChecked(): void {
    const control = this.ngControl?.control ?? this.frame?.control();
    if (!control || control === this.control) return;
    this.control = control;
    this.changes?.unsubscribe();
    this.changes = control.events.subscribe(() => this.update());
    // The old control's text must not stand over the new one, whose own next event brings its
    // line.
    this.show(null);
  }

  private update(): void {
    const { dirty, errors, pending } = this.control!;
    // While an asynchronous check runs, `errors` is null: going on would wipe the line before the
    // verdict is in.
    if (!dirty || pending) return;
    const [key] = Object.keys(errors ?? {});
    if (!key) {
      this.show(null);
    } else if (Object.hasOwn(FORM_ERRORS, key)) {
      const { key: text, args = [] } = FORM_ERRORS[key]!(this.frame!.config());
      this.show(this.translate.translate(text, ...args));
    } else {
      console.error(`QEL Error: L'erreur de type ${key} n'est pas gérée, il faut l'ajouter.`);
    }
  }

  private show(text: string | null): void {
    // A field without an error so far gets no line component at all.
    if (!text && !this.line) return;
    this.line ??= this.createLine();
    this.line.setInput('text', text);
    this.frame?.errorId.set(text && this.line.instance.id);
  }

  private createLine(): ComponentRef<ControlErrorComponent> {
    const line = this.injector.get(ViewContainerRef).createComponent(ControlErrorComponent);
    // A bare `formError` gives '', which falls through to the frame just as null does.
    const holder = this.formError() || this.frame;
    holder?.el.append(line.location.nativeElement as Node);
    return line;
  }
}
