const battles = require('./battles');

const Duration = 3 * 86400000;
const challenges = battles.filter(({ type, variant }) => type === 1 && variant === 1).map(({ id }) => id);
const master = { useMasterKey: true };

// When the daily challenge has run out, the next one begins and the best of the board become yesterday's.
exports.turnDailyChallenge = async Parse => {
  const known = await new Parse.Query('server_config').equalTo('objectId', 'server').first(master);
  if (known && Date.now() < known.get('dailyChallengeStartTime') + Duration) return;

  const best = await new Parse.Query('leaderboard').ascending('time').limit(100).find(master);
  await new Parse.Schema('leaderboard_yesterday').purge();
  for (const row of best) {
    const { objectId, time, skinInfo, swordInfo } = row.toJSON();
    await Parse._request('POST', 'classes/leaderboard_yesterday', { objectId, time, skinInfo, swordInfo }, master);
  }
  const next = challenges[(challenges.indexOf(known?.get('dailyChallengeId')) + 1) % challenges.length];
  const challenge = { dailyChallengeId: next, dailyChallengeStartTime: Date.now() };
  if (known) await known.save(challenge, master);
  else await Parse._request('POST', 'classes/server_config', { objectId: 'server', ...challenge }, master);
  await new Parse.Schema('leaderboard').purge();
};
