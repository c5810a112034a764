/*
 * Puts answers in several envelope forms through `accepted` and `reasonOf`, and checks which count
 * as a yes and whose words end up in the message.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Refusal, accepted, reasonOf } from './refusal';

it.each([
  [{ success: true, data: 7 }, 7],
  [{ status: 'success', sData: 0 }, 0],
  [{ status: 0, messages: [{ message: 'done' }] }, undefined],
])('hands back the data of %j', (answer, data) => {
  expect(accepted<number>(answer)).toBe(data);
});

// An empty `message` gives way to `errorMessages`, joined with spaces, and an answer without words
// of its own to `fData`. A string there has no such fields, so the message stays empty. With
// neither `success` nor `status`, {} is a no.
it.each([
  [{ success: false, message: 'Closed' }, 'Closed'],
  [{ success: false, message: '', errorMessages: ['No date.', 'No amount.'] }, 'No date. No amount.'],
  [{ status: 'fail', fData: { message: 'Closed' } }, 'Closed'],
  [{ status: 'error', fData: { typeErreur: 2, errorMessages: ['Used'] } }, 'Used'],
  [{ status: 'fail', fData: 'GED_16' }, ''],
  [{ status: 2, messages: [{ message: 'No signatory.' }, { message: 'No date.' }] }, 'No signatory. No date.'],
  [{ status: 1, messages: null }, ''],
  [{}, ''],
])('throws the no of %j with its words', (answer, words) => {
  expect(() => accepted(answer)).toThrow(new Refusal(words));
});

it.each([
  ['an answer with an error status', { status: 400, error: { message: 'Closed' } }, 'Closed'],
  ['a page of the web server', { status: 502, error: '<html>' }, ''],
  ['no answer', { status: 0, error: new TypeError('Failed to fetch') }, ''],
])('finds the words in %s', (_, response, words) => {
  expect(reasonOf(new HttpErrorResponse(response))).toBe(words);
});
