import { Pipe, PipeTransform, inject } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';

/** Address of a frame. One that could run a script within the application's own rights shows an empty page. */
@Pipe({ name: 'safeUrl' })
export class SafeUrlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(address: string | null | undefined): SafeResourceUrl {
    return this.sanitizer.bypassSecurityTrustResourceUrl(isHarmless(address) ? address! : 'about:blank');
  }
}

function isHarmless(address: string | null | undefined): boolean {
  if (!address) return false;
  try {
    const url = new URL(address, document.baseURI);
    return (
      url.protocol === 'https:' ||
      url.protocol === 'blob:' ||
      /^data:application\/pdf[;,]/i.test(address.trim()) ||
      url.origin === window.location.origin
    );
  } catch {
    return false;
  }
}
