/*
 * Runs a form against a simulated back end held in memory. A control's change passes through
 * `changes.run` to that back end, which returns the full list of fields, and the template draws
 * what `changes.form()` holds. The button receives both the form and its changes, and a toast
 * tells of success or names what is invalid.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { ToastService } from '@app/core/overlays/toast.service';
import { FormControlsModule } from '../controls/form-controls.module';
import { FormChanges } from '../forms/form-changes';
import { SampleBackEnd, type SampleField } from './sample-back-end';

/** The whole road of a form: each change goes out alone, and the answer redraws every field. */
@Component({
  selector: 'app-sample-form',
  template: `
    <form [formGroup]="form" data-testid="sample-form">
      @for (field of changes.form(); track field.name) {
        <qel-form-field
          *qelFormField="field.name; config: field"
          [template]="field.control === 'checkbox' ? 'inline' : 'full'"
        >
          @switch (field.control) {
            @case ('text') {
              <qel-form-text (qelChange)="change(field.name, $event)" />
            }
            @case ('number') {
              <qel-form-number (qelChange)="change(field.name, $event)" />
            }
            @case ('checkbox') {
              <qel-form-checkbox (qelChange)="change(field.name, $event)" />
            }
            @case ('textarea') {
              <qel-form-textarea (qelChange)="change(field.name, $event)" />
            }
          }
        </qel-form-field>
      }
      <ion-button
        expand="block"
        [group]="form"
        [changes]="changes"
        (qelSubmit)="toast.success('Saved')"
        (invalid)="toast.error('To correct: ' + $event.join(', '))"
      >
        Save
      </ion-button>
    </form>
  `,
  imports: [FormControlsModule, IonButton],
})
export class SampleFormComponent implements OnInit {
  protected readonly toast = inject(ToastService);

  /**
   * The back end lists eight fields of its own, hidden ones included, so 7 adds none. A size of 50
   * would add champ9 to champ50.
   */
  readonly size = input(7);

  protected readonly form = new FormGroup({});
  protected readonly changes = new FormChanges<SampleField[]>();
  private backEnd!: SampleBackEnd;

  /**
   * Inputs are not yet set in the constructor, where size() would give 7 whatever the parent asked
   * for. The size is read once, so a later change has no effect.
   */
  ngOnInit(): void {
    this.backEnd = new SampleBackEnd(this.size());
    this.changes.open(this.backEnd.form());
  }

  protected change(name: string, value: unknown): void {
    void this.changes.run(async () => {
      // A refusal throws here, so no mark is set and the error goes to `changes.run`. Entering
      // 'panne' shows this after 300 ms.
      const answer = await this.backEnd.change(name, value);
      // From here on `npm run bench` counts the time.
      performance.mark('answer');
      return answer;
    });
  }
}
