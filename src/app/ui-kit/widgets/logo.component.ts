import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The product's name; the theme chooses between its dark and its light drawing. */
@Component({
  selector: 'qel-logo',
  template: `
    <img class="on-light" src="assets/icon/varlo-movra.svg" alt="Varlo Pelorin" />
    <img class="on-dark" src="assets/icon/varlo-movra-blanc.svg" alt="Varlo Pelorin" />
  `,
  styles: `
    img {
      display: block;
      height: 32px;
    }
    .on-dark,
    :host-context(.dark-theme) .on-light {
      display: none;
    }
    :host-context(.dark-theme) .on-dark {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LogoComponent {}
