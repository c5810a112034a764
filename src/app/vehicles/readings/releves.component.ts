/*
 * Lists a vehicle's readings and distances, which arrive mixed in one array, and tells them apart
 * by the fields they carry. It changes nothing itself: a tap on edit or delete hands the reading
 * to the parent, which acts and gives new items. The inputs decide which of these actions are
 * offered.
 */
import { Component, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { FraisSuiviKm, ReleveCompteur, ReleveOuFrais } from '@app/domain/vehicles/releve-compteur.records';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FraisSuiviKmComponent } from './frais-suivi-km.component';

/** The readings of a company vehicle with the distances that each covers, among those that none covers yet. */
@Component({
  selector: 'app-releves',
  templateUrl: './releves.component.html',
  styleUrl: './releves.component.scss',
  imports: [DatePipe, FraisSuiviKmComponent, IonButton, IonIcon, TranslatePipe],
})
export class RelevesComponent {
  private readonly dialogs = inject(DialogService);
  private readonly translate = inject(TranslateService);

  readonly items = input.required<readonly ReleveOuFrais[]>();
  readonly unit = input.required<string>();
  /** Which readings the user may correct. */
  readonly editable = input<'all' | 'first' | 'none'>('all');
  /**
   * The bare attribute `canDelete` in a template counts as true.
   */
  readonly canDelete = input(false, { transform: booleanAttribute });

  readonly edit = output<ReleveCompteur>();
  readonly delete = output<ReleveCompteur>();

  protected readonly shown = growingList(this.items);
  /**
   * Distances ahead of it are skipped, so this is the first reading and not simply the first item;
   * undefined when there is none.
   */
  private readonly first = computed(() => this.items().find((item) => this.isReleve(item)));

  protected isReleve(item: ReleveOuFrais): item is ReleveCompteur {
    // An id of 0 counts as no reading.
    return !!(item as Partial<ReleveCompteur>).idReleve;
  }

  protected isFrais(item: ReleveOuFrais): item is FraisSuiviKm {
    return !!(item as Partial<FraisSuiviKm>).nature;
  }

  protected canEdit(releve: ReleveCompteur): boolean {
    // With a distance, reading A and reading B in the list, 'first' allows only A. The comparison
    // is by identity, so the reading must be the very object from `items`, not a copy.
    return this.editable() === 'all' || (this.editable() === 'first' && releve === this.first());
  }

  protected onShwoEcartPopover(): void {
    void this.dialogs.alert({ message: this.translate.translate('ecartDistance'), buttons: ['OK'] });
  }
}
