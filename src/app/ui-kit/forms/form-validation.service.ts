import { Injectable, inject } from '@angular/core';
import type { AsyncValidatorFn } from '@angular/forms';
import { firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';

interface NifCheck {
  readonly nif: string;
  readonly answer: Promise<boolean | undefined>;
}

/** Asks the back-end whether a tax number is valid. */
@Injectable({ providedIn: 'root' })
export class FormValidationService {
  private readonly api = inject(ApiService);
  private running?: NifCheck;

  /** Checks of one number that overlap share one request: a form validates a field several times in a row. */
  validateNif(nif: string): Promise<boolean | undefined> {
    if (this.running?.nif === nif) return this.running.answer;
    const request = this.api.post<{ success?: boolean }>('expense-saisie-frais/nif/validator', { value: nif });
    const check: NifCheck = {
      nif,
      answer: firstValueFrom(request)
        .then(({ success }) => success)
        .finally(() => {
          if (this.running === check) this.running = undefined;
        }),
    };
    this.running = check;
    return check.answer;
  }
}

/** The rules that need the back-end, by the name under which screens attach them. */
export const FormAsyncValidators: Readonly<Record<string, (service: FormValidationService) => AsyncValidatorFn>> = {
  validateNif: (service) => async (control) => {
    const nif = control.value as string | null | undefined;
    if (!nif) return null;
    try {
      return (await service.validateNif(nif.toLocaleUpperCase())) === false ? { validateNif: true } : null;
    } catch {
      // The back-end checks the number again when the expense is saved.
      return null;
    }
  },
};
