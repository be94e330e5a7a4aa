// What runs inside the server: the rule for writing, and the game's two functions.
const { writtenByPlayers } = require('./collections');

const Longest = { username: 64, qq: 32, skinInfo: 1000, swordInfo: 400000 };   // bytes
const ShortestFight = 14000;   // ms; the game sends no shorter one
const refuse = reason => { throw new Parse.Error(Parse.Error.OPERATION_FORBIDDEN, reason); };

const isNameTaken = object =>
  new Parse.Query('user').equalTo('username', object.get('username') ?? '').notEqualTo('objectId', object.id).first({ useMasterKey: true });

for (const collection of writtenByPlayers) {
  Parse.Cloud.beforeSave(collection, async ({ object, original, user, master }) => {
    if (master) return;
    // The body of a change can name another id than its address.
    if (!user || object.id !== user.id || (original && original.id !== user.id)) refuse('not your document');
    if (object.has('ACL') || object.getACL()) refuse('documents have no rights of their own');
    if (Object.entries(Longest).some(([field, most]) => Buffer.byteLength(object.get(field) ?? '') > most)) refuse('too long');
    const time = object.get('time');
    if (collection !== 'user' && !(Number.isInteger(time) && time >= ShortestFight && time < 2 ** 31)) refuse('no time');
    if (collection === 'user' && (await isNameTaken(object))) refuse('somebody else has this name');
    if (collection === 'leaderboard_301') object.set('owner', user);
  });
}

// Enough for a family behind one address.
const MostNewAccounts = 20, CountedFor = 600000;   // ms
const newAccounts = new Map();   // by address

function countAccount(address) {
  if (address === '127.0.0.1') return;
  const count = newAccounts.get(address) ?? 0;
  if (count >= MostNewAccounts) throw new Parse.Error(Parse.Error.REQUEST_LIMIT_EXCEEDED, 'too many new accounts');
  if (count === 0) setTimeout(() => newAccounts.delete(address), CountedFor).unref();
  newAccounts.set(address, count + 1);
}

// Devices sign in without a name, and with an id that the server has drawn. This is asked for new accounts only.
Parse.Cloud.beforeSave(Parse.User, ({ object, master, ip }) => {
  if (master) return;
  if (object.id || object.get('objectId') || !object.get('authData')?.anonymous) refuse('no such sign-in');
  countAccount(ip);
});

const done = data => ({ code: 1, msg: '', data });
const failed = msg => ({ code: 0, msg });

Parse.Cloud.define('giftCode', async ({ params: { command, inputCode, type = '' }, user, context }) => {
  if (command !== 'useGiftCode' || typeof inputCode !== 'string') return failed('兑换码无效');
  const code = await new Parse.Query('gift_code').equalTo('objectId', inputCode).first({ useMasterKey: true });
  if (!code || code.get('type') !== type) return failed('兑换码无效');
  const attempt = `${user.id} ${context?.attempt ?? crypto.randomUUID()}`;
  try {
    // Of two who try at once, the database takes the id from one only.
    await Parse._request('POST', 'classes/used_gift_code', { objectId: code.id, attempt }, { useMasterKey: true });
  } catch (error) {
    if (error.code !== Parse.Error.DUPLICATE_VALUE) throw error;
    // Whoever never got the answer asks again as the same attempt.
    const used = await new Parse.Query('used_gift_code').get(code.id, { useMasterKey: true });
    if (used.get('attempt') !== attempt) return failed('兑换码已被使用');
  }
  return done(true);
}, { requireUser: true });

Parse.Cloud.define('dailyActivity', ({ params }) => (params.command === 'oppoSubscribe' ? done('') : failed('未知命令')),
  { requireUser: true });
