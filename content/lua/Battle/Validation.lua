-- All words in which battles and armies are written, each with the check of what stands under it. Any other is refused.

local Fields = require "Battle.Fields"
local Checks = require "Checks"

local any, number, whole, text, flag, call = Checks.any, Checks.number, Checks.whole, Checks.text, Checks.flag, Checks.call
local existingRow, eachItem, values, hasFields, record = Checks.one, Checks.each, Checks.values, Checks.has, Checks.record

local kind = existingRow("corps", CorpsRows)
local placed = hasFields("a corps", { kind, level = whole, star = whole, id = whole })

local function corps(value)
  if type(value) == "table" then placed(value) else kind(value) end
end

-- A corps in some of the places 1 to 12, four to a rank from the front: its kind, or { kind, level = 1, star = 1 }
local ARMY = {
  level = whole, -- that of all its corps: it is as strong as if its player had trained it up to there
  strength = number, -- factor for health, attack and defence
  health = number, -- the factors for these alone
  attack = number,
  tough = number, -- factor for its health, by which its attack is divided: the fight takes longer, and is no harder
  skills = whole, -- how many its soldiers know beside their common attack; 5, as a given army does. An enemy's may be WITH_SOUL_HEARTS
  skillLevel = whole, -- of those; as "level" gives it, or 1
  weapons = eachItem(existingRow("weapon", WeaponRows)), -- up to four kinds. What two of them do together stays at its first level
  weaponLevel = whole,
}
for location = 1, Player.PLACES do ARMY[location] = corps end

local own = hasFields("an army", Like(ARMY, { hero = existingRow("hero", HeroRows) }))

local relief = hasFields("an army", Like(ARMY, {
  camp = whole, -- whom it helps
  time = number, -- when it comes; one of the player's without a time stands with him from the start
  talk = whole, -- after which talk it comes
}), { "camp" })

-- An enemy's army, with its boss in one of its places
local function enemyArmy(fields)
  local check = hasFields("an army", fields)
  return function(army)
    check(army)
    local boss = type(army) == "table" and army.boss
    if boss and not army[boss] then Checks.Report("nobody stands in the boss's place %s", boss) end
  end
end

local ENEMY = Like(ARMY, {
  boss = whole, -- the place of the boss. He has his music, and his end a cut-scene
  bossStrength = number, -- factor for him alone
  -- From here on the names are the host's.
  intelligence = number, -- strengthens the army's magic: 500 doubles its damage
  knowledge = number, -- protects from magic: 500 takes nine tenths of its damage
  skillIntensive = whole, -- the break level of all skills, for those with an "intensifyLevAnalysis"
  delayAI = text, -- "2|5": the player's soldiers begin to act after 2 seconds, the enemy's after 5
})
local wave = enemyArmy(ENEMY)

-- Ratings of all enemies in the battle, in place of those that their kinds have; so only the first army can have them. What counts is how far
-- one side's "crit" is above the other's "critDefense", and its "doge" above the other's "hit": 100 is one blow in six, 200 one in four.
local enemy = enemyArmy(Like(ENEMY, { crit = whole, critDefense = whole, doge = whole, hit = whole }))

local line = hasFields("a line of talk", {
  by = kind, text = Checks.texts, camp = whole, at = number, every = number, health = number, troopsLeft = whole, kills = whole,
  troopsBeaten = whole, skill = whole,
}, { "text" })

local skills = eachItem(any)
local sides = { own = skills, enemy = skills }
local ways = eachItem(eachItem(whole))
local victory = hasFields("a victory", { own = ways, enemy = ways, troops = whole, relief = whole, target = whole, health = number })
local troop = hasFields("a troop", { kind, delay = number, strength = number, skills = whole, skillLevel = whole })
local point = eachItem(number)

-- Only "enemy" is needed, or "waves" in its place.
local battle = hasFields("a battle", {
  kind = whole, -- one of Battle.Kind; Field, or Given when it has "own"
  field = existingRow("field", Fields.All), -- "meadow"
  enemy = enemy,
  -- In its place: armies that come one after another. Each wave has the field, its traps, the ways to win, the "seconds", "passives" and
  -- "armySkills" anew; "relief" comes in the first. Between two waves the fallen and the wounded stay so, and every effect ends.
  waves = eachItem(function(army, number) (number == 1 and enemy or wave)(army) end),
  own = own, -- Given only: what the player has in place of his line-up. It has no levels and no "strength"
  reserves = eachItem(any), -- line-ups of the player's corps, by their ids, that go on when his army is beaten
  relief = eachItem(relief), -- armies that come to help
  strength = number, -- factor for all armies but "own"
  -- Each { at = { x, z }, ... } with the members of the host's Ambush_Kid
  traps = eachItem(record("a trap", "Ambush_Kid", { at = point })),
  -- Each { at = { x, z }, turn = degrees, ... } with the members of the host's BuildingDataInfo. One that "sends" troops has rounds of
  -- them, each troop as { kind, delay = seconds } with an army's "strength", "skills" and "skillLevel".
  buildings = eachItem(record("a building", "BuildingDataInfo", { at = point, turn = number, sends = eachItem(eachItem(troop)) })),
  -- { own = ways, enemy = ways }: a way to win is a list of Battle.Goal that must all be reached. With what the goals need: "troops",
  -- "relief", "target" (a kind of soldier) and his "health" (0 to 1). Usually a side must beat all.
  victory = victory,
  seconds = number, -- how long a wave may take; then the enemy has held out, unless "victory" says otherwise. 0: no limit
  -- What helps the player, by Kinds.BattlePrivilegeBuffType. How kinds of army counter each other is told in "Tables/Counters.lua", and
  -- can be changed here.
  benefits = eachItem(number),
  flinches = flag, -- the enemy loses heart before a much stronger army, see "Battle/StrengthGaps.lua"
  passives = skills, -- passive army skills that the enemy has in all waves
  armySkills = hasFields("a battle's armySkills", sides), -- { own = skills, enemy = skills }, from "Tables/ArmySkills.lua"
  talk = eachItem(line), -- what leaders say, see "Battle/Talk.lua"; there are usual lines

  -- Before it and after it; who started it gets the result { won, seconds, reward = { coin, gold } or nil }.
  name = text, -- the key of its title among the texts
  lord = kind, -- the kind of the corps after which it is named
  goal = text, -- the key of a text that says how it is won, if that is worth saying
  progress = call, -- progress(fight): a line about how it stands, for under the clock
  patience = number, -- seconds after which the fight begins by itself
  back = call, -- see Battle.Leave
  reward = any, -- the name or number by which the server knows it, if the server pays for a victory
  messages = values(whole), -- { begin, claim }: the ids under which the server hears of it, if they are not the world map's
  soldiersLeft = call, -- soldiersLeft(report): what the server is to keep of it, won or lost. Such a battle is not fought "once more"
  afterDefeat = text, -- the key of what the player is told then, where the usual advice does not help
  gain = call, -- gain(report): after a battle that was not won, but not in vain, the key of what it has brought

  -- Another player leads the enemy: { level, strong, intelligence, knowledge, leadership }. Each of his corps then has the "id" under
  -- which the server has described it.
  rival = values(number),
  wounds = eachItem(any), -- Boss and Tower: the enemy's soldiers by place, each { kind, hp, maxHp } and perhaps an "id"
  armies = eachItem(any), -- Challenges: by camp the corps that still fight, each with the "share" that is left of it
  survivors = values(any), -- Tower: { selfDetail, targetDetail }, the reports of the troops that have fought before
  charms = eachItem(skills), -- Tower: the passive army skills that the floor lays on each camp
})

-- Those that were found to be good. What is made after one of them, with "Like", is another battle.
local good = setmetatable({}, { __mode = "k" })

-- Gives a battle back, once it is found to be good. "from" is the script and line that has it checked.
return function(definition, from)
  if not good[definition] then
    Checks.Run(battle, definition, from, "lua/Battle/Validation.lua")
    if not (definition.enemy or definition.waves) then Fault(from, "a battle needs an enemy") end
    good[definition] = true
  end
  return definition
end
