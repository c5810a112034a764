import {
  Directive,
  EmbeddedViewRef,
  EnvironmentInjector,
  OnChanges,
  OnDestroy,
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
import { carryOver } from './unsent-entries';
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
 * A new description makes a new control. What is on the screen stays and takes the new control over: the user keeps the
 * focus and the keyboard. A field that is described as before, and that the user left alone, costs nothing at all.
 */
@Directive({ selector: '[qelFormField]' })
export class FormFieldDirective implements OnChanges, OnDestroy {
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
  private place: readonly unknown[] = [];
  private config?: FieldConfig | null;

  get group(): FormGroup | FormArray {
    return this.qelFormFieldGroup() ?? (this.container!.control as FormGroup);
  }

  ngOnChanges(): void {
    const [group, name, config, rules] = [this.group, this.qelFormField(), this.qelFormFieldConfig(), this.rules()];
    const isOurs = !this.qelFormFieldSkipFormCreation() && group instanceof FormGroup;
    const place = [group, name, rules, isOurs];
    if (place.every((part, index) => part === this.place[index])) {
      // An equal map of rules in a new object is no change.
      if (config === this.config) return;
      if (config && this.isAsDescribed(config)) {
        if (isOurs) putLast(group, name, this.control());
        return;
      }
    }
    const before = { control: this.control(), value: this.config?.value };
    this.place = place;
    this.config = config;

    if (!config || (isOurs && !config.isVisible)) {
      this.clear();
      // Not contains(): it denies the controls that are locked.
      if (isOurs && name in group.controls) group.removeControl(name);
      return;
    }
    this.control.set(isOurs ? buildControl(config, rules, this.validation) : (group.get(name) as FormControl));
    if (isOurs) {
      if (config.value === before.value) carryOver(before.control, this.control());
      this.replace(group, name);
    }
    this.draw({ config, group, fieldName: name });
  }

  /** A field that nobody sees must not keep the form from being valid. */
  ngOnDestroy(): void {
    const [group, name] = [this.group, this.qelFormField()];
    if (this.qelFormFieldSkipFormCreation() || !(group instanceof FormGroup)) return;
    if (group.controls[name] === this.control()) group.removeControl(name);
  }

  /** Whether the control is still what this description would make of it. */
  private isAsDescribed(config: FieldConfig): boolean {
    const control = this.control();
    const isUntouched = !control.dirty && !control.touched && control.value === config.value;
    const isInGroup = this.group.get(this.qelFormField()) === control;
    return isUntouched && isInGroup && !!this.config && haveSameEntries(config, this.config);
  }

  /**
   * Silently: between a removal and an addition the form would be valid, and a waiting save would leave. The form looks
   * at all of its controls whenever one of them changes, so it gets to know them once the last one is drawn.
   */
  private replace(group: FormGroup, name: string): void {
    const control = this.control();
    putLast(group, name, control);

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

/** The controls are in the order of the last answer. */
function putLast(group: FormGroup, name: string, control: FormControl): void {
  delete group.controls[name];
  group.controls[name] = control;
}

/** Lists and records are the same only as the same object: a control may have drawn more from them than it tells. */
function haveSameEntries<T extends object>(a: T, b: T): boolean {
  const names = Object.keys(a) as (keyof T)[];
  return names.length === Object.keys(b).length && names.every((name) => name in b && a[name] === b[name]);
}
