-- The fields of battles and armies, each with the check of its value. Unknown fields are errors.

local Fields = require "Battle.Fields"
local Checks = require "Checks"

local any, number, whole, text, flag, call = Checks.any, Checks.number, Checks.whole, Checks.text, Checks.flag, Checks.call
local existingRow, eachItem, values, hasFields, record = Checks.existingRow, Checks.eachItem, Checks.values, Checks.hasFields, Checks.record
local someItems, positive, notNegative = Checks.someItems, Checks.positive, Checks.notNegative

local kind = existingRow("corps", CorpsRows)
local placed = hasFields("a corps", { kind, level = positive(whole), star = notNegative(whole), id = whole })
local camp = existingRow("camp", { true, true }) -- of Battle.Camp

local function corps(value)
  if type(value) ~= "table" then return kind(value) end
  placed(value)
  if not value[1] then Checks.Report "a corps in braces needs its kind first: { 101, level = 5 }" end
end

local eachWeapon = eachItem(existingRow("weapon", WeaponRows))

local function weapons(kinds)
  eachWeapon(kinds)
  if Records and type(kinds) == "table" and #kinds > 4 then Checks.Report("an army can have at most 4 weapons, not %s", #kinds) end
end

-- An army: in some of the slots 1 to 12, which are four to a rank from the front, a kind of corps or { kind, level = 1, star = 1 }
local ARMY = {
  level = positive(whole), -- level of all its corps, with the same growth as that of the player's corps
  strength = positive(number), -- factor for health, attack and defence
  health = positive(number), -- factors for these alone
  attack = positive(number),
  tough = positive(number), -- multiplies its health and divides its attack: the fight takes longer without being harder
  skills = whole, -- number of abilities besides the attack: 5 by default, always 5 in "own". An enemy can have WITH_SOUL_HEARTS
  skillLevel = whole, -- level of these; by default it follows from "level", and is 1 in "own"
  weapons = weapons, -- up to four kinds. Combos between them stay at their first level
  weaponLevel = whole,
}
for slot = 1, Player.SLOTS do ARMY[slot] = corps end

local own = hasFields("an army", CopyWith(ARMY, { hero = existingRow("hero", HeroRows) }))

local relief = hasFields("an army", CopyWith(ARMY, {
  camp = camp, -- the camp that it helps
  time = number, -- seconds until it arrives; without it, an army for the player is there from the start
  talk = whole, -- above 0: a notice announces its arrival
}), { "camp" })

-- Returns a check for an army that can have a boss.
local function enemyArmy(fields)
  local check = hasFields("an army", fields)
  return function(army)
    local boss = check(army) and army.boss
    if boss and not army[boss] then Checks.Report("the boss's slot %s has no corps", boss) end
  end
end

local ENEMY = CopyWith(ARMY, {
  boss = whole, -- the slot of the boss. It gets its own music, and a cut-scene when it is defeated
  bossStrength = positive(number), -- factor for the boss alone
  -- The following fields have the host's names.
  intelligence = number, -- increases the damage of the army's magic: 500 doubles it
  knowledge = number, -- reduces the damage that magic does to the army: 500 by nine tenths
  skillIntensive = whole, -- breakthrough level of all skills, for those with an "intensifyLevAnalysis"
  delayAI = text, -- "2|5": the player's soldiers start to act after 2 seconds, the enemy's after 5
})
local wave = enemyArmy(ENEMY)

-- Ratings of all enemies in the battle, which replace those of their kinds; only the first army can have them. The chance depends on the
-- difference between one side's "crit" and the other's "critDefense", or its "doge" and the other's "hit": one hit in six with 100, one in
-- four with 200.
local enemy = enemyArmy(CopyWith(ENEMY, { crit = whole, critDefense = whole, doge = whole, hit = whole }))

local line = hasFields("a line of talk", {
  by = kind, text = Checks.texts, camp = camp, at = number, every = number, health = number, troopsLeft = whole, kills = whole,
  troopsBeaten = whole, skill = whole,
}, { "text" })

local skills = eachItem(function(skill)
  local isArmySkill = type(skill) == "table" and (skill.sid or skill.psid)
  if not isArmySkill then Checks.Report 'this is no army skill: those are in "lua/Tables/ArmySkills.lua"' end
end)
local sides = { own = skills, enemy = skills }
local conditions = eachItem(eachItem(whole))
local victoryFields = hasFields("a victory", {
  own = conditions, enemy = conditions, troops = whole, relief = whole, target = whole, health = number,
})

-- The values that some goals need
local NEEDED = { [Battle.Goal.BeatTroops] = "troops", [Battle.Goal.BeatRelief] = "relief", [Battle.Goal.FellTarget] = "target" }

local function victory(value)
  if not victoryFields(value) then return end
  for _, side in ipairs { value.own or {}, value.enemy or {} } do
    for _, goals in ipairs(side) do
      for _, goal in ipairs(type(goals) == "table" and goals or {}) do
        if NEEDED[goal] and not value[NEEDED[goal]] then Checks.Report('this victory needs "' .. NEEDED[goal] .. '"') end
      end
    end
  end
end

local troop = hasFields("a troop", { kind, delay = number, strength = number, skills = whole, skillLevel = whole })

local function point(value)
  local isPoint = type(value) == "table" and type(value[1]) == "number" and type(value[2]) == "number"
  if not isPoint then Checks.Report "a position needs two numbers: x and z" end
end

-- Only "enemy" is required, or "waves" instead.
local battle = hasFields("a battle", {
  kind = whole, -- one of Battle.Kind; by default Given if it has "own", else Field
  field = existingRow("field", Fields.All), -- "meadow" by default
  enemy = enemy,
  -- Instead of "enemy": armies that come one after another. The field, its traps, the victory rules, the time limit, "passives" and
  -- "armySkills" start again with each wave; "relief" only comes in the first. Soldiers keep their wounds between waves, the dead stay
  -- dead, and all effects end.
  waves = someItems(function(army, number) (number == 1 and enemy or wave)(army) end),
  own = own, -- Given only: replaces the player's line-up. It has no levels and no "strength"
  reserves = eachItem(any), -- line-ups of the player's corps, by their ids, that continue the fight when the army is defeated
  relief = eachItem(relief), -- armies that arrive later
  strength = number, -- factor for all armies but "own"
  -- Each { at = { x, z }, ... } with fields of the host's Ambush_Kid
  traps = eachItem(record("a trap", "Ambush_Kid", { at = point })),
  -- Each { at = { x, z }, turn = degrees, ... } with fields of the host's BuildingDataInfo. "sends" makes a building send troops in rounds:
  -- a list of rounds, each a list of troops { kind, delay = seconds } that can have the "strength", "skills" and "skillLevel" of an army.
  buildings = eachItem(record("a building", "BuildingDataInfo", { at = point, turn = number, sends = eachItem(eachItem(troop)) })),
  -- { own = conditions, enemy = conditions }: a side wins when it has reached all goals of one of its conditions, each a list of
  -- Battle.Goal. Goals can need values: a number of "troops" or "relief", or the "target", a kind of soldier, with the fraction of "health"
  -- at which it counts as defeated. By default a side wins when it has defeated all enemies.
  victory = victory,
  seconds = notNegative(number), -- time limit of a wave, 180 by default; then the enemy wins, unless "victory" says otherwise. 0: none
  -- Bonuses of the player's army, by Kinds.BattlePrivilegeBuffType.
  -- They override the bonuses of army types against each other in "Tables/Counters.lua".
  benefits = eachItem(number),
  flinches = flag, -- the enemy is weaker against a much stronger army, see "Battle/StrengthGaps.lua"
  passives = skills, -- passive army skills of the enemy in all waves
  armySkills = hasFields("a battle's armySkills", sides), -- { own = skills, enemy = skills }, from "Tables/ArmySkills.lua"
  talk = eachItem(line), -- speech bubbles of leaders, see "Battle/Talk.lua", which also has the default lines

  -- Before and after the battle. The callback of Battle.Start gets the result { won, seconds, reward = { coin, gold } or nil }.
  name = text, -- text key of its title
  lord = kind, -- the enemy's kind of corps after which it is named
  goal = text, -- text key of an explanation of how to win, if the player needs it
  progress = call, -- progress(fight): returns a text about the current state, shown below the clock
  startDelay = number, -- seconds of deployment after which the fight starts on its own
  back = call, -- see Battle.Leave
  reward = any, -- the server's id for the battle, if the server pays for a victory
  messages = values(whole), -- { begin, claim }: ids of the requests to the server, if they are not those of the world map
  soldiersLeft = call, -- soldiersLeft(report): returns what the server stores after the battle, won or lost. It then cannot be repeated
  afterDefeat = text, -- text key of what the player should know after a defeat, besides the advice that follows every defeat
  floor = whole, -- number of the campaign's floor on which it is fought
  won = call, -- called as soon as the battle is won
  gain = call, -- gain(report): returns the text key of what a lost battle has achieved, or nil

  -- The player who leads the enemy: { level, strong, intelligence, knowledge, leadership }. Each corps of the enemy then has the "id" under
  -- which the server has sent it.
  rival = values(number),
  wounds = eachItem(any), -- Boss and Tower: the enemy's soldiers by slot, each { kind, hp, maxHp } and optionally an "id"
  armies = eachItem(any), -- Challenges: by camp the corps that can still fight, each with a "healthFraction": what is left of its health
  survivors = values(any), -- Tower: { selfDetail, targetDetail }, the reports on troops that have fought before
  charms = eachItem(skills), -- Tower: the passive army skills that the floor gives each camp
})

-- Definitions that have passed the check. A copy made with "Like" is a new definition.
local validated = setmetatable({}, { __mode = "k" })

local function hasCorps(army)
  for slot = 1, Player.SLOTS do
    if army[slot] then return true end
  end
  return false
end

-- Returns whether a number is in a table, or in a table within it.
local function contains(value, searched)
  if type(value) ~= "table" then return value == searched end
  for _, inner in pairs(value) do
    if contains(inner, searched) then return true end
  end
  return false
end

-- Reports lines of talk whose speaker is not in the battle, since they would never be shown. The player's line-up can have any corps.
local function checkSpeakers(definition, from)
  local armies = CopyWith(definition, { talk = false })
  for _, line in ipairs(definition.talk or {}) do
    local isPlayers = line.camp == Battle.Camp.Own and not definition.own
    if line.by and not isPlayers and not contains(armies, line.by) then
      DefinitionError(from, "corps %s talks but is not in this battle", line.by)
    end
  end
end

-- Checks a battle and returns it. "from" is the script and line for error messages.
return function(definition, from)
  if not validated[definition] then
    Checks.Run(battle, definition, from, "lua/Battle/Validation.lua")
    local enemy, waves = definition.enemy, definition.waves
    if not (enemy or waves) then DefinitionError(from, "a battle needs an enemy") end
    -- Registering a battle with the host sets its "enemy" to the first wave.
    if enemy and waves and enemy ~= waves[1] then DefinitionError(from, 'a battle has an "enemy" or "waves", not both') end
    for _, army in ipairs(Records and (waves or { enemy }) or {}) do
      -- An enemy with buildings may have no other troops than those that they send.
      if not definition.buildings and type(army) == "table" and not hasCorps(army) then
        DefinitionError(from, "an army needs a corps in one of its slots 1 to " .. Player.SLOTS)
      end
    end
    if Records then checkSpeakers(definition, from) end
    validated[definition] = true
  end
  return definition
end
