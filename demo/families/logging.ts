import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { forAnyone } from '../core/routes';

const levels = ['DEBUG', 'INFO', 'WARN', 'ERROR'];

/** Validates a log record. Tests can read it from the log of all requests, so it isn't stored here. */
function validateRecord(record: unknown) {
  const { level, ak } = validateFields(record, {
    message: 'text',
    level: 'text',
    env: 'text',
    v: 'text',
    ak: 'text',
    serviceType: 'text',
    project: 'text',
  });
  if (!levels.includes(level)) throw new HttpError(400, `"level" must be ${levels.join(', ')}`);
  if (!/^.{0,4}\*{4}$/.test(ak)) {
    throw new HttpError(400, '"ak" must not contain the whole API key');
  }
}

function parseLines(envelope: unknown): unknown[] {
  try {
    return String(envelope)
      .split('\n')
      .map((line) => JSON.parse(line));
  } catch {
    throw new HttpError(400, 'An envelope has a JSON record on each line');
  }
}

export const loggingRoutes = [
  forAnyone.post('/logging', ({ body }) => validateRecord(body)),
  forAnyone.get('/logging', ({ query }) => validateRecord(Object.fromEntries(query))),

  /**
   * Receives crash reports. The first line is the header of the whole envelope. Each report has two
   * more lines: a header and its content.
   */
  forAnyone.post('/crash-reports/api/1/envelope/', ({ world, query, body }) => {
    if (query.get('sentry_key') !== world.secrets.crashReports) {
      throw new HttpError(403, 'The key is not known');
    }
    const [header, ...reports] = parseLines(body);
    const { event_id } = validateFields(header, { event_id: 'text?' });
    if (reports.length === 0 || reports.length % 2 > 0) {
      throw new HttpError(400, 'The envelope is not complete');
    }
    for (const [index, line] of reports.entries()) {
      validateFields(line, index % 2 === 0 ? { type: 'text' } : {});
    }
    return { id: event_id };
  }),
];
