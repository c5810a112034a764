import { Injectable, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import type { TypeAffichageNote } from '@app/domain/notes/notes.records';
import type { LimiteCumulFrais } from './limits.records';
import { TypeDepassement } from './type-depassement';

interface LimitesDuFrais {
  idFrais: number;
  idNote: number;
  origin: TypeAffichageNote;
  limites: LimiteCumulFrais[];
}

/** Hands the limits that one expense exceeds to the page that lists them, whose address has no parameters. */
@Injectable({ providedIn: 'root' })
export class ListeLimitesCumulService {
  private readonly nav = inject(NavController);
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
    const path = kept ? `/expense-saisie/note/${kept.idNote}/frais/${kept.idFrais}/${kept.origin}` : '/home';
    // Nothing is left to show here, should the user come back.
    await this.nav.navigateBack(path, { replaceUrl: true });
  }

  private ofType(type: TypeDepassement): LimiteCumulFrais[] {
    return this.getAll().filter(({ typeDepassement }) => typeDepassement === type);
  }
}
