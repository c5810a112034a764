import { type OperatorFunction, map } from 'rxjs';
import type { PagedResult } from '@app/core/http/envelopes';

/** An empty page stands in for a model that could not be loaded: saved as it is, it would empty the profile. */
export const loadedModel = <Model extends object>(): OperatorFunction<Model | PagedResult<never>, Model> =>
  map((model) => {
    if ('pagination' in model) throw new Error('an empty page in place of the model');
    return model;
  });
