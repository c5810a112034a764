/*
 * Joins the expenseSaisie routes of five features into one list. Where two paths could match the
 * same address, the feature spread earlier wins.
 */
import type { Routes } from '@angular/router';
import { expenseSaisie as advances } from '@app/advances/advances.routes';
import { expenseSaisie as expenseEntry } from '@app/expense-entry/expense-entry.routes';
import { expenseSaisie as expenseReports } from '@app/expense-reports/expense-reports.routes';
import { expenseSaisie as perDiem } from '@app/per-diem/per-diem.routes';
import { expenseSaisie as submission } from '@app/submission/submission.routes';

export default [...expenseReports, ...expenseEntry, ...perDiem, ...submission, ...advances] satisfies Routes;
