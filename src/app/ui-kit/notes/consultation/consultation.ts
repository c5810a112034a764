import { FraisAlertesComponent } from './frais-alertes.component';
import { FraisDepassementComponent } from './frais-depassement.component';
import { FraisDetailsComponent } from './frais-details.component';
import { FraisJustifsComponent } from './frais-justifs.component';
import { FraisPerdiemComponent } from './frais-perdiem.component';
import { FraisResumeComponent } from './frais-resume.component';
import { FraisTrajetComponent } from './frais-trajet.component';
import { FraisTvaComponent } from './frais-tva.component';

/** The pieces of which every view of one whole expense is made. */
export const CONSULTATION = [
  FraisAlertesComponent,
  FraisDepassementComponent,
  FraisDetailsComponent,
  FraisJustifsComponent,
  FraisPerdiemComponent,
  FraisResumeComponent,
  FraisTrajetComponent,
  FraisTvaComponent,
] as const;

// The compiler finds what an array brings along only if it is exported beside it.
export {
  FraisAlertesComponent,
  FraisDepassementComponent,
  FraisDetailsComponent,
  FraisJustifsComponent,
  FraisPerdiemComponent,
  FraisResumeComponent,
  FraisTrajetComponent,
  FraisTvaComponent,
};
