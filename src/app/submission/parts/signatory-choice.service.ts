/*
 * Opens the picker on the candidates and turns the picked entry back into a signatory, or gives
 * undefined when nothing was taken.
 */
import { Injectable, inject } from '@angular/core';
import { PickerService } from '@app/domain/picking/picker.service';
import { signataireEntry } from '@app/domain/picking/signataire-entry';
import { signatoryOf } from '@app/domain/approval/circuit-rules';
import type { Signataire } from '@app/domain/approval/workflow.records';

/** Lets the submitter choose who signs a step. */
@Injectable({ providedIn: 'root' })
export class SignatoryChoiceService {
  private readonly picker = inject(PickerService);

  /** Nothing when he turned back. */
  async choose(candidates: readonly Signataire[] = []): Promise<Signataire | undefined> {
    const { data, role } = await this.picker.openPicker(signataireEntry(candidates));
    // Both tests are needed: a result without data gives undefined too, whatever its role.
    return role !== 'cancel' && data ? signatoryOf(data) : undefined;
  }
}
