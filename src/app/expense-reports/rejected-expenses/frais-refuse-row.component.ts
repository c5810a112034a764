/*
 * Shows one rejected expense as a row and tells the parent of a tap or a wish to delete; it
 * carries out neither itself. Both computed values derive from the single input, so a new record
 * renews the second amount and the sentence about the refusal together.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { escapeHtml } from '@app/core/texts/html';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { FraisRefuse } from '@app/domain/notes/frais-refuse.records';
import { BadgeAbsenceComponent } from '@app/ui-kit/badges/badge-absence.component';
import { DELETE_OPTION, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DayPipe, NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A rejected expense: what it was, who sent it back, and why. */
@Component({
  selector: 'app-frais-refuse-row',
  templateUrl: './frais-refuse-row.component.html',
  styleUrls: ['../../ui-kit/lists/rows.scss', './frais-refuse-row.component.scss'],
  imports: [BadgeAbsenceComponent, CurrencyFormatPipe, DayPipe, NatureFormatPipe, SwipeRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisRefuseRowComponent {
  readonly frais = input.required<FraisRefuse>();
  readonly tap = output();
  readonly delete = output();

  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  protected readonly remove = DELETE_OPTION;
  /** The amount in the company's currency, where another one was paid. */
  protected readonly converted = computed(() => {
    // Paid in USD with a company amount in EUR gives the EUR amount. EUR on both sides gives null,
    // so the same currency does not appear twice, and so does a missing company amount.
    const { montantRemboursableDevSaisie: paid, montantRemboursableDevSociete: own } = this.frais();
    return own && own.devise.code !== paid.devise.code ? own : null;
  });
  /** Simple markup, of which the names are no part. */
  protected readonly refusal = computed(() => {
    const { dateRenvoi, groupeSignataire, signataire, signataireLogged, signataireUsed } = this.frais();
    // The result is used as markup, so a name has to be escaped before it goes in. A missing first
    // or last name is dropped before joining and leaves no stray space.
    const name = ({ nom, prenom }: typeof signataire) => escapeHtml([prenom, nom].filter(Boolean).join(' '));
    const date = this.format.formatDay(dateRenvoi);
    // Two different ids mean that one person acted for another: the sentence then names both, and
    // the group is left out.
    if (signataireLogged.id !== signataireUsed.id) {
      return this.translate.translate('fraisRefusParApp', date, name(signataireLogged), name(signataireUsed));
    }
    const [on, by] = [this.translate.translate('refuseLe'), this.translate.translate('par')];
    // Without a name and a group this is empty, and the part with "par" falls away with it.
    const who = [name(signataire), escapeHtml(groupeSignataire)].filter(Boolean).join(' ');
    return `${on} <b>${date}</b>${who && ` ${by} <b>${who}</b>`}`;
  });
}
