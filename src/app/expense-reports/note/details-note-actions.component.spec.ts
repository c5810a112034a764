/*
 * Opens the add menu and looks for the per diem entry. The user's right to a per diem is granted
 * in both runs, so the note's own permission alone decides the result.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { HomeService } from '@app/domain/home/home.service';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { DetailsNoteActionsComponent } from './details-note-actions.component';

it.each([true, false])('offers a per diem where the note allows one: %s', async (autoriserPerDiem) => {
  TestBed.configureTestingModule({
    providers: [
      // Both answers are there at once.
      { provide: HomeService, useValue: { getHome: () => of({ nbCartes: 0 }) } },
      { provide: PerdiemService, useValue: { isPerdiem: () => of(true) } },
    ],
  });
  const fixture = TestBed.createComponent(DetailsNoteActionsComponent);
  const inputs = { pastilles: null, autoriserPerDiem, assistantTrajet: false, hasFraisKm: false };
  // The inputs are set before the first change detection, because ngOnInit gets its answer
  // synchronously and reads autoriserPerDiem at once; an unset required input would throw.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const host = fixture.nativeElement as HTMLElement;
  // The entries sit in a template and are not in the page until the menu is opened, hence the
  // click and the second wait.
  host.querySelector('button')!.click();
  await fixture.whenStable();
  expect(!!host.querySelector('[data-cy=btnPerdiem]')).toBe(autoriserPerDiem);
});
