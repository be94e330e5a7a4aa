// See ./operate.
const { readFileSync } = require('node:fs');
const { randomBytes } = require('node:crypto');
const Parse = require('parse/node');

const { ARENA_DATA, ARENA_PORT } = process.env;
Parse.initialize('arena-show', null, readFileSync(`${ARENA_DATA}/master-key`, 'utf8'));
Parse.serverURL = `http://127.0.0.1:${ARENA_PORT}/parse`;
Parse.allowCustomObjectId = true;
const master = { useMasterKey: true };

async function makeCodes(type, count = 1) {
  for (let i = 0; i < count; ++i) {
    const code = randomBytes(11).toString('hex').toUpperCase();
    await new Parse.Object('gift_code').save({ objectId: code, type }, master);
    console.log(code);
  }
}

// Nobody races against last time's players. Their rows stay for whoever sends the prizes.
async function putBoardAway(endTime) {
  await new Parse.Query('leaderboard_301').each(async row => {
    await new Parse.Object('past_race').save({ player: row.id, time: row.get('time'), qq: row.get('qq'), endTime }, master);
    await row.destroy(master);
  }, master);
}

async function beginActivity(days) {
  const known = await new Parse.Query('server_config').equalTo('objectId', 'timedActivity01').first(master);
  if (known?.get('endTime') < Date.now()) await putBoardAway(known.get('endTime'));
  const activity = known ?? new Parse.Object('server_config').set('objectId', 'timedActivity01');
  await activity.save({ startTime: Date.now(), endTime: Date.now() + days * 86400000 }, master);
}

// The server turns it by itself as soon as it has run out.
async function turn() {
  const config = await new Parse.Query('server_config').get('server', master);
  await config.save({ dailyChallengeStartTime: 0 }, master);
  while (!(await config.fetch(master)).get('dailyChallengeStartTime')) await new Promise(next => setTimeout(next, 200));
}

const [order, number] = process.argv.slice(2);
const orders = {
  gift: () => makeCodes('', number),
  tries: () => makeCodes('timedActivity01', number),
  activity: () => beginActivity(Number(number ?? 14)),
  turn,
};
if (!Object.hasOwn(orders, order)) {
  console.error('The orders stand at the top of server/operate.');
  process.exit(2);
}
orders[order]();
