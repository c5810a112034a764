/*
 * Joins the expenseCommon routes of four features into one list; the router takes the first match,
 * so the order of the spreads counts.
 */
import type { Routes } from '@angular/router';
import { expenseCommon as advances } from '@app/advances/advances.routes';
import { expenseCommon as expenseReports } from '@app/expense-reports/expense-reports.routes';
import { expenseCommon as submission } from '@app/submission/submission.routes';
import { expenseCommon as vehicles } from '@app/vehicles/vehicles.routes';

export default [...expenseReports, ...submission, ...vehicles, ...advances] satisfies Routes;
