/*
 * Shows the first-use card about making a note, in the variant that the required type input names.
 * The type picks picture, icon, title and text from a constant table, and the card component draws
 * them. When the card reports its button, the modal closes itself with the role 'submit'.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TypeOnBoardMaNote } from '@app/domain/home/onboarding.records';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { OnboardCardComponent } from './onboard-card.component';

interface Explanation {
  image: string;
  icon: string;
  title: TextKey;
  text: TextKey;
}

/**
 * The Record type makes the compiler demand an entry for each member of TypeOnBoardMaNote, so the
 * lookup by type has no undefined case to handle.
 */
const EXPLANATIONS: Readonly<Record<TypeOnBoardMaNote, Explanation>> = {
  [TypeOnBoardMaNote.FaireMaNoteZeroNote]: {
    image: 'assets/icon/onboard-new-report.svg',
    icon: 'create',
    title: 'creationNote',
    text: 'onBoardFaireMaNoteDescription1',
  },
  [TypeOnBoardMaNote.FaireMaNotePlusieursNotes]: {
    image: 'assets/icon/onboard-choose-report.svg',
    icon: 'copy',
    title: 'mesNotes',
    text: 'onBoardFaireMaNoteDescription3',
  },
  [TypeOnBoardMaNote.DepuisLaNav]: {
    image: 'assets/icon/onboard-reports.svg',
    icon: 'copy',
    title: 'mesNotes',
    text: 'onBoardFaireMaNoteDescription4',
  },
};

@Component({
  selector: 'qel-onboard-faire-ma-note',
  template: `
    @let shown = explanation();
    <qel-onboard-card [image]="shown.image" [icon]="shown.icon" [title]="shown.title" (submitted)="onSubmit()">
      <p>
        <span [innerHTML]="shown.text | translate"></span>
        @if (type() === Type.FaireMaNoteZeroNote) {
          <b> * </b><span [innerHTML]="'onBoardFaireMaNoteDescription2' | translate"></span>
        }
      </p>
    </qel-onboard-card>
  `,
  imports: [OnboardCardComponent, TranslatePipe],
})
export class OnboardFaireMaNoteComponent {
  readonly type = input.required<TypeOnBoardMaNote>();

  private readonly ownWindow = inject(OwnWindow);

  protected readonly Type = TypeOnBoardMaNote;
  protected readonly explanation = computed(() => EXPLANATIONS[this.type()]);

  protected onSubmit(): void {
    // OnBoardService.explain stores its key for the role 'submit' alone; closed in another way,
    // the card stays due.
    void this.ownWindow.close(undefined, 'submit');
  }
}
