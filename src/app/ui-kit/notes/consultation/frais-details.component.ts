/*
 * Lays out an expense as a list of labelled rows, followed by its guests. The rows come ready from
 * fraisRows, which gets the expense, two flags and two services; the template only decides between
 * box, icon and text for each row. With neither rows nor guests the host hides itself, so that no
 * empty card is left on the page.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { FraisSaisi } from '@app/domain/notes/frais-saisi.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FraisInvitesComponent } from './frais-invites.component';
import { fraisRows } from './frais-rows';

/** Everything that was entered for an expense beside its amount, with its guests. */
@Component({
  selector: 'qel-frais-details',
  template: `
    @if (rows().length) {
      <dl>
        @for (row of rows(); track $index) {
          <div [class.half]="row.isHalf">
            <dt class="muted">{{ row.label }}</dt>
            <dd>
              @if (row.isTicked !== undefined) {
                <ion-icon
                  [name]="row.isTicked ? 'checkbox' : 'square-outline'"
                  [attr.aria-label]="(row.isTicked ? 'oui' : 'non') | translate"
                />
              }
              @if (row.icon) {
                <ion-icon aria-hidden="true" [name]="row.icon" />
              }
              @if (row.qelIcon) {
                <i aria-hidden="true" [class]="row.qelIcon"></i>
              }
              {{ row.text }}
            </dd>
          </div>
        }
      </dl>
    }
    @if (frais().listeInvites?.length) {
      <qel-frais-invites [invites]="frais().listeInvites!" />
    }
  `,
  styleUrl: './frais-details.component.scss',
  imports: [FraisInvitesComponent, IonIcon, TranslatePipe],
  host: { class: 'page-card', '[hidden]': '!rows().length && !frais().listeInvites?.length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisDetailsComponent {
  readonly frais = input.required<FraisSaisi>();
  /**
   * Has no booleanAttribute transform, so it must be bound to a boolean, whereas isRejected may
   * also be written as a bare attribute.
   */
  readonly isPerdiem = input(false);
  /** An approver sent it back. */
  readonly isRejected = input(false, { transform: booleanAttribute });

  /**
   * Both services are injected only to be handed to fraisRows, a plain function that injects
   * nothing itself.
   */
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  /**
   * Built again when the expense or a flag changes. Labels and texts come out translated and
   * formatted, so the template must not translate them once more. The number of rows also decides
   * whether the host is hidden.
   */
  protected readonly rows = computed(() => {
    const context = { isPerdiem: this.isPerdiem(), isRejected: this.isRejected() };
    return fraisRows(this.frais(), context, this.translate, this.format);
  });
}
