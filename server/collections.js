// The collections with their fields, indexes and who may do what. Whatever is not allowed here takes the master key.
const battles = require('./battles');

const text = { type: 'String' }, number = { type: 'Number' };
const owner = { type: 'Pointer', targetClass: '_User' };
const all = { '*': true }, signedIn = { requiresAuthentication: true };
const closed = { get: {}, find: {}, count: {}, create: {}, update: {}, delete: {}, addField: {} };
const readOnly = { ...closed, get: all, find: all, count: all };
// cloud.js sees to it that each writes only the document with their own id.
const ownRow = { ...readOnly, create: signedIn, update: signedIn };

const board = (className, fields, classLevelPermissions = ownRow) => ({
  className, classLevelPermissions, fields: { time: number, ...fields }, indexes: { [`${className}_time`]: { time: 1 } },
});
const looks = { skinInfo: text, swordInfo: text };
const TimedActivity = 301;

const written = [
  { className: 'user', fields: { username: text }, indexes: { user_username: { username: 1 } }, classLevelPermissions: ownRow },
  board('leaderboard', looks),
  board(`leaderboard_${TimedActivity}`, { qq: text, owner }, { ...ownRow, protectedFields: { '*': ['qq'], 'userField:owner': [] } }),
  ...battles.filter(({ id }) => id !== TimedActivity).map(({ id }) => board(`leaderboard_${id}`)),
];

exports.writtenByPlayers = written.map(({ className }) => className);
exports.definitions = [
  ...written,
  board('leaderboard_yesterday', looks, readOnly),
  { className: 'server_config', classLevelPermissions: readOnly,
    fields: { dailyChallengeId: number, dailyChallengeStartTime: number, boardIsOld: { type: 'Boolean' }, startTime: number, endTime: number } },
  { className: 'past_race', fields: { player: text, time: number, qq: text, endTime: number }, classLevelPermissions: closed },
  { className: 'gift_code', fields: { type: text }, classLevelPermissions: closed },
  { className: 'used_gift_code', fields: { attempt: text }, classLevelPermissions: closed },
  { className: '_User', fields: {}, classLevelPermissions: { ...closed, create: all } },
  ...['_Role', '_Session', '_Installation'].map(className => ({ className, fields: {}, classLevelPermissions: closed })),
];
