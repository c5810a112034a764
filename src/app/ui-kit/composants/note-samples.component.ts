/*
 * Shows a sample note with its toolbar and header, then its expenses. A single `sort` signal feeds
 * both the bar and the sort header, and a change from either is written back to it, so the two
 * agree. The list takes its rows, anomalies and swipe options as they are given.
 */
import { Component, signal } from '@angular/core';
import type { SortState } from '@app/core/sort-state';
import { TypeSaf } from '@app/domain/notes/frais.records';
import { DELETE_OPTION } from '../lists/swipe-row.component';
import { DetailsNoteHeaderComponent } from '../notes/details-note-header.component';
import { FraisBarComponent } from '../notes/frais-bar.component';
import { FraisListComponent, type SwipeOptionOf } from '../notes/frais-list.component';
import { FraisSortHeaderComponent } from '../notes/frais-sort-header.component';
import { NoteToolbarComponent } from '../notes/note-toolbar.component';
import { SAMPLE_FRAIS, SAMPLE_NOTE } from './sample-notes';

/** A note and its expenses. */
@Component({
  selector: 'app-note-samples',
  template: `
    <qel-note-toolbar [note]="note" />
    <qel-details-note-header [note]="note" />
    <qel-frais-bar [count]="frais.length" [sort]="sort()" (sortChange)="sort.set($event)" />
    <qel-frais-sort-header [sort]="sort()" (sortChange)="sort.set($event)" />
    <qel-frais-list controle [frais]="frais" [anomalies]="anomalies" [start]="duplicate" [end]="remove" />
  `,
  imports: [
    DetailsNoteHeaderComponent,
    FraisBarComponent,
    FraisListComponent,
    FraisSortHeaderComponent,
    NoteToolbarComponent,
  ],
})
export class NoteSamplesComponent {
  protected readonly note = SAMPLE_NOTE;
  protected readonly frais = SAMPLE_FRAIS;
  protected readonly sort = signal<SortState>({ active: 'date', direction: 'asc' });
  /**
   * Marks the first expense as a duplicate. Its id is read from the sample, so the anomaly still
   * points to a row if the ids change. The sample must hold at least one expense, or creating the
   * component throws.
   */
  protected readonly anomalies = [
    { idFrais: SAMPLE_FRAIS[0]!.id, idJustif: 0, idNote: 1, linkedGuid: '', type: TypeSaf.DoublonFrais },
  ];
  /**
   * Like `duplicate` below, it ignores whatever it is called with, so the option is the same for
   * each row.
   */
  protected readonly remove: SwipeOptionOf = () => DELETE_OPTION;
  protected readonly duplicate: SwipeOptionOf = () => ({
    icon: 'duplicate',
    label: 'dupliquerFrais',
    color: 'primary',
  });
}
