import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Personne } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { type Avance, EtatAvance } from '@app/domain/advances/advances.records';
import { FormatService } from '@app/domain/format/format.service';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

const CARD = 3;

const nameOf = (personne?: Personne | null) => [personne?.prenom, personne?.nom].filter(Boolean).join(' ');

/** All that is known of an advance; what is empty has no line. */
@Component({
  selector: 'app-avance-informations',
  template: `
    @if (avance().etat !== undefined) {
      <qel-badge small [text]="format.formatEtatAvance(avance().etat!)" [type]="badgeColor()" />
    }
    <dl>
      @for (line of lines(); track $index) {
        <dt>{{ line[0] | translate }}</dt>
        <dd>{{ line[1] }}</dd>
      }
    </dl>
  `,
  styles: `
    /* Beside the first label, never over a long date. */
    qel-badge {
      height: 20px;
      margin-top: -4px;
      float: inline-end;
    }
    dl {
      margin: 0;
    }
    dt {
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }
    dd {
      margin: 0 0 var(--space-3);
      overflow-wrap: anywhere;
      white-space: pre-line;

      &:last-child {
        margin: 0;
      }
    }
  `,
  imports: [BadgeComponent, TranslatePipe],
  host: { class: 'page-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvanceInformationsComponent {
  protected readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  readonly avance = input.required<Avance>();
  /** The requester knows where he works. */
  readonly isMine = input(false);

  protected readonly badgeColor = computed(() => this.format.formatEtatAvanceToBadgeColor(this.avance().etat!));

  protected readonly lines = computed(() => {
    const avance = this.avance();
    const { libelleAff, nMission, objectif } = avance.mission ?? {};
    const amount = (value?: number | null, code?: string | null) => value && this.format.formatCurrency(value, code);
    const lines: [TextKey, string | number | null | undefined | false][] = [
      ['dateDeLaDemande', this.format.formatDateUtc(avance.dateDemande, 'LLLL')],
      ['montantDemande', amount(avance.montant, avance.deviseDemande?.code)],
      ['montantDemande', amount(avance.montantDemande, avance.codeDevise)],
      ['modeReglementDemande', avance.modeReglement?.libelleBase],
      ['modeReglementDemande', avance.libelleModeReglement],
      ['montantDisponible', amount(avance.montantDispo, avance.codeDeviseAvance)],
      ['montantValide', amount(avance.montantValide, avance.codeDeviseAvance)],
      ['avanceSociete', !this.isMine() && avance.societe?.libelle],
      ['avanceService', !this.isMine() && avance.service?.libelle],
      ['modeReglementValide', avance.libelleModeReglementAvance],
      ['avanceType', this.type(avance)],
      ['avanceVoyage', nMission && objectif && `${nMission} - ${objectif}`],
      ['avanceVoyage', libelleAff],
      ['avanceRemarque', avance.remarque],
      ['dmdAvanceCommentaireGestionnaire', avance.commentaireDuGestionnaire],
      ['dateDeCloture', this.format.formatDateUtc(avance.dateCloture)],
      ['clotureePar', this.clotureePar(avance)],
    ];
    return lines.filter(([, text]) => text);
  });

  private type({ statut, typeOrigineAvance }: Avance): string | false {
    if (!typeOrigineAvance || statut === EtatAvance.Refusee) return false;
    return this.translate.translate(typeOrigineAvance === CARD ? 'typeAvanceCarte' : 'typeAvance');
  }

  private clotureePar({ userLog, userUsed }: Avance): string | false {
    if (!userUsed?.id) return false;
    return userLog?.id === userUsed.id
      ? nameOf(userUsed)
      : this.translate.translate('xPourLeCompteDeY', nameOf(userLog), nameOf(userUsed));
  }
}
