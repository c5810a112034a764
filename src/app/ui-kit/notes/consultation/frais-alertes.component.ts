/*
 * Derives from one expense which remarks to show, and opens the details of each. The signals
 * filter the checks found on the note by type and turn the kind of limit overrun into an alert
 * level; the handlers pick the matching data from the same model and pass it to a page or a modal.
 * The origin decides whether duplicates are shown and where the pages lead back to.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ModalService } from '@app/core/overlays/modal.service';
import { detailsLimiteCumul } from '@app/domain/approval/approval.modals';
import { DoublonsFraisService } from '@app/domain/approval/doublons-frais.service';
import { DoublonsJustificatifService } from '@app/domain/approval/doublons-justificatif.service';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { ListeLimitesCumulService } from '@app/domain/approval/liste-limites-cumul.service';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { type SafSurNote, TypeSaf } from '@app/domain/notes/frais.records';
import { isForApprover } from '@app/domain/notes/for-approver';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { incoherencesJustificatif } from '@app/domain/receipts/receipts.modals';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';

/** What the back-end's checks and limits say of an expense; each remark leads to its details. */
@Component({
  selector: 'qel-frais-alertes',
  templateUrl: './frais-alertes.component.html',
  styles: `
    qel-alert {
      display: block;
      margin: var(--space-3) var(--space-4);
    }
  `,
  imports: [AlertComponent, TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisAlertesComponent {
  readonly model = input.required<ConsultationFrais>();
  /** The note under which it is shown; a rejected expense is no longer in it. */
  readonly idNote = input.required<number>();
  /** Where the pages of duplicates and limits lead back to. */
  readonly origin = input.required<TypeAffichageNote>();

  private readonly doublonsFrais = inject(DoublonsFraisService);
  private readonly doublonsJustificatif = inject(DoublonsJustificatifService);
  private readonly limites = inject(ListeLimitesCumulService);
  private readonly modals = inject(ModalService);

  /**
   * A template reaches members of its class and not imports, so the enum is handed on here.
   */
  protected readonly TypeAlert = TypeAlert;

  /**
   * The shared base of the signals below and of the duplicate lookup; one expense can have several
   * of these with different types.
   */
  private readonly safs = computed(() => this.model().saf.safsSurNote);
  protected readonly safDoublonJustif = computed(() => this.hasDoublon(TypeSaf.DoublonJustif));
  protected readonly safDoublonFrais = computed(() => this.hasDoublon(TypeSaf.DoublonFrais));
  /**
   * A list, not a flag, since each one carries the ids that its own details need. Unlike
   * duplicates, these do not depend on the origin.
   */
  protected readonly incoherences = computed(() =>
    this.safs().filter(({ type }) => type === TypeSaf.IncoherenceJustifFrais),
  );
  /**
   * Null means no alert. This is the limit over several expenses, read from fraisLight, not the
   * expense's own limit that depassementText deals with.
   */
  protected readonly limit = computed(() => {
    const { typeDepassementLimiteCumul: type } = this.model().fraisLight;
    if (type === TypeDepassement.Bloquant) return TypeAlert.critical;
    return type === TypeDepassement.Avertissant ? TypeAlert.warning : null;
  });

  protected detailsDoublonsJustificatif(): void {
    // Passes all linked guids of the expense at once, whereas the duplicates of expenses go by a
    // single finding.
    const { frais, saf } = this.model();
    void this.doublonsJustificatif.navigate(frais.id, saf.linkedGuids, this.origin());
  }

  protected detailsDoublonsFrais(): void {
    // The first finding of this type is the one opened; without any, nothing happens.
    const doublon = this.safs().find(({ type }) => type === TypeSaf.DoublonFrais);
    if (doublon) void this.doublonsFrais.navigate(doublon.idFrais, doublon.linkedGuid, this.origin());
  }

  protected detailsIncoherencesJustificatif({ idFrais, idJustif, idNote }: SafSurNote): void {
    void this.modals.open(incoherencesJustificatif, { idFrais, idJustif, idNote });
  }

  protected detailsLimites(): void {
    const { frais, limiteEnCumul } = this.model();
    // The number of limits decides: none does nothing, one opens its details in a modal, two or
    // more go to the list page.
    const [first, ...others] = limiteEnCumul;
    // The list leads back to an expense, which has no view of its own in the review.
    const isReview = this.origin() === TypeAffichageNote.NoteAuControlFullScreen;
    // The full-screen review is replaced by NoteAuControle as the place to return to; other
    // origins pass through unchanged.
    const origin = isReview ? TypeAffichageNote.NoteAuControle : this.origin();
    // The limits themselves go along, so the page gets the same ones that this expense shows.
    if (others.length) void this.limites.navigate(frais.id, this.idNote(), origin, limiteEnCumul);
    else if (first) void this.modals.open(detailsLimiteCumul, { idLimiteVal: first.idLimiteEnCumulVal });
  }

  /** Duplicates are the approver's business. */
  private hasDoublon(doublon: TypeSaf): boolean {
    // For an origin that is not the approver's the answer is false, even if the back-end reported
    // a duplicate.
    return isForApprover(this.origin()) && this.safs().some(({ type }) => type === doublon);
  }
}
