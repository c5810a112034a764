/*
 * Shows the approval steps of the saved request with their candidates, lets the user choose who
 * signs, and hands the request in. CircuitAvanceService is provided by the component, so each page
 * instance has its own. The loaded circuit is the one source: choices replace steps in it, and
 * etapes derives from it the plain list that the checks and the submission use. Success leads back
 * to the user's requests, with this page taken out of the way back.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { BackService } from '@app/core/navigation/back.service';
import { Loaded } from '@app/core/http/loaded';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { EtapeSaisieAvance } from '@app/domain/advances/advances.records';
import { isDroppedFromAdvance } from '@app/domain/approval/circuit-rules';
import { FormatService } from '@app/domain/format/format.service';
import { PickerService } from '@app/domain/picking/picker.service';
import { signataireEntry } from '@app/domain/picking/signataire-entry';
import { CircuitRowComponent } from '@app/ui-kit/approval/circuit-row.component';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { type CircuitAvance, CircuitAvanceService, type EtapeAvecCandidats } from './circuit-avance.service';

/**
 * A signatory without an id, or with id 0, counts as none.
 */
const hasSignataire = ({ signataire }: EtapeSaisieAvance) => !!signataire?.id;

/** Who approves the advance, and off the request goes. */
@Component({
  selector: 'app-wkf-saisie-avance',
  templateUrl: './wkf-saisie-avance.page.html',
  styles: `
    h1,
    h2,
    p {
      margin: 0;
    }
    h1,
    h2 {
      font-size: var(--text-l);
    }
    h2 {
      margin-bottom: var(--space-4);
    }
    .amount {
      font-size: var(--text-xl);
    }
    .muted {
      font-size: var(--text-s);
      font-weight: 400;
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    CircuitRowComponent,
    CurrencyFormatPipe,
    FormPlaceholderComponent,
    IonContent,
    IonHeader,
    LabelledPipe,
    SubmitFooterComponent,
    TranslatePipe,
  ],
  providers: [CircuitAvanceService],
})
export class WkfSaisieAvancePage {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly circuits = inject(CircuitAvanceService);
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly picker = inject(PickerService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  protected readonly circuit = new Loaded<CircuitAvance>();
  /**
   * Unwraps the steps from their candidates, and is an empty list while nothing is loaded.
   */
  private readonly etapes = computed(() => this.circuit.value()?.etapes.map(({ etape }) => etape) ?? []);
  /**
   * Holds back the complaint about a missing signatory until the user has tried to hand the
   * request in.
   */
  private readonly onRemiseControleClicked = signal(false);

  ionViewWillEnter(): void {
    this.load();
  }

  ionViewWillLeave(): void {
    this.circuit.drop();
  }

  protected load(): void {
    // A reload starts without complaints, as if nothing had been handed in yet.
    this.onRemiseControleClicked.set(false);
    this.circuit.clear();
    void this.circuit.load(this.circuits.load());
  }

  protected async onBack(): Promise<void> {
    // The 1 tells the form to ask for the saved request. Replacing the URL keeps this page from
    // staying behind as a history entry.
    await this.nav.navigateBack('/expense-saisie/avance/1', { replaceUrl: true });
  }

  /** The only candidate is as good as chosen, but somebody has to choose him. */
  protected canChoose({ candidats, etape }: EtapeAvecCandidats): boolean {
    // With one candidate already set there is nothing to choose. With one candidate not yet set,
    // with several, or with none, the row stays open, provided the step can be modified.
    return etape.isModifiable && (candidats.length !== 1 || !hasSignataire(etape));
  }

  protected problems(etape: EtapeSaisieAvance): string[] {
    // One step can have several problems at once: without a signatory and not modifiable, it shows
    // the setup error right away and the mandatory message too after an attempt to submit.
    const isMissing = !hasSignataire(etape);
    return [
      isMissing && this.onRemiseControleClicked() && this.translate.translate('fieldMandatory', etape.libelle),
      isDroppedFromAdvance(etape, this.etapes()) && this.translate.translate('etapeNonConservee'),
      isMissing && !etape.isModifiable && this.translate.translate('erreurDeParametrageEtapeObligatoireSansSignataire'),
    ].filter((problem) => problem !== false);
  }

  protected async onSelectSignataire({ candidats, etape }: EtapeAvecCandidats): Promise<void> {
    const { data, role } = await this.picker.openPicker(signataireEntry(candidats));
    if (role !== 'select' || !data) return;
    // Copies the circuit and the step concerned instead of changing them in place, because a
    // signal notifies its readers when it gets a new reference. Steps are matched by numero, and
    // the others keep their objects.
    this.circuit.value.update(
      (circuit) =>
        circuit && {
          ...circuit,
          etapes: circuit.etapes.map((each) =>
            each.etape.numero === etape.numero ? { ...each, etape: { ...each.etape, signataire: data } } : each,
          ),
        },
    );
  }

  protected async onRemiseControle({ devise, montant }: CircuitAvance['montant']): Promise<void> {
    this.onRemiseControleClicked.set(true);
    // One step without a signatory stops the submission, even a step that problems reports as
    // dropped. The flag set above makes the messages appear.
    if (!this.etapes().every(hasSignataire)) return;
    await this.actions.run(async () => {
      // The whole list goes along, since the service judges each step against the others. If this
      // rejects, the lines below don't run: no toast, and the page stays.
      await this.circuits.submit(this.etapes());
      const amount = this.format.formatCurrency(montant, devise.code);
      this.toast.success(this.translate.translate('creationDemandeAvanceOK', amount));
      // The way back must not lead to a request that is no more to be handed in.
      this.backs.leaveOut();
      await this.nav.navigateRoot('/mes-demandes-avances');
    });
  }
}
