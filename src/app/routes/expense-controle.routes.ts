/*
 * Joins the expenseControle routes of two features, those of expense control being tried first.
 */
import type { Routes } from '@angular/router';
import { expenseControle as advances } from '@app/advances/advances.routes';
import { expenseControle as expenseControl } from '@app/expense-control/expense-control.routes';

export default [...expenseControl, ...advances] satisfies Routes;
