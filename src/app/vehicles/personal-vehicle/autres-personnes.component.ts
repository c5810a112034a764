/*
 * Shows and edits the list of people inside the vehicle form. The list has no copy here: it is
 * derived from the form store, and adding or removing sends a whole new list to the store, from
 * which the display then follows. Read-only use hides both kinds of change, and the block vanishes
 * altogether if there is nobody to show. The contact buttons wait for a separate answer from the
 * contact service.
 */
import { Component, booleanAttribute, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Personne } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ContactButtonComponent } from '@app/ui-kit/widgets/contact-button.component';
import { VehicleFormStore } from './vehicle-form.store';

/** Who else drives a personal vehicle. */
@Component({
  selector: 'app-autres-personnes',
  template: `
    @if (personnes().length || !readOnly()) {
      <div class="people">
        <p class="muted">{{ field()?.libelleField }}</p>
        @for (personne of personnes(); track personne.id) {
          <div class="person">
            <span>{{ personne.prenom }} {{ personne.nom }}</span>
            @if (hasContacts()) {
              <qel-contact-button (click)="onContact(personne)" />
            }
            @if (canRemove()) {
              <ion-button
                fill="clear"
                color="danger"
                shape="round"
                [attr.aria-label]="('supprimer' | translate) + ' ' + personne.prenom + ' ' + personne.nom"
                (click)="onSupprimerPersonne(personne)"
              >
                <ion-icon slot="icon-only" name="close-circle" aria-hidden="true" />
              </ion-button>
            }
          </div>
        }
        @if (!readOnly()) {
          <ion-button fill="clear" expand="block" [disabled]="store.isOver()" (click)="onAjouterPersonne()">
            <ion-icon slot="start" name="person-add-outline" aria-hidden="true" />
            {{ 'ajouterPersonneApp' | translate }}
          </ion-button>
        }
      </div>
    }
  `,
  styles: `
    .people {
      margin-block: var(--space-2);
      padding: var(--space-2) var(--space-4);
      border: 1px solid var(--color-border);
      border-radius: var(--radius-m);
      background: var(--color-surface);
    }
    p {
      margin: 0;
      font-size: var(--text-s);
    }
    .person {
      display: flex;
      align-items: center;
      min-height: var(--touch);
    }
    span {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
  imports: [ContactButtonComponent, IonButton, IonIcon, TranslatePipe],
})
export class AutresPersonnesComponent {
  private readonly contacts = inject(ContactCardService);
  private readonly filters = inject(FilterDataService);
  private readonly picker = inject(PickerService);
  private readonly translate = inject(TranslateService);
  protected readonly store = inject(VehicleFormStore);

  readonly readOnly = input(false, { transform: booleanAttribute });

  /**
   * No contact button is shown until the service has said that cards are displayed.
   */
  protected readonly hasContacts = signal(false);
  protected readonly field = computed(() => this.store.form.value()?.affPersonnesField);
  /**
   * Falls back to an empty list while the form is loading or the field has no value, so the
   * methods below need no check of their own.
   */
  protected readonly personnes = computed(() => this.field()?.value ?? []);
  /**
   * An exit date of any kind, even one still to come, stops removal, whereas the button for adding
   * is disabled by the store's own isOver.
   */
  protected readonly canRemove = computed(() => !this.readOnly() && !this.store.form.value()?.dateSortieField.value);

  constructor() {
    void this.contacts.displayed().then((displayed) => this.hasContacts.set(displayed));
  }

  protected async onAjouterPersonne(): Promise<void> {
    const { data, role } = await this.picker.openPicker<Personne>({
      type: PickType.PersoneVehicule,
      optional: !this.field()?.isObligatoire,
      optionalTitle: this.translate.translate('aucun'),
      filterFn: (term, page) => this.filters.filterPersonneVehicule(term, page),
      formatterFn: ({ prenom, nom }) => `${prenom} ${nom}`,
    });
    // Three cases change nothing: the picker was left without a selection, the selection holds no
    // person, or the person is already there. With ids 3 and 8 in the list, picking 8 again ends
    // here, which also keeps the ids unique for the template's tracking.
    if (role !== 'select' || !data || this.personnes().some(({ id }) => id === data.id)) return;
    // Builds a new array instead of pushing into the present one, which belongs to the form and
    // whose change in place the signals would not notice. The store takes the bare list, not the
    // field around it.
    this.store.change({ affPersonnesField: [...this.personnes(), data] });
  }

  protected onSupprimerPersonne({ id }: Personne): void {
    // Removes by id, not by object, so it does not matter which copy of the person the template
    // passes. Taking the last one away leaves an empty list.
    this.store.change({ affPersonnesField: this.personnes().filter((each) => each.id !== id) });
  }

  protected onContact(personne: Personne): void {
    void this.contacts.show({ personne });
  }
}
