-- Registers battles with the host. "Battle/Validation.lua" lists the fields of a battle.

local Fields = require "Battle.Fields"
local StrengthGaps = require "Battle.StrengthGaps"
local Talk = require "Battle.Talk"
require "Battle.CutScene"

local DEFAULT_SECONDS = 180

-- Last id assigned. A battle uses the same id for its first enemy group, its map, its traps, its relief troops and its victory rules.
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

-- Returns the corps of an army in the order of their slots, each as { slot, kind, level, star, id }.
function Battle.CorpsOf(army)
  local all = {}
  for slot = 1, Player.SLOTS do
    local corps = type(army[slot]) == "number" and { army[slot] } or army[slot]
    if corps then
      local level = corps.level or army.level or 1
      all[#all + 1] = { slot = slot, kind = corps[1], level = level, star = corps.star or 1, id = corps.id }
    end
  end
  return all
end

-- Returns the corps of the boss, which comes with the last wave, or nil.
function Battle.BossOf(battle)
  local army = battle.waves and battle.waves[#battle.waves] or battle.enemy
  for _, corps in ipairs(Battle.CorpsOf(army)) do
    if corps.slot == army.boss then return corps end
  end
end

-- Returns the ids of the skills of an army's weapons.
function Battle.WeaponSkillsOf(army)
  local skills = {}
  for i, kind in ipairs(army.weapons or {}) do
    skills[i] = WeaponRows[kind].skill
  end
  return skills
end

-- Adds the boss to the group that the host gets.
local function markBoss(group, army)
  local strength, auras = army.bossStrength or 1, {}
  group.bossPos, group.bosshp = army.boss, 1
  group.bossparam, group.atkBossParam, group.defBossParam, group.mdefBossParam = strength, strength, 1, 1
  for slot = 1, Player.SLOTS do
    auras[slot] = slot == army.boss and SkillVisuals.Folder .. "BossAura" or "0"
  end
  group.auraEffectInfo = table.concat(auras, ",")
  CutScene.Register(group.mapid or 0)
end

-- Returns the factors for an army's health, attack and defence.
function Battle.FactorsOf(army, battle)
  local strength = (army.strength or 1) * (army.level and CorpsDataMgr.GetGrowth(army.level, 1) or 1) * (battle.strength or 1)
  local tough = army.tough or 1
  return army.health or strength * tough, army.attack or strength / tough, strength
end

-- The fields that enemy groups and the troops sent by buildings have in common
local function rowOf(army, battle)
  local health, attack, defence = Battle.FactorsOf(army, battle)
  local skillLevel = 1 + math.floor(((army.level or 1) - 1) / Player.Rules.corps.levelsPerSkillLevel)
  return {
    hpParam = health, atkParam = attack, defParam = defence, mdefParam = defence,
    skillLock = (army.skills or MAX_ABILITIES) + 1, skillLv = army.skillLevel or skillLevel,
  }
end

-- Fields of an army that are passed on to the host unchanged
local UNCHANGED_FIELDS = { "skillIntensive", "intelligence", "knowledge", "delayAI", "crit", "critDefense", "doge", "hit" }

-- Registers an army. "setting" has the fields that all groups of a battle share.
local function defineGroup(id, army, battle, setting)
  local group = setmetatable(rowOf(army, battle), { __index = setting })
  group.id = id
  for slot = 1, Player.SLOTS do
    group["info" .. slot] = "1|1|1"
  end
  for _, corps in ipairs(Battle.CorpsOf(army)) do
    group["monster" .. corps.slot], group["info" .. corps.slot] = corps.kind, corps.level .. "|" .. corps.star .. "|1"
  end
  for i, skill in ipairs(Battle.WeaponSkillsOf(army)) do
    group["weapon" .. i], group["weapon" .. i .. "Lv"] = skill, army.weaponLevel or 1
  end
  for _, key in ipairs(UNCHANGED_FIELDS) do group[key] = army[key] end
  if army.boss then
    markBoss(group, army)
  end
  groups[id] = group
  return group
end

local function defineEnemy(id, battle)
  local setting, later = { mapid = id, conditions = id, ambush = id, battleTalkId = id }, {}
  if battle.flinches then
    -- With its own level, the host recalculates the effect each time that the battle is loaded.
    setting.despise, setting.roleLv = StrengthGaps.MONSTERS, 1
  end
  battle.enemy = battle.enemy or battle.waves[1]
  for i = 2, #(battle.waves or {}) do
    later[i - 1] = defineGroup(newId(), battle.waves[i], battle, setting).id
  end
  local first = defineGroup(id, battle.enemy, battle, setting)
  first.nextMonsterID, first.reliefTroops = table.concat(later, ","), id
end

local function defineRelief(id, battle)
  reliefRows[id] = {}
  for i, army in ipairs(battle.relief or {}) do
    reliefRows[id][i] = {
      reliefTroopsId = id, formation = defineGroup(newId(), army, battle).id,
      camp = army.camp, type = army.time and 1 or 0, time = army.time, talkId = army.talk,
    }
  end
end

-- Registers the troops that a building sends, by rounds, and returns the id.
local function defineMission(rounds, battle)
  local id, rows = newId(), {}
  for round, troops in ipairs(rounds) do
    for i, troop in ipairs(troops) do
      local row = rowOf(troop, battle)
      row.roundId, row.index, row.cropsId, row.starTime = round, i, troop[1], troop.delay
      rows[#rows + 1] = row
      require("Battle.Preloads").RegisterCorps("Dy" .. id, CorpsRows[troop[1]])
    end
  end
  missions[id] = rows
  return id
end

-- Registers the army that the battle gives the player.
local function defineGivenArmy(id, army)
  local special = Fields.Record(GameHost.SpecialBattlesData, { specialID = id, godID = army.hero })
  local given = System.Collections.List_GameHost_SpecialBattlesCorpsDataInfo.New()
  for _, corps in ipairs(Battle.CorpsOf(army)) do
    local values = { corpsid = corps.kind, placeid = corps.slot, skill1Lv = army.skillLevel or 1 }
    given:Add(Fields.Record(GameHost.SpecialBattlesCorpsDataInfo, values))
  end
  special.specialBattlesCorpsDataInfoDic:Add(Battle.Camp.Own, given)
  for _, skill in ipairs(Battle.WeaponSkillsOf(army)) do
    special.specialBattlesWeaponDataInfoList:Add(Fields.Record(GameHost.SpecialBattlesWeaponDataInfo, { weaponid = skill }))
  end
  config():AddSpecialBattleConfig(special)
end

-- Victory rules

local function defineVictory(id, victory, seconds)
  local Goal = Battle.Goal
  local rules = Fields.Record(GameHost.BattleVictoryCondition, {
    conditionID = id, fightingTime = seconds,
    killCount = victory.troops, killReliefCount = victory.relief, specialTarget = victory.target, percent = victory.health,
  })
  local function addVictoryRules(camp, conditions)
    for _, goals in ipairs(conditions) do
      local rule = Fields.Record(GameHost.BattleVictoryConditionInfo, { camp = camp })
      for _, goal in ipairs(goals) do
        rule.conditionTypeList:Add(goal)
      end
      rules.mVictoryConditionInfoList:Add(rule)
    end
  end
  -- If both sides win in the same step, the rule added last decides: the player wins.
  addVictoryRules(Battle.Camp.Enemy, victory.enemy or { { Goal.BeatAll }, seconds > 0 and { Goal.HoldOut } or nil })
  addVictoryRules(Battle.Camp.Own, victory.own or { { Goal.BeatAll } })
  config():AddBattleVictoryConditions(rules)
end

-- Registers a battle and sets its "id" and "kind". Does nothing if it is registered already. Raises an error if the battle refers to
-- something that does not exist.
return function(battle)
  if battle.id then
    return
  end
  local id = newId()
  defineEnemy(id, battle)
  defineRelief(id, battle)
  Talk.Define(id, battle)
  defineVictory(id, battle.victory or {}, battle.seconds or DEFAULT_SECONDS)
  for _, building in ipairs(battle.buildings or {}) do
    building.refreshID = building.sends and defineMission(building.sends, battle) or building.refreshID
  end
  Fields.Register(id, battle.field or "meadow", battle.traps or {}, battle.buildings or {})
  if battle.own then
    defineGivenArmy(id, battle.own)
  end
  battle.id, battle.kind = id, battle.kind or battle.own and Battle.Kind.Given or Battle.Kind.Field
end
