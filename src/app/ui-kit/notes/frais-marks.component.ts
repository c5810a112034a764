/*
 * Draws the marks of one expense: an icon for the state of its marker, the name of the approver,
 * and badges. Most of it is read straight from the expense, while the two duplicate badges also
 * need the set of anomalies and the controle flag. The host has display: contents, so the marks
 * are laid out as if they were direct children of the row around them.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { BadgeColor } from '@app/domain/format/state-texts';
import { type Frais, StatutMarqueur, TypeSaf } from '@app/domain/notes/frais.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { MarqueParComponent } from './marque-par.component';

/** What approvers and the back-end's checks made of an expense. Goes into its row. */
@Component({
  selector: 'qel-frais-marks',
  template: `
    @if (icon(); as icon) {
      <ion-icon aria-hidden="true" [name]="icon.name" [color]="icon.color" />
    }
    <qel-marque-par [marqueur]="frais().marqueur" />
    @if (controle() && anomalies()?.has(TypeSaf.DoublonJustif)) {
      <qel-badge small [type]="BadgeColor.Red" [text]="'doublonJustificatif' | translate" />
    }
    @if (controle() && anomalies()?.has(TypeSaf.DoublonFrais)) {
      <qel-badge small [type]="BadgeColor.Red" [text]="'doublonFrais' | translate" />
    }
    @if ((frais().totalIndemniteHebergement ?? 0) > 0) {
      <qel-badge small [type]="BadgeColor.Gray" [text]="'indemniteLogementKestrin' | translate" />
    }
    @if (frais().isRefuse) {
      <qel-badge small [type]="BadgeColor.Red" [text]="'fraisRefuse' | translate" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-icon {
      flex: none;
      font-size: 18px;
    }
    /* Would still keep its neighbours apart. */
    qel-marque-par:empty {
      display: none;
    }
  `,
  imports: [BadgeComponent, IonIcon, MarqueParComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisMarksComponent {
  readonly frais = input.required<Frais>();
  /**
   * The findings for this one expense, not for the whole note. Left undefined, it shows no
   * duplicate badge.
   */
  readonly anomalies = input<ReadonlySet<TypeSaf>>();
  /** An approver looks at it: he is told of duplicates. */
  readonly controle = input(false, { transform: booleanAttribute });

  /**
   * Templates see only members of the class, so the imported enums are repeated here.
   */
  protected readonly BadgeColor = BadgeColor;
  protected readonly TypeSaf = TypeSaf;

  /**
   * The waiting state is tested first, since the line after it gives the eye to whatever other
   * statut is set. Without a marker or a statut there is no icon.
   */
  protected readonly icon = computed(() => {
    const statut = this.frais().marqueur?.statut;
    if (statut === StatutMarqueur.EnAttente) return { name: 'hourglass', color: 'caution' };
    return statut ? { name: 'eye', color: 'success' } : null;
  });
}
