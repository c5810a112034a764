import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { PickType } from '@app/core/enums';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult } from '@app/core/http/envelopes';
import type { ModalResult } from '@app/core/overlays/modal.service';
import { PickerService } from '@app/core/picking/picker.service';
import type { CodeLibelle } from '@app/core/records';

type Open = () => Promise<ModalResult<unknown>>;

/** For developers: every picker, and what it answers. */
@Component({
  selector: 'app-pickers-gallery',
  template: `
    <ion-content class="ion-padding">
      <h1>Pickers</h1>
      @for (picker of pickers; track picker.name) {
        <ion-button size="small" fill="outline" (click)="onOpen(picker.open)">{{ picker.name }}</ion-button>
      }
      <pre data-testid="result">{{ result() | json }}</pre>
    </ion-content>
  `,
  imports: [IonButton, IonContent, JsonPipe],
})
export class PickersGalleryPage {
  private readonly api = inject(ApiService);
  private readonly service = inject(PickerService);

  protected readonly result = signal<ModalResult<unknown> | null>(null);

  protected readonly pickers: readonly { name: string; open: Open }[] = [
    { name: 'Person', open: () => this.search(PickType.Personne, 'common/personnes/getAllPersonnes', true) },
    { name: 'Country', open: () => this.search(PickType.Pays, 'common/pays/filter') },
    { name: 'Nature', open: () => this.search(PickType.Nature, 'expense/frais/natures/1') },
  ];

  protected async onOpen(open: Open): Promise<void> {
    this.result.set(null);
    this.result.set(await open());
  }

  private search(type: PickType, path: string, optional = false): Promise<ModalResult<unknown>> {
    return this.service.openPicker({
      type,
      optional,
      filterFn: (term, numPage) =>
        this.api
          .post<PagedResult<CodeLibelle>>(path, { term, numPage, nombreLignes: type === PickType.Pays ? 600 : 20 })
          .pipe(map((page) => page)),
      ...(type === PickType.Pays && {
        favorisFn: () => this.api.post<PagedResult<CodeLibelle>>(path, { term: 'fra', numPage: 1, nombreLignes: 2 }),
      }),
    });
  }
}
