-- How a battle is written down, and how the host is told of it. Only "enemy" is needed.
--
--   kind       one of Battle.Kind; Field, or Given when it has "own"
--   field      one of "Battle/Fields.lua"; "meadow"
--   enemy      an army
--   waves      in its place: armies that come one after another
--   own        Given only: the army that the player has in place of his line-up. It has no levels and no "strength", but may have a "hero"
--   reserves   line-ups of the player's corps, by their ids, that go on when his army is beaten
--   relief     armies that help, each with its "camp", at a "time" and perhaps after a "talk"; one of the player's without a time
--              stands with him from the start
--   traps      each { at = { x, z }, ... } with the members of the host's Ambush_Kid
--   buildings  each { at = { x, z }, turn = degrees, ... } with the members of the host's BuildingDataInfo. One that "sends" troops
--              has rounds of them, each troop as { kind, delay = seconds } with an army's "strength", "skills" and "skillLevel"
--   victory    { own = ways, enemy = ways }: a way to win is a list of Battle.Goal that must all be reached. With what the goals
--              need: "troops", "relief", "target" (a kind of soldier) and his "health" (0 to 1). Usually a side must beat all.
--   seconds    how long a wave may take; then the enemy has held out, unless "victory" says otherwise. 0: no limit
--   benefits   what helps the player, by Kinds.BattlePrivilegeBuffType. How kinds of army counter each other is told in
--              "Tables/Counters.lua", and can be changed here
--   flinches   the enemy loses heart before a much stronger army, see "Battle/Gaps.lua"
--   passives   passive army skills that the enemy has in all waves
--   armySkills { own = skills, enemy = skills }, from "Tables/ArmySkills.lua"
--   talk       what leaders say, see "Battle/Talk.lua"; there are usual lines
--   back       see Battle.Leave
--
-- An army has a corps in some of the places 1 to 12, four to a rank from the front: its kind, or { kind, level = 1, star = 1 }. Also:
--
--   strength   factor for health, attack and defence
--   skills     how many its soldiers know beside their common attack; 5, as a given army does. And their "skillLevel".
--              An enemy's may be WITH_SOUL_HEARTS
--   weapons    up to four kinds, and their "weaponLevel". What two of them do together stays at its first level
--   boss       the place of the enemy's boss, who is "bossStrength" times as strong again. He has his music, and his end a cut-scene
--   columns    anything else of the host's CopyNpcGroupInfo, as its keys name it
--
-- Each of several waves has the field, its traps, the ways to win, the "seconds", "passives" and "armySkills" anew. "relief" comes in
-- the first. Between two waves the fallen and the wounded stay so, and every effect ends.
--
-- What other players' armies and those with old wounds need is told in "Battle/Answers.lua".

local Fields = require "Battle.Fields"
local Gaps = require "Battle.Gaps"
local Talk = require "Battle.Talk"
require "Battle.CutScene"

local USUAL_SECONDS = 180

-- A battle has one number for its first group, its map, its traps, its relief and its rules.
local lastId = 1000

local function newId()
  lastId = lastId + 1
  return lastId
end

local function config()
  return GameHost.LuaHelper.GetConfigManager()
end

-- Armies

local groups, reliefRows, missions = {}, {}, {}

BaseMonsterFormationDataMgr = { FuncGetById = function(id) return groups[id] end }
BaseReliefTroopsDataMgr = { GetDataByReliefTroopsId = function(id) return reliefRows[id] end }
DynamicMonsterInfoDataMgr = { GetDynamicMonsters = function(id) return missions[id] end }

-- Makes an army, all of whose corps are given by their kinds, as strong as if its player had trained it up to this level.
function Battle.Train(level, army)
  army.strength = (army.strength or 1) * CorpsDataMgr.GetGrowth(level, 1)
  army.skillLevel = 1 + math.floor((level - 1) / Player.Rules.corps.levelsPerSkillLevel)
  for place = 1, Player.PLACES do
    army[place] = army[place] and { army[place], level = level }
  end
  return army
end

-- The corps of an army in the order of their places, each as { place, kind, level, star, id }
function Battle.CorpsOf(army)
  local all = {}
  for place = 1, Player.PLACES do
    local corps = type(army[place]) == "number" and { army[place] } or army[place]
    if corps then
      assert(CorpsRows[corps[1]], "there is no corps " .. tostring(corps[1]))
      all[#all + 1] = { place = place, kind = corps[1], level = corps.level or 1, star = corps.star or 1, id = corps.id }
    end
  end
  return all
end

function Battle.WeaponSkillsOf(army)
  local skills = {}
  for i, kind in ipairs(army.weapons or {}) do
    skills[i] = assert(WeaponRows[kind], "there is no such weapon").skill
  end
  return skills
end

local function markBoss(group, army)
  local strength, auras = army.bossStrength or 1, {}
  group.bossPos, group.bosshp = army.boss, 1
  group.bossparam, group.atkBossParam, group.defBossParam, group.mdefBossParam = strength, strength, 1, 1
  for place = 1, Player.PLACES do
    auras[place] = place == army.boss and Looks.Folder .. "BossAura" or "0"
  end
  group.auraEffectInfo = table.concat(auras, ",")
  CutScene.HandIn(group.mapid or 0)
end

local function factorsOf(army)
  local strength = army.strength or 1
  return {
    hpParam = strength, atkParam = strength, defParam = strength, mdefParam = strength,
    skillLock = (army.skills or MOST_ABILITIES) + 1, skillLv = army.skillLevel or 1,
  }
end

local function defineGroup(id, army, setting)
  local group = setmetatable(factorsOf(army), { __index = setting })
  group.id = id
  for place = 1, Player.PLACES do
    group["info" .. place] = "1|1|1"
  end
  for _, corps in ipairs(Battle.CorpsOf(army)) do
    group["monster" .. corps.place], group["info" .. corps.place] = corps.kind, corps.level .. "|" .. corps.star .. "|1"
  end
  for i, skill in ipairs(Battle.WeaponSkillsOf(army)) do
    group["weapon" .. i], group["weapon" .. i .. "Lv"] = skill, army.weaponLevel or 1
  end
  if army.boss then
    markBoss(group, army)
  end
  for key, value in pairs(army.columns or {}) do
    group[key] = value
  end
  groups[id] = group
  return group
end

local function defineEnemy(id, battle)
  local setting, later = { mapid = id, conditions = id, ambush = id, battleTalkId = id }, {}
  if battle.flinches then
    -- With a level of its own the host begins anew each time that the battle is loaded.
    setting.despise, setting.roleLv = Gaps.MONSTERS, 1
  end
  battle.enemy = battle.enemy or battle.waves[1]
  for i = 2, #(battle.waves or {}) do
    later[i - 1] = defineGroup(newId(), battle.waves[i], setting).id
  end
  local first = defineGroup(id, battle.enemy, setting)
  first.nextMonsterID, first.reliefTroops = table.concat(later, ","), id
end

local function defineRelief(id, armies)
  reliefRows[id] = {}
  for i, army in ipairs(armies) do
    reliefRows[id][i] = {
      reliefTroopsId = id, formation = defineGroup(newId(), army).id,
      camp = army.camp, type = army.time and 1 or 0, time = army.time, talkId = army.talk,
    }
  end
end

local function defineMission(rounds)
  local id, rows = newId(), {}
  for round, troops in ipairs(rounds) do
    for i, troop in ipairs(troops) do
      local row = factorsOf(troop)
      row.roundId, row.index, row.cropsId, row.starTime = round, i, troop[1], troop.delay
      rows[#rows + 1] = row
      require("Battle.Preloads").HandInCorps("Dy" .. id, assert(CorpsRows[troop[1]], "there is no such corps"))
    end
  end
  missions[id] = rows
  return id
end

local function defineGivenArmy(id, army)
  local special = Fields.Record(GameHost.SpecialBattlesData, { specialID = id, godID = army.hero })
  local given = System.Collections.List_GameHost_SpecialBattlesCorpsDataInfo.New()
  for _, corps in ipairs(Battle.CorpsOf(army)) do
    local values = { corpsid = corps.kind, placeid = corps.place, skill1Lv = army.skillLevel or 1 }
    given:Add(Fields.Record(GameHost.SpecialBattlesCorpsDataInfo, values))
  end
  special.specialBattlesCorpsDataInfoDic:Add(Battle.Camp.Own, given)
  for _, skill in ipairs(Battle.WeaponSkillsOf(army)) do
    special.specialBattlesWeaponDataInfoList:Add(Fields.Record(GameHost.SpecialBattlesWeaponDataInfo, { weaponid = skill }))
  end
  config():AddSpecialBattleConfig(special)
end

-- The rules

local function defineVictory(id, victory, seconds)
  local Goal = Battle.Goal
  local rules = Fields.Record(GameHost.BattleVictoryCondition, {
    conditionID = id, fightingTime = seconds,
    killCount = victory.troops, killReliefCount = victory.relief, specialTarget = victory.target, percent = victory.health,
  })
  local function addWays(camp, ways)
    for _, goals in ipairs(ways) do
      local rule = Fields.Record(GameHost.BattleVictoryConditionInfo, { camp = camp })
      for _, goal in ipairs(goals) do
        rule.conditionTypeList:Add(goal)
      end
      rules.mVictoryConditionInfoList:Add(rule)
    end
  end
  -- Of two sides that win in the same moment, the later one has it.
  addWays(Battle.Camp.Enemy, victory.enemy or { { Goal.BeatAll }, seconds > 0 and { Goal.HoldOut } or nil })
  addWays(Battle.Camp.Own, victory.own or { { Goal.BeatAll } })
  config():AddBattleVictoryConditions(rules)
end

-- Gives the battle its "id" and its "kind", unless it has been here before. Fails for one that names what does not exist.
return function(battle)
  if battle.id then
    return
  end
  local id = newId()
  defineEnemy(id, battle)
  defineRelief(id, battle.relief or {})
  Talk.Define(id, battle)
  defineVictory(id, battle.victory or {}, battle.seconds or USUAL_SECONDS)
  for _, building in ipairs(battle.buildings or {}) do
    building.refreshID = building.sends and defineMission(building.sends) or building.refreshID
  end
  Fields.HandIn(id, battle.field or "meadow", battle.traps or {}, battle.buildings or {})
  if battle.own then
    defineGivenArmy(id, battle.own)
  end
  battle.id, battle.kind = id, battle.kind or battle.own and Battle.Kind.Given or Battle.Kind.Field
end
