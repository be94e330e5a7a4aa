// The game's table of battles, which says what boards there are and what a daily challenge can be.
const { readFileSync } = require('node:fs');

module.exports = readFileSync(`${__dirname}/../assets/ConfigFiles/cfg_BattleInfoConfig.csv`, 'utf8')
  .split('\n')
  .map(line => line.split(',', 3).map(Number))
  .filter(([, , id]) => Number.isInteger(id))
  .map(([type, variant, id]) => ({ type, variant, id }));
