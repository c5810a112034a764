import { Injectable, type Type, inject } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import type { TypeOnBoardMaNote } from '@app/domain/home/onboarding.records';
import type { InputsOf } from '@app/core/overlays/modal-key';
import { type ModalResult, ModalService } from '@app/core/overlays/modal.service';
import type { ActionPhoto } from '@app/domain/people/profil.service';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';

/** What becomes of the photo about to be taken. */
export enum ChoixOnboardCamera {
  justif = 0,
  note = 1,
  /** Nothing was to be chosen: the button does what it did. */
  dismiss = 2,
  /** The user closed the choice: no photo. */
  backdrop = 3,
}

/** Explains each part of the application when it is first used on this device, until the user has said "got it". */
@Injectable({ providedIn: 'root' })
export class OnBoardService {
  private readonly context = inject(ContextService);
  private readonly modals = inject(ModalService);
  private readonly storage = inject(StorageService);

  /** What is being explained: the page can be opened twice by a double tap. */
  private readonly explaining = new Set<string>();

  /** Undefined when the choice was left without a decision, by a gesture of the phone for example. */
  async checkFirstTimeCamera(actionPhoto: ActionPhoto): Promise<ChoixOnboardCamera | undefined> {
    if (!this.applies()) return ChoixOnboardCamera.dismiss;
    if (!(await this.isFirstTime('firstTimeCamera'))) return actionPhoto;

    const { OnboardModalComponent } = await import('./onboard-modal.component');
    const { data, role }: ModalResult<ActionPhoto> = await this.open(OnboardModalComponent, { actionPhoto });
    if (role === 'backdrop') return ChoixOnboardCamera.backdrop;
    if (data !== 0 && data !== 1) return undefined;
    void this.storage.set('firstTimeCamera', 'false');
    return data;
  }

  /** To be called, like the two below, once the page that is explained has been opened. */
  displayOnboardMesJustifsModal(): void {
    void this.explain('firstTimeMesJustifs', 'false', async () => {
      return (await import('./onboard-mes-justifs.component')).OnboardMesJustifsComponent;
    });
  }

  displayOnboardFraisCarteModal(): void {
    void this.explain('firstTimeFraisCarte', 'false', async () => {
      return (await import('./onboard-frais-carte.component')).OnboardFraisCarteComponent;
    });
  }

  displayOnboardFaireMaNoteModal(type: TypeOnBoardMaNote): void {
    const load = async () => (await import('./onboard-faire-ma-note.component')).OnboardFaireMaNoteComponent;
    void this.explain(`firstTimeFaireMaNote${type}`, 'true', load, { type });
  }

  private async explain<Card>(
    key: string,
    seen: 'true' | 'false',
    load: () => Promise<Type<Card>>,
    inputs?: InputsOf<Card>,
  ): Promise<void> {
    if (!this.applies() || this.explaining.has(key)) return;
    this.explaining.add(key);
    try {
      // The explanations of making a note are marked "true" once seen, the others "false".
      const isDue = seen === 'true' ? (await this.read(key)) === null : await this.isFirstTime(key);
      if (!isDue) return;
      const { role } = await this.open(await load(), inputs);
      if (role === 'submit') await this.storage.set(key, seen);
    } finally {
      this.explaining.delete(key);
    }
  }

  /** Who works for somebody else or with certified receipts uses the application otherwise. */
  private applies(): boolean {
    return this.context.userLogIsUserUsed() && !this.context.getUser()?.utilisateur?.accesHomologacion;
  }

  private async isFirstTime(key: string): Promise<boolean> {
    const value = await this.read(key);
    return value !== false && value !== 0;
  }

  private async read(key: string): Promise<unknown> {
    return parseStored<unknown>(await this.storage.get(key), null);
  }

  private open<Card, Answer>(component: Type<Card>, inputs?: InputsOf<Card>): Promise<ModalResult<Answer>> {
    return this.modals.show(component, inputs, {
      cssClass: 'onboard-modal',
      initialBreakpoint: 1,
      breakpoints: [0, 1],
      handle: false,
    });
  }
}
