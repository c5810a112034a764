/*
 * Drives the form controls on one test page through their inputs, buttons and events, then checks
 * what they report and what the form holds. TestPage feeds the fields and gathers their outputs in
 * a single list, changes, in the order they come; its signals let a test send a new config, as an
 * answer would. The setup attaches the page to the document, and the modal stub answers with the
 * same edited guest whenever it is opened. Tests act through leave or a click, then wait for
 * settled before they look.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup } from '@angular/forms';
import dayjs from 'dayjs';
import 'dayjs/locale/fr';
import { of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import type { Invite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import type { FieldConfig } from '@app/core/forms/field-config';
import { ModalService } from '@app/core/overlays/modal.service';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { FormControlsModule } from './form-controls.module';

const field = <T>(value: T, more: Partial<FieldConfig<T>> = {}): FieldConfig<T> => ({
  value,
  libelleField: 'Label',
  isVisible: true,
  isObligatoire: false,
  isModifiable: true,
  ...more,
});

const receipts = (...ids: number[]) => field(ids.map((id) => ({ id, mimeType: 'application/pdf' })));

@Component({
  template: `
    <form [formGroup]="form">
      <qel-form-field *qelFormField="'number'; config: number()">
        <qel-form-number (qelChange)="changes.push($event)" />
      </qel-form-field>
      <qel-form-field *qelFormField="'text'; config: text">
        <qel-form-text [maxLength]="text.maxLength" />
      </qel-form-field>
      <qel-form-field *qelFormField="'uniteCours'; config: rate" template="empty">
        <qel-form-unitecours (qelChange)="changes.push($event)" />
      </qel-form-field>
      <qel-form-date-imputation fieldName="week" [config]="week" [group]="form" (qelChange)="changes.push($event)" />
      <qel-form-field *qelFormField="'invitations'; config: guests" template="empty">
        <qel-form-invites
          [isModifiable]="true"
          (qelChangeInvite)="changes.push($event)"
          (qelChangeNbInvites)="changes.push($event)"
        />
      </qel-form-field>
      <qel-form-field *qelFormField="'justificatif'; config: receipts()" template="empty">
        <qel-form-justif (qelRemoveJustif)="changes.push($event.value)" />
      </qel-form-field>
    </form>
  `,
  imports: [FormControlsModule],
})
class TestPage {
  readonly form = new FormGroup({});
  readonly changes: unknown[] = [];
  /**
   * The limit of 500 holds until a test sets a config without maxValue.
   */
  readonly number = signal(field<unknown>(3, { maxValue: 500 }));
  readonly text = field('', { maxLength: 0 });
  readonly rate = field({ unite: 1, cours: 2, uniteDevise: null, coursDevise: null });
  /**
   * Kind 3 shows the week control. This Sunday closes ISO week 53 of 2020, so the year shown
   * differs from the year of the date.
   */
  readonly week = { ...field<string | null>('2021-01-03T00:00:00Z'), typeFormat: 3 };
  readonly receipts = signal(receipts(1, 2));
  readonly guests = field({ invites: [{ id: 9, nom: 'Petit', prenom: 'Léa', typeInvite: 4, numConvention: 'A' }] });
}

describe('controls', () => {
  let page: TestPage;
  let root: HTMLElement;
  // Waits for a timer rather than a promise, so that pending promises and the scheduled rendering
  // get their turn first.
  const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
  // Plays one visit to an input. Without a text the content stays as it is, but the input event is
  // sent all the same; an empty string does empty the box.
  const leave = (input: HTMLInputElement, text?: string) => {
    input.focus();
    if (text !== undefined) input.value = text;
    input.dispatchEvent(new Event('input'));
    input.blur();
    return settled();
  };
  const inputs = (selector: string) => [...root.querySelectorAll<HTMLInputElement>(`${selector} input`)];

  beforeEach(async () => {
    // The locale of dayjs is global, which is why afterEach sets it back for other tests.
    dayjs.locale('fr');
    // Has no numConvention on purpose of the last test: the number found there can then come only
    // from the box.
    const edited: Partial<Invite> = { id: 9, nom: 'Petit-Roux', typeInvite: 4 };
    TestBed.configureTestingModule({
      providers: [
        { provide: ContextService, useValue: { state$: of({}) } },
        { provide: FilterDataService, useValue: {} },
        { provide: ContactCardService, useValue: {} },
        { provide: JustifsService, useValue: {} },
        { provide: InvitesService, useValue: {} },
        { provide: ModalService, useValue: { open: () => Promise.resolve({ role: 'select', data: edited }) } },
      ],
    });
    const fixture = TestBed.createComponent(TestPage);
    fixture.autoDetectChanges();
    page = fixture.componentInstance;
    root = fixture.nativeElement as HTMLElement;
    // An element takes focus only inside the document, and without focus blur() in leave would
    // fire no event.
    document.body.append(root);
    await settled();
  });

  afterEach(() => {
    root.remove();
    dayjs.locale('en');
  });

  // With the limit at 500, "500,5" and "1.250,5" report nothing. "12.5" is reported as "12,5", and
  // again on a visit that changes nothing. Once the limit is gone, "1 250,50" comes out as
  // "1250,50", without its space.
  it('hands over a number at each exit, with a comma, and only one that is allowed', async () => {
    const [input] = inputs('qel-form-number');
    await leave(input!, '500,5');
    await leave(input!, '12.5');
    await leave(input!);
    await leave(input!, '1.250,5');
    page.number.set(field<unknown>(3));
    await settled();
    await leave(input!, '1 250,50');
    expect(page.changes).toEqual(['12,5', '12,5', '1250,50']);
  });

  it('keeps what is no number in sight, with an error and unsent, until it is mended', async () => {
    page.number.set(field<unknown>(3));
    await settled();
    // Three boxes share the rule: the number, the rate (second input of its control) and the count
    // of guests (first input of its own).
    const boxes = [...inputs('qel-form-number'), inputs('qel-unitecours-control')[1]!, inputs('qel-form-invites')[0]!];
    for (const input of boxes) {
      await leave(input, '12.5.1');
      const frame = input.closest('qel-form-field')!;
      expect(frame.textContent).toContain('invalidFieldFormat');
      // Where the DOM does not mirror ariaInvalid as a property, the attribute is read instead.
      expect([input.value, input.ariaInvalid ?? input.getAttribute('aria-invalid')]).toEqual(['12.5.1', 'true']);
      expect(page.form.valid).toBe(false);
      expect(page.changes).toEqual([]);
      // A new config brings the value 3 while the wrong text still stands; the text must survive
      // it, and the form must stay invalid.
      page.number.set(field<unknown>(3));
      await settled();
      expect([input.value, page.form.valid]).toEqual(['12.5.1', false]);
      await leave(input, '4');
      expect(frame.textContent).not.toContain('invalidFieldFormat');
      expect(page.form.valid).toBe(true);
      // splice(0) also empties the list, so the next box starts with no changes and the check for
      // an empty list holds again.
      expect(page.changes.splice(0)).toHaveLength(1);
    }
  });

  it('lets a text grow whose longest length is 0', async () => {
    const [input] = inputs('qel-form-text');
    // The DOM gives -1 when no maxlength is set, so the 0 from the config was not passed on as a
    // limit.
    expect(input!.maxLength).toBe(-1);
    await leave(input!, 'Paris');
    expect([page.form.get('text')!.value, page.form.valid]).toEqual(['Paris', true]);
  });

  it('writes an exchange rate as the change that it is', async () => {
    const [unite, cours] = inputs('qel-unitecours-control');
    await leave(cours!, '1,25');
    // The change names the edited part by fieldType and carries the other along: the unit is still
    // 1 from the config, and the typed comma has become a point.
    expect(page.form.get('uniteCours')!.value).toEqual({ fieldType: 25, value: { unite: 1, cleanCours: '1.25' } });
    await leave(unite!, '10');
    // The rate is 1.25 from the edit before, no longer the 2 of the config, so successive edits
    // build on each other.
    expect(page.form.get('uniteCours')!.value).toEqual({ fieldType: 24, value: { unite: '10', cours: 1.25 } });
    expect(page.changes).toEqual([
      { fieldType: 25, value: '1.25' },
      { fieldType: 24, value: '10' },
    ]);
  });

  it('removes the receipt that is in view, whatever answers come meanwhile', async () => {
    const slides = root.querySelector('qel-carousel > .track')!;
    // The position is set by hand, so that a scrollLeft of 100 lands on the second slide without
    // relying on real layout.
    Object.defineProperty(root.querySelectorAll('[qelSlide]')[1], 'offsetLeft', { value: 100 });
    slides.scrollLeft = 100;
    slides.dispatchEvent(new Event('scroll'));
    const remove = async () => {
      root.querySelector<HTMLElement>('qel-form-justif [aria-label=supprimer]')!.click();
      await settled();
    };
    // The same ids arrive in new objects; the view must stay on receipt 2, which the click then
    // removes.
    page.receipts.set(receipts(1, 2));
    await settled();
    await remove();
    // Receipt 2 is gone and 3 stands in its place. The view goes back to the start, so the next
    // click removes 1 and not the newcomer.
    page.receipts.set(receipts(1, 3));
    await settled();
    expect(slides.scrollLeft).toBe(0);
    await remove();
    expect(page.changes).toEqual(['2', '1']);
  });

  it('takes the last week of a year that has no week 53', async () => {
    const [week, year] = [...root.querySelectorAll('select')];
    expect([week!.value, year!.value]).toEqual(['53', '2020']);
    // 2021 has 52 ISO weeks, so week 53 falls back to 52, whose Sunday is 2 January 2022; that day
    // is both reported and held by the form.
    year!.value = '2021';
    year!.dispatchEvent(new Event('change'));
    await settled();
    expect(week!.value).toBe('52');
    expect(page.changes).toEqual(['2022-01-02T00:00:00Z']);
    expect(page.form.get('week')!.value).toBe('2022-01-02T00:00:00Z');
  });

  it('keeps the agreement number just typed when the professional is edited, and every guest when the box is emptied', async () => {
    const [count, convention] = inputs('qel-form-invites');
    // Neither the emptied count nor the typed number is reported by itself: the list checked below
    // has a single entry.
    await leave(count!, '');
    await leave(convention!, 'B');
    root.querySelector<HTMLButtonElement>('qel-form-invites [aria-label^=modifier]')!.click();
    await settled();
    // The row still holds the guest as before the edit, while data joins the window's answer with
    // the "B" typed a moment ago.
    expect(page.changes).toMatchObject([
      { row: { invite: { nom: 'Petit' } }, data: { id: 9, nom: 'Petit-Roux', typeInvite: 4, numConvention: 'B' } },
    ]);
  });
});
