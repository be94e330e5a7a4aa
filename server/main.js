// Parse Server as the game needs it. ./start runs this.
const { readFileSync } = require('node:fs');
const { ParseServer } = require('parse-server');
const { PostgresStorageAdapter } = require('parse-server/lib/Adapters/Storage/Postgres/PostgresStorageAdapter');
const { FilesAdapter } = require('parse-server/lib/Adapters/Files/FilesAdapter');
const { definitions } = require('./collections');
const { turnDailyChallenge } = require('./daily');

const { ARENA_DATA, ARENA_HOST, ARENA_PORT } = process.env;

// One turn after the other, however long it takes.
async function keepTurning() {
  await turnDailyChallenge(Parse).catch(error => console.error(error.message));
  setTimeout(keepTurning, 2000).unref();
}

async function main() {
  await ParseServer.startApp({
    appId: 'arena-show',
    masterKey: readFileSync(`${ARENA_DATA}/master-key`, 'utf8'),
    masterKeyIps: ['127.0.0.1', '::1'],
    host: ARENA_HOST,
    port: Number(ARENA_PORT),
    mountPath: '/parse',
    serverURL: `http://127.0.0.1:${ARENA_PORT}/parse`,
    databaseAdapter: new PostgresStorageAdapter({ uri: 'postgres://arena@localhost/postgres', databaseOptions: { host: `${ARENA_DATA}/database` } }),
    cloud: `${__dirname}/cloud.js`,
    schema: { definitions, lockSchemas: false },
    trustProxy: 'loopback',   // whoever comes through one on this machine counts by their own address
    allowClientClassCreation: false,
    allowCustomObjectId: true,
    filesAdapter: new FilesAdapter(),   // the game keeps no files
    fileUpload: { enableForPublic: false, enableForAnonymousUser: false, enableForAuthenticatedUser: false },
    maxUploadSize: '1mb',
    maxLimit: 100,
    requestComplexity: { includeDepth: 1, includeCount: 1, subqueryDepth: 1, queryDepth: 3, batchRequestLimit: 10 },
    // What players send, codes and contact numbers among it, stays out of the log.
    logsFolder: null,
    logLevel: 'error',
    silent: true,
  });
  await turnDailyChallenge(Parse);
  keepTurning();
  console.log(`The server is at http://${ARENA_HOST}:${ARENA_PORT}/parse`);
}

main().catch(error => {
  console.error(error);
  process.exit(1);
});
