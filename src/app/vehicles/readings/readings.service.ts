import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ResultatReleveCompteur } from '@app/domain/vehicles/releve-compteur.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { knownText } from '../known-text';

const lowerCase = (code: string): string => code.toLowerCase();

/** Saving and deleting odometer readings, in a note and outside. */
@Injectable({ providedIn: 'root' })
export class ReadingsService {
  private readonly actions = inject(ActionService);
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly dialogs = inject(DialogService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Closes the form once the reading is saved; in any other case the user is told why not. */
  async save(
    request: Observable<ResultatReleveCompteur>,
    close: () => Promise<void>,
    keyOf: (code: string) => TextKey = lowerCase,
  ): Promise<void> {
    const isSaved = await this.actions.run(async () => {
      this.check(await firstValueFrom(request), keyOf);
      // Still under the veil: a second tap would save it again.
      await close();
      return true;
    });
    if (isSaved) this.toast.success(this.translate.translate('releveDeCompteurEnregistre'));
  }

  /** Asks first. */
  async delete(idReleve: number, idVehicule: number, reload: () => Promise<unknown>): Promise<void> {
    const question = { message: this.translate.translate('supprimerCeReleveCompteur'), destructive: true };
    if (!(await this.dialogs.confirm(question, 'supprimer'))) return;
    await this.actions.run(async () => {
      this.check(await firstValueFrom(this.compteurs.delete(idReleve, idVehicule)), lowerCase);
      await reload();
    });
  }

  private check({ success, errorCode }: ResultatReleveCompteur, keyOf: (code: string) => TextKey): void {
    if (!success) throw new Refusal(knownText(this.translate, keyOf(errorCode ?? '')));
  }
}
