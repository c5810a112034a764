/*
 * Lets the user pick a nature, vehicle, file, date or address, and hands the choice to the store,
 * which sends it. What holds for all journeys goes out as a header field; what holds for one names
 * that journey by its index. The methods for one journey answer true only when the change went
 * through, which the page uses to decide whether to scroll to the card.
 */
import { Injectable, inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import type { CodeLibelle } from '@app/core/records';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { FormatService } from '@app/domain/format/format.service';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { onePage } from '@app/domain/reference/local-filters';
import type { Adresse, Nature, Vehicule } from '@app/domain/reference/reference.records';
import { adresseEntry, fullAdresse } from '@app/ui-kit/controls/adresses/adresse-entry';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { AssistantKmService } from './assistant-km.service';
import { JourneysStore } from './journeys.store';

/** What the user chooses for all journeys or for one of them. Each choice goes to the back-end at once. */
@Injectable()
export class JourneyChoicesService {
  private readonly actions = inject(ActionService);
  private readonly filters = inject(FilterDataService);
  private readonly format = inject(FormatService);
  private readonly modals = inject(ModalService);
  private readonly picker = inject(PickerService);
  private readonly service = inject(AssistantKmService);
  private readonly store = inject(JourneysStore);
  private readonly translate = inject(TranslateService);

  async chooseNature(natures: Nature[]): Promise<void> {
    const nature = await this.pick<Nature>({
      type: PickType.Nature,
      // The natures are handed in by the caller, so the search runs over that list and its result
      // is wrapped to look like an answer from the back-end.
      filterFn: (term) => of(onePage(this.filters.filterNaturesLocal(term, natures))),
      formatterFn: (item) => this.format.formatNature(item),
    });
    // Turning back and choosing none both end here without a change.
    if (nature) await this.changeAll(ChampFrais.Nature, nature.id);
  }

  async chooseVehicule(type: number): Promise<void> {
    const vehicule = await this.pick<Vehicule>({
      type: PickType.Vehicule,
      filterFn: (term, page) => this.filters.getVehiculesPagination(term, page, type, null, true, true),
      formatterFn: ({ numPlaque }) => numPlaque,
    });
    if (vehicule) await this.changeAll(ChampFrais.Vehicule, vehicule.id);
  }

  async chooseDossier(index: number, isMandatory: boolean): Promise<boolean> {
    const dossier = await this.pick<CodeLibelle>({
      type: PickType.Dossier,
      optional: !isMandatory,
      optionalTitle: this.translate.translate('noDossier'),
      filterFn: (term, page) => this.filters.filterDossier1(term, page),
    });
    // Only undefined means that the user turned back. Null is a choice too: it goes out and
    // empties the file of this journey, so a plain truthiness check would lose it.
    return (
      dossier !== undefined &&
      this.store.change(() => this.service.onChangeTrajetField(index, ChampFrais.Dossier, dossier))
    );
  }

  async chooseDate(index: number, value: string | null): Promise<boolean> {
    const { data, role } = await chooseDate(this.modals, { presentation: 'date', value });
    // A dialog closed in any other way, or without a date, sends nothing and gives false.
    return (
      role === 'select' &&
      !!data &&
      this.store.changeAndTell(() => this.service.onChangeTrajetField(index, ChampFrais.Date, data))
    );
  }

  async chooseAdresse(index: number, isDeparture: boolean): Promise<boolean> {
    const entry = await this.actions.run(() => adresseEntry(this.filters, this.translate, { isDeparture }));
    // Without an entry no picker opens, and the method ends with false.
    const chosen = entry && (await this.pick<Adresse>(entry));
    const champ = isDeparture ? ChampFrais.DistancierFrom : ChampFrais.DistancierTo;
    // The full address is fetched inside the change, so that fetching and sending count as one
    // step. If the fetch fails, the journey's field is not sent at all.
    return (
      !!chosen &&
      this.store.change(() =>
        fullAdresse(this.filters, chosen).pipe(
          switchMap((adresse) => this.service.onChangeTrajetField(index, champ, adresse)),
        ),
      )
    );
  }

  private changeAll(champ: ChampFrais.Nature | ChampFrais.Vehicule, id: number): Promise<boolean> {
    return this.store.changeAndTell(() => this.service.onChangeBandeauField(champ, id));
  }

  /** Null for none, and nothing at all when the user turned back. */
  private async pick<T>(entry: PickerEntry<T>): Promise<T | null | undefined> {
    const { data, role } = await this.picker.openPicker(entry);
    // The role decides, not the data: "select" without data becomes null, while any other role
    // gives undefined even if data came along.
    return role === 'select' ? (data ?? null) : undefined;
  }
}
