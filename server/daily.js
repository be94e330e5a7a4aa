const battles = require('./battles');

const Duration = 3 * 86400000;
const challenges = battles.filter(({ type, variant }) => type === 1 && variant === 1).map(({ id }) => id);
const master = { useMasterKey: true };

// When the daily challenge has run out, the next one begins and the best of the board become yesterday's. Whatever
// ends the server on the way, the next start goes on from there.
exports.turnDailyChallenge = async Parse => {
  const known = await new Parse.Query('server_config').equalTo('objectId', 'server').first(master);
  const config = known && Date.now() < known.get('dailyChallengeStartTime') + Duration ? known : await begin(Parse, known);
  if (!config.get('boardIsOld')) return;
  await new Parse.Schema('leaderboard').purge();
  await config.save({ boardIsOld: false }, master);
};

async function begin(Parse, known) {
  const best = await new Parse.Query('leaderboard').ascending('time').limit(100).find(master);
  await new Parse.Schema('leaderboard_yesterday').purge();
  for (const row of best) {
    const { objectId, time, skinInfo, swordInfo } = row.toJSON();
    await Parse._request('POST', 'classes/leaderboard_yesterday', { objectId, time, skinInfo, swordInfo }, master);
  }
  const next = challenges[(challenges.indexOf(known?.get('dailyChallengeId')) + 1) % challenges.length];
  const challenge = { dailyChallengeId: next, dailyChallengeStartTime: Date.now(), boardIsOld: true };
  if (known) return known.save(challenge, master);
  await Parse._request('POST', 'classes/server_config', { objectId: 'server', ...challenge }, master);
  return new Parse.Query('server_config').get('server', master);
}
