-- The fields that definitions of corps, heroes, weapons and others may have: those of the host's records, and those listed here, which only
-- scripts read. The builder checks each definition when it is made, and at the end all rows that the host will read. The game itself never
-- loads this file.

local Checks = require "Checks"

local any, number, whole, text, flag, texts = Checks.any, Checks.number, Checks.whole, Checks.text, Checks.flag, Checks.texts
local eachItem, someItems, hasFields = Checks.eachItem, Checks.someItems, Checks.hasFields
local positive, notNegative = Checks.positive, Checks.notNegative

local function record(what, name, fields, required)
  return Checks.record(what, name, CopyWith({ from = text }, fields), required)
end

-- Effect units, which can contain others

local unit

-- Follow-ups that the host looks for in every effect unit: bonuses of the camp
local Moment = Kinds.UidExtType
local BONUSES = {
  [Moment.UidExtType_HellCorpsBuff] = true, [Moment.UidExtType_GodBuff] = true, [Moment.UidExtType_SuddenStrikeExt] = true,
}

-- Returns a check for an effect unit that cannot have follow-ups at a moment: the host looks for these only in the "effects" of a soldier's
-- skills. Others are allowed, since some units deliver them themselves, such as those with Kinds.Trajectory.Link.
local function withoutMoments(problem)
  return function(value)
    unit(value)
    local followUps = type(value) == "table" and value.followUps
    for _, followUp in ipairs(type(followUps) == "table" and followUps or {}) do
      local moment = type(followUp) == "table" and followUp.uidExtType
      if moment and not BONUSES[moment] then Checks.ReportAt(followUp.from, problem) end
    end
  end
end

local nestedUnit = withoutMoments(
  "this follow-up would never happen, since its effect unit is within another: add it to that, as in Followed(Totem(…), On.Kill, …)")
local singleUnit = withoutMoments 'this follow-up would never happen: only the "effects" of a skill that soldiers cast can have one'

local checkEffect = record("an effect", "SattributeData", { critInfo = eachItem(record("a critical hit", "CritInfo", {})) })

local function effect(value)
  checkEffect(value)
  if value.reset and not value.time then Checks.Report "a lasting effect needs its duration, in seconds" end
  local chance = value.probability
  if type(chance) == "number" and chance > 1 then Checks.Report("a chance is at most 1, not %s", chance) end
end

local ticking = record("a ticking effect", "SequelaeData", {})
local summoned = record("what is summoned", "SummonedObject", {
  effect = nestedUnit, suide = whole, ahead = number, position = eachItem(any),
})

local checkUnit = record("an effect unit", "BattleSkillInfo", {
  scope = whole, look = text, offsetAngles = eachItem(number), toAttributes = eachItem(effect), sequelaes = eachItem(ticking),
  summonedObjects = eachItem(summoned), followUps = eachItem(nestedUnit), uidExt = eachItem(any),
})

function unit(value)
  if type(value) == "table" and (value.attributesid or value.sequelaeid) then
    return Checks.Report "an effect must be in an effect unit that says whom it affects, as in Strike { Harm(100) }"
  elseif type(value) == "table" and value.prType then
    return Checks.Report 'this is a result: it belongs in the "results" of a passive skill'
  end
  checkUnit(value)
  local does = value.atk or value.followUps or value.summonedObjects or next(value.toAttributes or {}) or next(value.sequelaes or {})
  if not does and type(value.radius) ~= "table" then
    Checks.Report "an effect unit has no effects: add them in braces, as in Strike { Harm(100) }"
  end
end

-- Skills

local function skill(required, checkUnit)
  return record("a skill", "BattleSequenceSkillInfo", {
    name = texts, des = texts, effects = someItems(Checks.rising(checkUnit or unit)), before = singleUnit, look = text, warns = any,
    autoTarget = whole, cd = notNegative(whole), radius = notNegative(number),
    isSteady = flag, isProfession = flag, leaderOnly = flag, opening = singleUnit, id = whole,
    sequence = eachItem(any), additionTable = eachItem(any), passivenessTable = eachItem(any), intervalTimeTable = eachItem(any),
    intervalActionTable = eachItem(record("an action", "ActionTableInfo", {})),
  }, required)
end

local attack = skill { "name", "des", "radius", "actionName", "effects" }
local ability = skill { "name", "des", "radius", "effects" }

-- A skill that a soldier chooses needs a cooldown.
local function chosenSkill(value)
  if type(value) == "table" and value.results then return Checks.Report 'this skill has results: it belongs among the "passives"' end
  if ability(value) and not value.cd and value.cdtype ~= Kinds.SkillsCDConfig.NothingCD then Checks.Report 'a skill needs "cd"' end
end

local checkResult = record("a result", "PassiveResults", { effect = singleUnit, isOnHit = flag })

local function result(value)
  if type(value) == "table" and not value.prType then
    return Checks.Report "this is not a result of a passive skill: use one of lua/Tables/Passives.lua"
  end
  checkResult(value)
end

local function passive(required)
  return record("a passive skill", "BattleSequenceSkillInfo_Pas", {
    name = texts, des = texts, results = someItems(Checks.rising(result)), look = text, isSteady = flag, isAttached = flag,
    sequence = eachItem(any), id = whole,
    shake = number, delay_shakeTime = number, -- set by a look; a passive skill never shakes the camera
  }, required)
end

local checkPassive = passive { "name", "des", "results" }

local function passiveSkill(value)
  if type(value) == "table" and value.effects then return Checks.Report 'this skill has effects: it belongs among the "skills"' end
  checkPassive(value)
end

-- Soldiers

local function soldier(required)
  local fields = {
    figure = text, skill = whole, hp = positive(whole), atkSpeed = positive(number), speed = notNegative(number), scale = positive(number),
    radius = positive(number), height = positive(number),
  }
  for i = 1, 8 do fields["skill" .. i] = whole end
  for i = 1, 3 do fields["soulHeart" .. i] = whole end
  return record("a soldier", "UnitInfo", fields, required)
end

-- Returns a check for the whole numbers from "first" to "last". "what" names such a number, for the error message.
local function among(what, first, last)
  local members = {}
  for member = first, last do members[member] = true end
  return Checks.existingRow(what, members)
end

local armyType = among("type of army", Kinds.Army_Type.Army_Aggressivity, Kinds.Army_Type.Army_Magic)
local race = among("race", Kinds.Army_Race.Army_Human, Kinds.Army_Race.Army_Nagas)

local checkCombo = hasFields("a combo", {
  id = whole, weapon1 = whole, weapon2 = whole, skill = skill({ "name", "des", "effects" }, singleUnit),
}, { "weapon1", "weapon2", "skill" })

local function combo(value)
  if not checkCombo(value) then return end
  local first, second = value.weapon1, value.weapon2
  if first == second then Checks.Report("a combo needs two different weapons, not %s twice", first) end
  for _, other in ipairs(WeaponCombos) do
    if other.weapon1 == first and other.weapon2 == second or other.weapon1 == second and other.weapon2 == first then
      Checks.Report(other.from .. " already defines the combo of these weapons")
    end
  end
end

local DEFINITIONS = {
  corps = record("a corps", "BaseCorpsInfo", {
    id = positive(whole), type = armyType, race = race, formation = positive(whole),
    name = texts, des = texts, count = notNegative(whole), soldier = soldier { "figure" }, leader = soldier {},
    attack = attack, skills = eachItem(chosenSkill), passives = eachItem(passiveSkill), isEnemyOnly = flag, isHelper = flag,
    companion = hasFields("a companion", {
      soldier = soldier { "figure" }, attack = attack, skill = chosenSkill,
    }, { "soldier", "attack", "skill" }),
  }, { "id", "type", "race", "formation", "count", "name", "des", "soldier", "leader", "attack" }),
  hero = record("a hero", "BaseHeroInfo", {
    figure = text, light = text, name = texts, des = texts, skill = skill({ "name", "des", "effects" }, singleUnit),
  }, { "id", "figure", "name", "des", "skill" }),
  weapon = hasFields("a weapon", {
    id = whole, icon = text, name = texts, des = texts, skill = skill({ "name", "des", "cd", "effects" }, singleUnit),
  }, { "id", "icon", "name", "des", "skill" }),
  combo = combo,
  trap = hasFields("a trap", {
    id = whole, figure = text, radius = positive(number), pause = positive(number), skill = skill({ "name", "des", "effects" }, singleUnit),
  }, { "id", "figure", "radius", "skill" }),
  ["army skill"] = function(value)
    if value.results then return passive { "id", "name", "des" } (value) end
    skill { "id", "name", "des", "effects" } (value)
  end,
}

local look = hasFields("a look", {
  burst = text, hit = text, sound = text, stuns = text, fallSeconds = number, shakes = number, cast = number,
})

local formation = { from = text }
for slot = 1, 25 do formation[slot] = whole end

-- Tables that the host reads
local ROWS = {
  SkillsConfigExt = unit, SkillsConfig = unit, SequenceSkillsConfig = skill(), MoraleConfig = skill(), PassiveResults = result,
  PassiveSkillsConfig = passive(), SoldierRows = soldier(), EmbattleConfig = record("a formation", "EmbattleStruct", formation),
}

local GUIDE_FILE = "README.md"

-- Called by "Tables/Define.lua" for each definition.
function CheckDefinition(kind, definition, source)
  Checks.Run(DEFINITIONS[kind], definition, source, GUIDE_FILE)
end

-- The builder calls the following functions one after the other when all tables are complete, until one finds errors.

function CheckLooks()
  local place = "Tables/SkillVisuals:1"
  Checks.Run(Checks.values(look), SkillVisuals.All, place, "lua/Tables/SkillVisuals.lua")
  -- Missing effects of looks are reported there, not at the first skill that uses them.
  for name, look in pairs(SkillVisuals.All) do
    local burst, hit = look.burst or name, look.hit or name
    for effect, word in pairs { [burst .. "Burst"] = burst, [hit .. "Hit"] = hit } do
      if EffectRows[effect] then EffectRows[effect].from, EffectRows[effect].word = place, word end
    end
  end
end

-- The templates of the battlefields, for the builder
FieldRows = {}

function CheckFields()
  local place, folder = "Battle/Fields:1", "Map/battlefield/"
  for name, objects in pairs(require "Battle.Fields".All) do
    FieldRows[#FieldRows + 1] = { path = folder .. "bgx/" .. name, from = place }
    for _, object in ipairs(objects) do FieldRows[#FieldRows + 1] = { path = folder .. "object/" .. object[1], from = place } end
  end
end

local skillTexts = hasFields("a skill", { name = texts, des = texts }, { "name", "des" })

function CheckRows()
  for _, skill in pairs(SkillTexts) do Checks.Run(skillTexts, { name = skill.name, des = skill.des }, skill.from, GUIDE_FILE) end
  for name, check in pairs(ROWS) do
    for _, row in ipairs(_G[name]) do Checks.Run(check, row, row.from or "Tables/All:1", GUIDE_FILE) end
  end
end
