import type { Reporter, TestCase, TestResult } from '@playwright/test/reporter';

/** One line for each test, with what it noted of itself. */
export default class Notes implements Reporter {
  onTestEnd({ title }: TestCase, { status, annotations, error }: TestResult): void {
    const notes = annotations.map(({ description }) => description).join(' | ');
    console.log(`${status === 'passed' ? '✓' : '✗'} ${title}\n    ${notes}`);
    if (error) console.log(error.message);
  }
}
