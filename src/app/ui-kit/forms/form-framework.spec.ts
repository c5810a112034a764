/*
 * Plays a whole screen against the form directives: a page draws three fields from a signal of
 * descriptions, and the tests type, blur, click and send new answers as a user and a back-end
 * would. The page's two logs record what the fields report and what the save button emits. The
 * HTTP back-end and the toast are replaced; the rest is the real framework, so the tests depend on
 * rendering and wait for it after each answer.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type AbstractControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { FieldConfig } from '@app/core/forms/field-config';
import type { ModalResult } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { EntryDirective } from './entry.directive';
import { FormControlBase } from './form-control-base';
import { FormErrorDirective } from './form-error.directive';
import { FormFieldComponent } from './form-field.component';
import { FormFieldDirective } from './form-field.directive';
import { PickerControlComponent } from './picker-control.component';
import { SubmitDirective } from './submit.directive';
import { markUnsent } from './unsent-entries';

/**
 * `more` is spread last, so a test states only what differs from a visible, optional, editable
 * field.
 */
const field = (value: unknown, more: Partial<FieldConfig> = {}): FieldConfig => ({
  value,
  libelleField: 'Label',
  isVisible: true,
  isObligatoire: false,
  isModifiable: true,
  ...more,
});

@Component({
  selector: 'app-test-text',
  template: `<input qelEntry formError [id]="field.inputId" [formControl]="control()" (entered)="report($event)" />`,
  imports: [EntryDirective, FormErrorDirective, ReactiveFormsModule],
})
class TestTextComponent extends FormControlBase<string> {}

@Component({
  selector: 'app-test-picker',
  template: `
    <qel-picker-control
      [formControl]="control()"
      [openPicker]="onItemClick$"
      [openModal]="modal"
      [formatter]="format"
      (qelChange)="report($event)"
    />
  `,
  imports: [PickerControlComponent, ReactiveFormsModule],
})
class TestPickerComponent extends FormControlBase<string | null> {
  /**
   * Static because the template creates the component, out of the test's reach; `modal` reads it
   * at each opening, so every click can get another result.
   */
  static answer: () => Promise<ModalResult<string>>;
  protected readonly modal = () => TestPickerComponent.answer();
  /**
   * Upper case tells the drawn text from the value: 'be' in the control, 'BE' on the button.
   */
  protected readonly format = (item: string) => item.toUpperCase();
}

/** A screen as areas write them: fields from the last answer, one handler for what changes, a save button. */
@Component({
  template: `
    <form [formGroup]="form">
      @if (isShown()) {
        <qel-form-field *qelFormField="'town'; config: answer()['town']">
          <app-test-text (qelChange)="changes.push(['town', $event])" />
        </qel-form-field>
        <qel-form-field *qelFormField="'nif'; config: answer()['nif']; validators: { validateNif: true }">
          <app-test-text (qelChange)="changes.push(['nif', $event])" />
        </qel-form-field>
        <qel-form-field *qelFormField="'country'; config: answer()['country']">
          <app-test-picker (qelChange)="changes.push(['country', $event])" />
        </qel-form-field>
      }
      <button
        type="button"
        [group]="form"
        (qelSubmit)="results.push('saved')"
        (invalid)="results.push($event)"
        (disabled)="results.push('disabled')"
      >
        Save
      </button>
    </form>
  `,
  imports: [
    FormFieldComponent,
    FormFieldDirective,
    ReactiveFormsModule,
    SubmitDirective,
    TestPickerComponent,
    TestTextComponent,
  ],
})
class TestPage {
  /**
   * Starts empty: the field directives add and remove the controls.
   */
  readonly form = new FormGroup({});
  readonly isShown = signal(true);
  readonly answer = signal<Record<string, FieldConfig>>({});
  readonly changes: unknown[] = [];
  readonly results: unknown[] = [];
}

describe('form framework', () => {
  let page: TestPage;
  let root: HTMLElement;
  let http: HttpTestingController;

  // The `!` only quiets the type: for a field that is not drawn the result is null, which one test
  // relies on.
  const shown = (selector: string) => root.querySelector<HTMLInputElement>(selector)!;
  const input = (name: string) => shown(`[name=${name}] :is(input, button)`);
  const values = () => page.form.getRawValue() as Record<string, unknown>;
  const tick = (delay = 0) => new Promise((resolve) => setTimeout(resolve, delay));

  async function answer(fields: Record<string, FieldConfig>) {
    // Fields left out keep the very same description object, which the directive passes over by
    // identity.
    page.answer.update((before) => ({ ...before, ...fields }));
    await tick(20);
  }

  // Leaves the focus in the field, so the text is still half-typed: the control gets it only with
  // the blur.
  function type(name: string, text: string) {
    const element = input(name);
    element.focus();
    element.value = text;
    element.dispatchEvent(new Event('input'));
  }

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: ToastService, useValue: { error: vi.fn() } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    const fixture = TestBed.createComponent(TestPage);
    fixture.autoDetectChanges();
    page = fixture.componentInstance;
    root = fixture.nativeElement as HTMLElement;
    // Elements outside the document cannot take the focus, which several tests need.
    document.body.append(root);
    // Until this first answer the descriptions are undefined and no field is drawn.
    await answer({ town: field('Lille'), nif: field(''), country: field('fr') });
  });

  afterEach(() => root.remove());

  it('keeps the focus and the half-typed text when an answer redraws the form', async () => {
    type('town', 'Lyo');
    const element = input('town');
    // The town comes as a new object with equal entries, and its control still holds 'Lille', so
    // that control stays and the typed text with it.
    await answer({ town: field('Lille'), country: field('be') });
    expect(document.activeElement).toBe(element);
    expect(element.value).toBe('Lyo');
    expect(values()).toMatchObject({ town: 'Lille', country: 'be' });

    element.blur();
    await tick();
    expect(values()['town']).toBe('Lyo');
    expect(page.changes).toEqual([['town', 'Lyo']]);
  });

  it('renews what the user changed and leaves alone what is described as before', async () => {
    const { town, nif } = page.form.controls as Record<string, AbstractControl>;
    type('town', 'Lyon');
    input('town').blur();
    // The town is described as before, but its control is dirty, so it is built anew from 'Lille'.
    // The tax number was left alone and keeps its control.
    await answer({ town: field('Lille'), nif: field(''), country: field('be') });
    expect(input('town').value).toBe('Lille');
    expect(page.form.get('town')).not.toBe(town);
    expect(page.form.get('nif')).toBe(nif);
    // Order counts here, hence the entries. Town is put last, then nif, then country; if the kept
    // nif were not moved too, the order would end as nif, town, country.
    expect(Object.entries(values())).toEqual([
      ['town', 'Lille'],
      ['nif', ''],
      ['country', 'be'],
    ]);
  });

  it('shows what the back-end made of a value, over what is being typed', async () => {
    type('town', 'Lyo');
    // Another value than the 'Lille' described before makes a new control, even though the one on
    // the form was never changed.
    await answer({ town: field('Paris') });
    expect(input('town').value).toBe('Paris');
  });

  it('keeps what it refused until the back-end has another value, and no control that nobody sees', async () => {
    type('town', '12 O');
    input('town').blur();
    // Without this mark the redraw would bring back 'Lille', as in the test of renewed fields.
    markUnsent(page.form.get('town')!);
    // The description differs but its value does not, so the new control takes over '12 O';
    // 'Paris' below is a new value and ends that.
    await answer({ town: field('Lille', { isObligatoire: true }) });
    expect([input('town').value, values()['town']]).toEqual(['12 O', '12 O']);
    await answer({ town: field('Paris') });
    expect(values()['town']).toBe('Paris');

    // Destroys the directives themselves, each of which takes its control out of the group.
    page.isShown.set(false);
    await tick(20);
    expect(page.form.controls).toEqual({});
  });

  it('says nothing of a field that disappears with the focus in it', async () => {
    type('town', 'Lyon');
    // Here the directive lives on: it clears its view and removes the control, and the lost focus
    // must not be reported as an entry.
    await answer({ town: field('Lille', { isVisible: false }) });
    expect(input('town')).toBeNull();
    expect('town' in page.form.controls).toBe(false);
    expect(page.changes).toEqual([]);
  });

  it('changes nothing unless the picker is left by a choice', async () => {
    const open = async (result: ModalResult<string> | Error) => {
      TestPickerComponent.answer = () => (result instanceof Error ? Promise.reject(result) : Promise.resolve(result));
      input('country').click();
      await tick(20);
    };
    vi.spyOn(console, 'error').mockReturnValue();
    await open({ role: 'backdrop' });
    // Data of null with another role than 'select' is no choice; the same null would otherwise
    // empty the field.
    await open({ role: 'cancel', data: null });
    await open(new Error('no list'));
    expect(values()['country']).toBe('fr');
    expect(page.changes).toEqual([]);

    await open({ role: 'select', data: 'be' });
    expect(input('country').textContent.trim()).toBe('BE');
    // A choice without data is the choice of nothing: the value becomes null and is reported.
    await open({ role: 'select' });
    expect(values()['country']).toBeNull();
    expect(page.changes).toEqual([
      ['country', 'be'],
      ['country', null],
    ]);
  });

  it('lets a save wait for the check of the tax number, through a redraw, and takes its verdict', async () => {
    // The child selector passes over the button inside the picker.
    const save = () => shown('form > button').click();
    type('nif', 'es1');
    input('nif').blur();
    // The click comes while the check is still open, so the save has to wait.
    save();
    await tick(20);
    const check = http.expectOne((call) => call.url.endsWith('nif/validator'));
    expect(check.request.body).toEqual({ value: 'ES1' });

    // The redraw replaces the nif control in the middle of the check; the waiting save must
    // neither leave nor give up.
    await answer({ town: field('Lille'), nif: field('es1') });
    expect(page.results).toEqual([]);
    // Flushing a cancelled request throws, so this also shows that the redraw did not call the
    // check back.
    check.flush({ success: false });
    await tick(20);
    // One single result, the names of the invalid fields: nothing was saved.
    expect(page.results).toEqual([['nif']]);
    // Fails if the new control had asked for the same number a second time.
    http.verify();
  });
});
