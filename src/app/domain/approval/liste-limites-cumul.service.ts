import { Injectable, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { ContextService } from '@app/core/context/context.service';
import type { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { type LimiteCumulFrais, TypeDepassement } from './limits.records';

interface LimitesDuFrais {
  idFrais: number;
  idNote: number;
  origin: TypeAffichageNote;
  limites: LimiteCumulFrais[];
}

/** Hands the limits that one expense exceeds to the page that lists them, whose address has no parameters. */
@Injectable({ providedIn: 'root' })
export class ListeLimitesCumulService {
  private readonly router = inject(Router);
  private readonly kept = signal<LimitesDuFrais | null>(null);

  readonly getAll = computed(() => this.kept()?.limites ?? []);
  readonly getBloquantes = computed(() => this.ofType(TypeDepassement.Bloquant));
  readonly getAvertissantes = computed(() => this.ofType(TypeDepassement.Avertissant));

  constructor() {
    inject(ContextService).userChange$.subscribe(() => this.clear());
  }

  async navigate(
    idFrais: number,
    idNote: number,
    origin: TypeAffichageNote,
    limites: LimiteCumulFrais[],
  ): Promise<void> {
    this.kept.set({ idFrais, idNote, origin, limites });
    await this.router.navigateByUrl('/expense-common/liste-limites-cumul');
  }

  clear(): void {
    this.kept.set(null);
  }

  /** To the expense, or home for somebody who came by the address alone. */
  async backToConsultation(): Promise<void> {
    const kept = this.kept();
    await this.router.navigateByUrl(
      kept ? `/expense-saisie/note/${kept.idNote}/frais/${kept.idFrais}/${kept.origin}` : '/home',
    );
  }

  private ofType(type: TypeDepassement): LimiteCumulFrais[] {
    return this.getAll().filter(({ typeDepassement }) => typeDepassement === type);
  }
}
