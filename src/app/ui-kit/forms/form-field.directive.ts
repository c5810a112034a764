import {
  Directive,
  EmbeddedViewRef,
  EnvironmentInjector,
  OnChanges,
  TemplateRef,
  ViewContainerRef,
  afterNextRender,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { ControlContainer, FormArray, FormControl, FormGroup } from '@angular/forms';
import type { FieldConfig } from '@app/core/forms/field-config';
import { type FieldRules, buildControl } from './build-control';
import { FormValidationService } from './form-validation.service';

interface FieldContext {
  config: FieldConfig;
  group: FormGroup | FormArray;
  fieldName: string;
}

/** The new controls of forms that are being drawn. */
const replaced = new WeakMap<FormGroup, FormControl[]>();

const NO_RULES: FieldRules = {};

/**
 * Turns the back-end's description of a field into a control of the form and draws the field while it is visible.
 *
 * Each new description makes a new control. What is on the screen stays and takes the new control over: the user keeps
 * the focus and the keyboard, and sixty fields are redrawn in the time of a few.
 */
@Directive({ selector: '[qelFormField]' })
export class FormFieldDirective implements OnChanges {
  private readonly container = inject(ControlContainer, { optional: true });
  private readonly environment = inject(EnvironmentInjector);
  private readonly template = inject<TemplateRef<FieldContext>>(TemplateRef);
  private readonly validation = inject(FormValidationService);
  private readonly view = inject(ViewContainerRef);

  /** The control's name in its group. */
  readonly qelFormField = input.required<string>();
  readonly qelFormFieldConfig = input<FieldConfig | null>();
  /** Absent: the form around the field. */
  readonly qelFormFieldGroup = input<FormGroup | FormArray | null>();
  /** The control exists already; only draw the field. */
  readonly qelFormFieldSkipFormCreation = input(false);
  readonly qelFormFieldValidators = input<FieldRules | null>();

  readonly control = signal<FormControl>(new FormControl());

  private readonly rules = computed(() => this.qelFormFieldValidators() ?? NO_RULES, { equal: haveSameEntries });
  private drawn?: EmbeddedViewRef<FieldContext>;
  private source: readonly unknown[] = [];

  get group(): FormGroup | FormArray {
    return this.qelFormFieldGroup() ?? (this.container!.control as FormGroup);
  }

  ngOnChanges(): void {
    const [group, name, config, rules] = [this.group, this.qelFormField(), this.qelFormFieldConfig(), this.rules()];
    const source = [group, name, config, rules, this.qelFormFieldSkipFormCreation()];
    // An equal map of rules in a new object is no change.
    if (source.every((part, index) => part === this.source[index])) return;
    this.source = source;

    const isOurs = !this.qelFormFieldSkipFormCreation() && group instanceof FormGroup;
    if (!config || (isOurs && !config.isVisible)) {
      this.clear();
      // Not contains(): it denies the controls that are locked.
      if (isOurs && name in group.controls) group.removeControl(name);
      return;
    }
    this.control.set(isOurs ? buildControl(config, rules, this.validation) : (group.get(name) as FormControl));
    if (isOurs) this.replace(group, name);
    this.draw({ config, group, fieldName: name });
  }

  /**
   * Silently: between a removal and an addition the form would be valid, and a waiting save would leave. The form looks
   * at all of its controls whenever one of them changes, so it gets to know them once the last one is drawn.
   */
  private replace(group: FormGroup, name: string): void {
    const control = this.control();
    // The last control of the form in order, too.
    delete group.controls[name];
    group.controls[name] = control;

    const waiting = replaced.get(group);
    if (waiting) {
      waiting.push(control);
      return;
    }
    const controls = [control];
    replaced.set(group, controls);
    const join = () => {
      replaced.delete(group);
      for (const each of controls) {
        each.setParent(group);
        each.updateValueAndValidity({ onlySelf: true });
      }
      group.updateValueAndValidity();
    };
    afterNextRender({ write: join }, { injector: this.environment });
  }

  private draw(context: FieldContext): void {
    if (this.drawn) Object.assign(this.drawn.context, context);
    else this.drawn = this.view.createEmbeddedView(this.template, context);
  }

  private clear(): void {
    this.view.clear();
    this.drawn = undefined;
  }
}

function haveSameEntries(a: FieldRules, b: FieldRules): boolean {
  const names = Object.keys(a);
  return names.length === Object.keys(b).length && names.every((name) => name in b && a[name] === b[name]);
}
