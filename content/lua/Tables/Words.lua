-- The fields that corps, heroes, weapons and other tables may have: those of the host's records, and the ones listed here, which only
-- scripts read. The builder checks each definition before scripts use it, and at the end all rows that the host will read. The game never
-- loads this file.

local Checks = require "Checks"

local any, number, whole, text, flag, texts = Checks.any, Checks.number, Checks.whole, Checks.text, Checks.flag, Checks.texts
local each, has = Checks.each, Checks.has

local function record(what, name, words, needed)
  return Checks.record(what, name, Like({ from = text }, words), needed)
end

-- Effect units, which may hold others

local unit

local function holdsUnit(value)
  unit(value)
end

local checkEffect = record("an effect", "SattributeData", { critInfo = each(record("a critical hit", "CritInfo", {})) })

local function effect(value)
  checkEffect(value)
  if value.reset and not value.time then Checks.Report "an effect that lasts needs its seconds" end
end

local ticking = record("a ticking effect", "SequelaeData", {})
local summoned = record("what is summoned", "SummonedObject", { effect = holdsUnit, suide = whole, ahead = number, position = each(any) })

local checkUnit = record("an effect unit", "BattleSkillInfo", {
  scope = whole, look = text, offsetAngles = each(number), toAttributes = each(effect), sequelaes = each(ticking),
  summonedObjects = each(summoned), followUps = each(holdsUnit), uidExt = each(any),
})

function unit(value)
  if type(value) == "table" and (value.attributesid or value.sequelaeid) then
    return Checks.Report "an effect stands alone: say whom it reaches, as in Strike { Harm(100) }"
  end
  checkUnit(value)
  local does = value.atk or value.followUps or value.summonedObjects or next(value.toAttributes or {}) or next(value.sequelaes or {})
  if not does and type(value.radius) ~= "table" then
    Checks.Report "this does nothing: what it does stands in braces, as in Strike { Harm(100) }"
  end
end

-- Skills

local function skill(needed)
  return record("a skill", "BattleSequenceSkillInfo", {
    name = texts, des = texts, effects = each(unit), before = unit, look = text, warns = any, falls = whole,
    isSteady = flag, isProfession = flag, leaderOnly = flag, opening = unit, id = whole,
    sequence = each(any), additionTable = each(any), passivenessTable = each(any), intervalTimeTable = each(any),
    intervalActionTable = each(record("an action", "ActionTableInfo", {})),
  }, needed)
end

local attack = skill { "name", "des", "radius", "actionName", "effects" }
local ability = skill { "name", "des", "radius", "effects" }

-- One that a soldier chooses must also rest.
local function chosen(value)
  ability(value)
  if type(value) == "table" and not value.cd and value.cdtype ~= Kinds.SkillsCDConfig.NothingCD then Checks.Report 'a skill needs "cd"' end
end

local checkResult = record("a result", "PassiveResults", { effect = unit, isOnHit = flag })

local function result(value)
  if type(value) == "table" and not value.prType then
    return Checks.Report "this is no result of a passive skill: those are in lua/Tables/Passives.lua"
  end
  checkResult(value)
end

local function passive(needed)
  return record("a passive skill", "BattleSequenceSkillInfo_Pas", {
    name = texts, des = texts, results = each(result), look = text, isSteady = flag, isAttached = flag, sequence = each(any), id = whole,
    shake = number, delay_shakeTime = number, -- a look brings them, but only one that is cast shakes the camera
  }, needed)
end

-- Soldiers

local function soldier(needed)
  local words = { figure = text, skill = whole }
  for i = 1, 8 do words["skill" .. i] = whole end
  for i = 1, 3 do words["soulHeart" .. i] = whole end
  return record("a soldier", "UnitInfo", words, needed)
end

local DEFINITIONS = {
  corps = record("a corps", "BaseCorpsInfo", {
    name = texts, des = texts, count = whole, soldier = soldier { "figure" }, leader = soldier {},
    attack = attack, skills = each(chosen), passives = each(passive { "name", "des", "results" }), isEnemyOnly = flag, isHelper = flag,
    companion = has("a companion", { soldier = soldier { "figure" }, attack = attack, skill = chosen }, { "soldier", "attack", "skill" }),
  }, { "id", "type", "race", "formation", "count", "name", "des", "soldier", "leader", "attack" }),
  hero = record("a hero", "BaseHeroInfo", {
    figure = text, light = text, name = texts, des = texts, skill = skill { "name", "des", "effects" },
  }, { "id", "figure", "name", "des", "skill" }),
  weapon = has("a weapon", {
    id = whole, name = texts, des = texts, skill = skill { "name", "des", "cd", "effects" },
  }, { "id", "name", "des", "skill" }),
  combo = has("a combo", {
    id = whole, weapon1 = whole, weapon2 = whole, skill = skill { "name", "des", "effects" },
  }, { "weapon1", "weapon2", "skill" }),
  trap = has("a trap", {
    id = whole, figure = text, radius = number, pause = number, skill = skill { "name", "des", "effects" },
  }, { "id", "figure", "radius", "skill" }),
  ["army skill"] = function(value) (value.results and passive or skill) { "id", "name", "des" } (value) end,
}

local look = has("a look", { burst = text, hit = text, sound = text, stuns = text, falls = number, shakes = number, cast = number })

local formation = { from = text }
for slot = 1, 25 do formation[slot] = whole end

-- The tables that the host reads
local ROWS = {
  SkillsConfigExt = unit, SkillsConfig = unit, SequenceSkillsConfig = skill(), MoraleConfig = skill(), PassiveResults = result,
  PassiveSkillsConfig = passive(), SoldierRows = soldier(), EmbattleConfig = record("a formation", "EmbattleStruct", formation),
}

local MANUAL = "README.md"

function CheckDefinition(kind, definition, place)
  Checks.Run(DEFINITIONS[kind], definition, place, MANUAL)
end

function CheckRows()
  Checks.Run(Checks.values(look), SkillVisuals.All, "Tables/Looks:1", "lua/Tables/SkillVisuals.lua")
  for name, check in pairs(ROWS) do
    for _, row in ipairs(_G[name]) do Checks.Run(check, row, row.from or "Tables/All:1", MANUAL) end
  end
end
