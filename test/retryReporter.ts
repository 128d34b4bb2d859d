import type { Reporter, TestModule, Vitest } from 'vitest/node';

/** Lists the tests that only passed when they were retried, with the errors of the first attempt. */
export class RetryReporter implements Reporter {
  private logger?: Vitest['logger'];

  onInit({ logger }: Vitest) {
    this.logger = logger;
  }

  onTestRunEnd(modules: readonly TestModule[]) {
    const tests = modules.flatMap(({ children }) => [...children.allTests()]);
    const flaky = tests.filter((test) => test.diagnostic()?.flaky);
    if (flaky.length) this.logger?.error(` Passed only when retried: ${flaky.length}\n`);
    for (const test of flaky) {
      this.logger?.error(` ${test.module.relativeModuleId} > ${test.fullName}`);
      for (const error of test.result().errors ?? []) {
        this.logger?.printError(error, { project: test.project, showCodeFrame: false });
      }
    }
  }
}
