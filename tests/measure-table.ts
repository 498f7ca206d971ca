import { basename, dirname } from 'node:path';

import type { Reporter, TestCase, TestError, TestResult } from '@playwright/test/reporter';

import type { Figure } from './measure.ts';

const line = (mark: string, figure: string, limit: string, name: string) =>
  console.log(`${mark} ${figure.padStart(10)} ${limit.padStart(10)}   ${name}`);

/** Prints a line for each figure, and why a case broke off. */
export default class MeasureTable implements Reporter {
  onBegin() {
    line(' ', 'figure', 'limit', 'case');
  }

  onTestEnd({ title, location }: TestCase, { annotations, errors }: TestResult) {
    const name = `${basename(dirname(location.file))}: ${title}`;
    for (const { description } of annotations.filter(({ type }) => type === 'figure')) {
      const { what, value, limit, unit }: Figure = JSON.parse(description!);
      line(value <= limit ? '✓' : '✗', `${value} ${unit}`, `${limit} ${unit}`, `${name}, ${what}`);
    }
    for (const error of errors.filter(({ message }) => !message?.includes('over its limit'))) {
      line('✗', '', '', name);
      this.onError(error);
    }
  }

  onError({ stack, message, value }: TestError) {
    console.log(stack ?? message ?? value);
  }
}
