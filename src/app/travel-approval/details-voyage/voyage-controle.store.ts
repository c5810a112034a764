/*
 * Loads the parts of a trip's page one after another and holds each in a signal of its own, so the
 * page fills up as the answers come. `load` starts a chain that `request` keeps, and `leave` or
 * the next `load` ends it. The first failure stops the chain: later parts are not asked for, and
 * `fail` sets the flags. `check` follows the alerts apart from the rest, since `allAlerteLues`
 * means something only once they have come.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { type Observable, type Subscription, concat, tap } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type AlerteSecurite, OrigineUserTravel } from '@app/domain/travel/alertes.records';
import { AlertesSecuriteService } from '@app/domain/travel/alertes-securite.service';
import type { VoyageControle } from '@app/domain/travel/controle.records';
import { type PieceJointe, PiecesJointesService } from '@app/domain/travel/pieces-jointes.service';
import type { Prestation } from '@app/domain/travel/prestation.records';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import type { WorkflowVoyage } from '@app/domain/travel/workflow.records';
import { type RendezVous, RendezVousService } from '../rendez-vous/rendez-vous.service';

/** A trip that waits for its approver, with all that its page shows. What was there stays until the new has come. */
@Injectable()
export class VoyageControleStore {
  private readonly alertesService = inject(AlertesSecuriteService);
  private readonly piecesJointesService = inject(PiecesJointesService);
  private readonly rendezVousService = inject(RendezVousService);
  private readonly tcvs = inject(Tcvs);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  readonly voyage = signal<VoyageControle | null>(null);
  readonly prestations = signal<readonly Prestation[] | null>(null);
  readonly listeRendezVous = signal<readonly RendezVous[]>([]);
  readonly workflow = signal<WorkflowVoyage | null>(null);
  readonly piecesJointes = signal<readonly PieceJointe[] | null>(null);
  readonly isLoading = signal(false);
  readonly hasFailed = signal(false);

  /** Whether it is known which alerts have been read. */
  readonly check = signal<'running' | 'failed' | 'done'>('running');
  private readonly alertes = signal<readonly AlerteSecurite[]>([]);
  /**
   * Also true for an empty list, so it must be read together with `check`: before 'done' it says
   * nothing about the trip. Only an alert that demands reading and is explicitly unread makes it
   * false.
   */
  readonly allAlerteLues = computed(
    () => !this.alertes().some(({ isLectureExigee, isLue }) => isLectureExigee === true && isLue === false),
  );

  private request?: Subscription;

  /** One after the other, in the order in which they are read. */
  load(idVoyage: number): void {
    // Comes before the flags are set, because it puts `isLoading` back to false. It also keeps
    // late answers for a former trip from overwriting the new one.
    this.leave();
    this.isLoading.set(true);
    this.hasFailed.set(false);
    this.check.set('running');
    // The trip is stored under the id that was asked for, whatever id the answer carries.
    this.request = concat(
      keep(this.tcvs.voyage(idVoyage), (voyage) => this.voyage.set({ ...voyage, id: idVoyage })),
      keep(this.tcvs.prestations(idVoyage), (prestations) => this.prestations.set(prestations)),
      keep(this.rendezVousService.listeRendezVous(idVoyage), (list) => this.listeRendezVous.set(list)),
      keep(this.tcvs.workflow(idVoyage), (workflow) => this.workflow.set(workflow)),
      keep(this.alertesService.alertesSecuriteVoyage(idVoyage, OrigineUserTravel.Valideur), (alertes) => {
        // The alerts go in before `check` turns to 'done', so that 'done' does not stand beside
        // the former list.
        this.alertes.set(alertes);
        this.check.set('done');
      }),
      this.filesOf(idVoyage),
    ).subscribe({
      error: (error: unknown) => this.fail(error),
      complete: () => this.isLoading.set(false),
    });
  }

  /** After the attachments have been looked at. */
  reloadPiecesJointes(idVoyage: number): void {
    // Touches neither `isLoading` nor `hasFailed`; on failure the former attachments stay.
    this.filesOf(idVoyage).subscribe({ error: (error: unknown) => console.error('attachments not loaded', error) });
  }

  /** What is still on its way is no longer waited for. */
  leave(): void {
    this.request?.unsubscribe();
    this.isLoading.set(false);
  }

  private filesOf(idVoyage: number): Observable<unknown> {
    return keep(this.piecesJointesService.piecesJointes(idVoyage), ({ value }) => this.piecesJointes.set(value));
  }

  private fail(error: unknown): void {
    console.error('trip not complete', error);
    this.isLoading.set(false);
    this.hasFailed.set(true);
    // If only the attachments fail, the alerts are already known and `check` stays 'done'.
    if (this.check() === 'running') this.check.set('failed');
    // Without any trip to show there is no message here, only `hasFailed`.
    if (this.voyage()) this.toast.error(this.translate.translate('voyageIncomplet'));
  }
}

const keep = <T>(answer: Observable<T>, set: (value: T) => void): Observable<unknown> => answer.pipe(tap(set));
