import type { Reporter, TestCase, TestError, TestResult } from '@playwright/test/reporter';
import { test } from '../e2e/app';

export interface Row {
  what: string;
  /** With its unit. */
  figure: string;
  reference?: string;
  /** What is compared with the aim: a size, or the figure divided by its reference. */
  value: number;
  atMost: number;
  unit?: 'KB';
}

const TYPE = 'row';

/** Adds a row to the table that is printed at the end. */
export const report = (row: Row): void => {
  test.info().annotations.push({ type: TYPE, description: JSON.stringify(row) });
};

const written = (value: number, unit?: string): string => {
  if (unit) return `${value.toFixed(1)} ${unit}`;
  return Number.isInteger(value) ? String(value) : value.toFixed(2);
};

const line = (cells: readonly string[]): string => `| ${cells.join(' | ')} |`;

/** Prints what the measures have reported, ready to be pasted into the README. */
export default class Table implements Reporter {
  private readonly rows: Row[] = [];
  private readonly started = Date.now();

  printsToStdio = (): boolean => true;

  onStdOut(chunk: string | Buffer): void {
    process.stdout.write(chunk);
  }

  onError({ message }: TestError): void {
    console.error(message);
  }

  onTestEnd({ title }: TestCase, { annotations, status, errors, duration }: TestResult): void {
    console.log(`${title}: ${(duration / 1000).toFixed(0)} s`);
    if (status !== 'passed') for (const { message } of errors) console.error(`${title} failed: ${message}`);
    for (const { type, description } of annotations) {
      if (type === TYPE && description) this.rows.push(JSON.parse(description));
    }
  }

  onEnd(): void {
    const head = ['What', 'App', 'Reference', 'Result', 'To reach'];
    const lines = this.rows.map(({ what, figure, reference = '', value, atMost, unit }) =>
      line([
        what,
        figure,
        reference,
        `${written(value, unit)} ${value <= atMost ? '✓' : '✗'}`,
        `at most ${written(atMost, unit)}`,
      ]),
    );
    console.log(['', line(head), line(head.map(() => '---')), ...lines].join('\n'));
    console.log(`\nMeasured in ${((Date.now() - this.started) / 1000).toFixed(0)} s.`);
  }
}
