import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { PRESTATION_TEXTS } from '@app/domain/format/state-texts';
import { EtatPrestation, type Prestation } from '@app/domain/travel/prestation.records';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { type Fact, FactsComponent } from '@app/ui-kit/widgets/facts.component';

const ICONS: Readonly<Partial<Record<EtatPrestation, { name: string; color: string }>>> = {
  [EtatPrestation.Demande]: { name: 'ellipse', color: 'dark' },
  [EtatPrestation.AReserver]: { name: 'warning', color: 'warning' },
  [EtatPrestation.Reservee]: { name: 'radio-button-on', color: 'dark' },
  [EtatPrestation.AConfirmer]: { name: 'ellipse', color: 'dark' },
  [EtatPrestation.Confirmee]: { name: 'ellipse', color: 'success' },
  [EtatPrestation.Emise]: { name: 'lock-closed', color: 'dark' },
  [EtatPrestation.AAnnuler]: { name: 'close-circle', color: 'danger' },
  [EtatPrestation.Annulee]: { name: 'remove-circle', color: 'danger' },
  [EtatPrestation.Voyagee]: { name: 'checkmark-circle', color: 'success' },
};

/** How the back-end writes that there is no date. */
const NO_DATE = '0001-01-01T00:00:00Z';

/** A service or a document of a trip. */
@Component({
  selector: 'app-document-card',
  templateUrl: './document-card.component.html',
  styleUrl: './document-card.component.scss',
  imports: [CurrencyFormatPipe, FactsComponent, IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentCardComponent {
  readonly prestation = input.required<Prestation>();

  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  protected readonly icon = computed(() => ICONS[this.prestation().statut]);
  protected readonly state = computed(() => PRESTATION_TEXTS[this.prestation().statut]);
  protected readonly facts = computed(() => this.factsOf(this.prestation()));
  protected readonly isRemarkOpen = signal(false);

  protected showRemarque(): void {
    this.isRemarkOpen.update((isOpen) => !isOpen);
  }

  private factsOf(prestation: Prestation): Fact[] {
    const { dateDebut, dateFin, dateLimiteApprobation: limite, villeDebut, villeFin, canalResa, voyageur } = prestation;
    const text = (label: TextKey) => this.translate.translate(label);
    const date = (label: TextKey, value?: string | null) => ({
      label: text(label),
      value: this.format.formatDateUtc(value),
      half: true,
    });
    const facts: (Fact | false | null | undefined)[] = [
      !!dateDebut && date('dateDebut', dateDebut),
      !!dateFin && dateFin !== dateDebut && date('dateFin', dateFin),
      villeDebut && !prestation.isVilleVisible && { label: text('villeDeDepart'), value: villeDebut.fullName },
      villeFin && { label: text('villeDArrivee'), value: villeFin.fullName },
      // From here on some labels are the back-end's own.
      villeDebut && prestation.isVilleVisible && { label: prestation.libelleVille, value: villeDebut.fullName },
      canalResa && { label: text('moyenDeReservation'), value: canalResa.libelle },
      voyageur && { label: text('voyageur'), value: `${voyageur.nom ?? ''} ${voyageur.prenom ?? ''}` },
      !!limite && limite !== NO_DATE && date('dateLimiteDApprobation', limite),
      prestation.isCompagnieVisible && {
        label: prestation.libelleCompagnie,
        value: prestation.compagnieZeph?.libelle,
      },
      prestation.isClasseVisible && { label: prestation.libelleClasse, value: prestation.classeZeph?.libelle },
      prestation.isNombreVisible && { label: prestation.libelleNombre, value: prestation.nombre },
    ];
    return facts.filter((fact) => !!fact);
  }
}
