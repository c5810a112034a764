import { inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { ContextService } from '@app/core/context/context.service';
import type { TypeAffichageNote } from '@app/domain/notes/notes.records';

/** The expense whose duplicates are shown, what ties it to them, and the view to which the page of them goes back. */
export interface Doublons<L> {
  idFrais: number;
  links: L;
  origin: TypeAffichageNote;
}

/** Hands an expense over to the page of its duplicates. */
export abstract class DoublonsHolder<L> {
  protected abstract readonly path: string;
  private readonly router = inject(Router);
  private readonly held = signal<Doublons<L> | null>(null);

  readonly doublons = this.held.asReadonly();

  constructor() {
    inject(ContextService)
      .userChange$.pipe(takeUntilDestroyed())
      .subscribe(() => this.clear());
  }

  async navigate(idFrais: number, links: L, origin: TypeAffichageNote): Promise<void> {
    this.held.set({ idFrais, links, origin });
    await this.router.navigateByUrl(this.path);
  }

  clear(): void {
    this.held.set(null);
  }
}
