import { Component } from '@angular/core';

/** Photos, where the phone shows the application only some of them. */
@Component({ selector: 'app-pick-limited-library-photo', template: '' })
export class PickLimitedLibraryPhotoComponent {}
