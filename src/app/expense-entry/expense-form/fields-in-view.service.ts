import { ElementRef, Injectable, inject } from '@angular/core';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { DeviceService } from '@app/phone/device.service';

/** The page is drawn anew, and the keyboard gone, by then. */
const DELAY = 100;

/** The field that each change is followed to: a clock or a picker lay over it. */
const FOLLOWED: Partial<Record<ChampFrais, string>> = {
  [ChampFrais.Devise]: 'montant',
  [ChampFrais.HeureArrivee]: 'heureArrivee',
  [ChampFrais.HeureDepart]: 'heureDepart',
};

/** An iPhone moves the page when its keyboard goes. */
const FOLLOWED_ON_IOS: Partial<Record<ChampFrais, string>> = {
  ...FOLLOWED,
  [ChampFrais.City]: 'city',
  [ChampFrais.Cours]: 'uniteCours',
  [ChampFrais.DistancierFrom]: 'from',
  [ChampFrais.DistancierRoundTrip]: 'to',
  [ChampFrais.DistancierTo]: 'to',
  [ChampFrais.Dossier]: 'dossier1',
  [ChampFrais.Dossier2]: 'dossier2',
  [ChampFrais.Dossier3]: 'dossier3',
  [ChampFrais.Exceptionnel]: 'exceptionnel',
  [ChampFrais.Lieu]: 'lieu',
  [ChampFrais.MontantReel]: 'montant',
  [ChampFrais.Nombre]: 'nombre',
  [ChampFrais.NombreLitres]: 'nombreLitres',
  [ChampFrais.NonComptabilise]: 'nonComptabilise',
  [ChampFrais.NonPaye]: 'nonPaye',
  [ChampFrais.Pays]: 'pays',
  [ChampFrais.Time]: 'time',
  [ChampFrais.TrajetType]: 'trajetsType',
  [ChampFrais.Unite]: 'uniteCours',
  [ChampFrais.Vehicule]: 'vehicule',
};

/** Scrolls the fields of the page that provides it. */
@Injectable()
export class FieldsInViewService {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isIos = inject(DeviceService).phoneSystem === 'ios';

  /** The topmost of the fields, under the header. */
  show(...names: string[]): void {
    this.scroll(names, 'start');
  }

  /** A field in sight stays where it is, and who is typing in another is left alone. */
  follow(change: ChampFrais | null): void {
    const name = change && (this.isIos ? FOLLOWED_ON_IOS : FOLLOWED)[change];
    if (name) this.scroll([name], 'nearest');
  }

  followOnIos(name: string): void {
    if (this.isIos) this.scroll([name], 'nearest');
  }

  private scroll(names: string[], block: 'nearest' | 'start'): void {
    setTimeout(() => {
      const fields = [...this.page.querySelectorAll('[name]')];
      const field = fields.find((each) => names.includes(each.getAttribute('name')!));
      const isTyping = this.page.querySelector(':is(input, textarea):focus');
      if (field && (block === 'start' || !isTyping || field.contains(isTyping))) {
        field.scrollIntoView({ block, behavior: 'smooth' });
      }
    }, DELAY);
  }
}
