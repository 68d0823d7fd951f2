-- Functions that define corps, skills, heroes and weapons.
--
-- Each corps has a file in "Corps" with its soldiers and all their skills. The functions here give every part its id and add it to the
-- tables that the host reads. Texts are given in all languages:
--   { zh_cn = "箭雨", en = "Rain of Arrows" }

-- Tables that the host reads. Of several rows with the same id the first counts. A row may only refer to rows of earlier tables.
SkillsConfigExt, SkillsConfig, SkillsConfigExt_1 = {}, {}, {}
SequenceSkillsConfig, MoraleConfig = {}, {}
PassiveConditions, PassiveResults, PassiveSkillsConfig = {}, {}, {}

-- Tables that scripts read. All are indexed by id, except SoldierRows, which is a list.
SkillTexts, CorpsRows, SoldierRows, HeroRows, WeaponRows, WeaponCombos, TrapRows = {}, Strict("corps ", {}), {}, {}, {}, {}, {}

-- Script and line of the current definition. Its rows keep it in "from", for error messages.
local source

-- Returns a copy of a definition with all tables in it. The functions below change these, but scripts can use them several times. Numbers
-- that are Rising have a metatable; they are never changed.
local function copyAll(value)
  if type(value) ~= "table" or getmetatable(value) then return value end
  local copy = {}
  for key, member in pairs(value) do copy[key] = copyAll(member) end
  return copy
end

-- All definitions of the scripts, by kind and id, such as "corps 101"
Definitions = {}

-- Checks and registers a definition, and returns the copy that is registered. Must be called directly by the global function that a script
-- calls, as it looks up that script.
local function define(kind, definition)
  source = Caller(2)
  local name = kind .. " " .. tostring(definition.id)
  if Definitions[name] then
    DefinitionError(source, "%s already defines the %s %s", Definitions[name].from, kind, definition.id)
  end
  -- Defined only in the builder, by "Tables/Validation.lua"
  if CheckDefinition then CheckDefinition(kind, definition, source) end
  local copy = copyAll(definition)
  copy.from, Definitions[name] = source, copy
  return copy
end

local function add(rows, row)
  row.from = source
  rows[#rows + 1] = row
  return row
end

-- Ids of effect units. Scripts use those of a skill's units and of their follow-up units, so these are the skill's id with another digit
-- for each. All others, and those that are taken already, get the next id above them.
local lastId, usedIds = 1100000000, {}

local function nextId()
  lastId = lastId + 1
  return lastId
end

-- Returns the id of the i-th follow-up unit of an effect unit. The units of commanders' skills have no room for another digit in the host's
-- 32-bit ids.
local function followUpId(uid, i)
  if uid < 200000000 then return uid * 10 + i end
  return uid < 1000000000 and uid % 1000 < 100 and uid + i * 100 or nextId()
end

-- Adds an effect unit to the tables, after the units that it delivers itself.
local function defineUnit(uid, unit, rows)
  for i, followUp in ipairs(unit.followUps or {}) do
    unit.uidExt = unit.uidExt or {}
    unit.uidExt[i] = { uide = defineUnit(followUpId(uid, i), followUp, SkillsConfigExt).uid }
  end
  local summoned = unit.summonedObjects and unit.summonedObjects[1]
  if summoned and summoned.effect then
    summoned.suide = defineUnit(nextId(), summoned.effect, SkillsConfigExt).uid
  end
  unit.uid = usedIds[uid] and nextId() or uid
  usedIds[unit.uid] = true
  return add(rows or SkillsConfig, unit)
end

-- Moves what only scripts read from a skill to SkillTexts: its name, its description, and the numbers in the description.
local function addTexts(skillId, skill)
  local texts = { name = skill.name, des = skill.des, numbers = ExtractGrowth(skill, source), from = source }
  -- The host raises a combo by the stars of its weapons, and the server gives a weapon one star per level.
  if IsCombo(skillId) then skill.starLevAnalysis, skill.levAnalysis = skill.levAnalysis, nil end
  for _, text in pairs(skill.des or {}) do
    for i in text:gmatch "{(%d)}" do
      if not texts.numbers[tonumber(i)] then DefinitionError(source, 'no number that is Rising belongs to {%s} in "%s"', i, text) end
    end
  end
  SkillTexts[skillId], skill.name, skill.des = texts, nil, nil
end

-- Minimum growth of a skill per level, as a fraction of the first rising number in its text. Smaller steps would make levels worthless to
-- the player.
local MIN_STEP = 0.02

-- Makes screens show the level of a skill, unless it "isSteady". Reports an error if a skill that shows its level has no number in its text
-- that rises with it, or if a steady skill has one.
local function showLevel(skillId, isSteady)
  local texts = SkillTexts[skillId]
  local first, hasText = texts.numbers[1], true
  for _, text in pairs(texts.des) do hasText = hasText and text:find("{1}", 1, true) end
  if isSteady and first then
    DefinitionError(source, '"%s" always stays at its first level, so its numbers cannot be Rising', texts.name.en)
  elseif not isSteady and not (first and hasText and first.step >= MIN_STEP * first.first) then
    DefinitionError(source,
      '"%s" shows its level, so it needs {1} in its text, and for it a number that rises by at least %g%% with each level',
      texts.name.en, 100 * MIN_STEP)
  end
  texts.showsLevel = not isSteady
end

-- Defines a skill that is cast. "effects" are its effect units in the order of their delivery. A unit in "before" affects the caster before
-- the cast, if his kind of soldier supports that.
local function addSkill(sid, skill, rows)
  skill.sid = sid
  skill.utype = skill.utype or Kinds.SkillsType.Initiative
  skill.sequence = {}
  for i, unit in ipairs(skill.effects) do
    skill.sequence[i] = { uid = defineUnit(i < 10 and sid * 10 + i or nextId(), unit).uid }
  end
  skill.battleSkillInfoBy = skill.before and defineUnit(sid * 10, skill.before).uid or skill.battleSkillInfoBy
  skill.sequenceCount = #skill.effects
  addTexts(sid, skill)
  SkillVisuals.AddSkillVisuals(skill, source)
  return add(rows or SequenceSkillsConfig, skill)
end

-- Defines a skill that belongs to no other definition. Adds it to "rows", by default SequenceSkillsConfig.
function Skill(sid, skill, rows)
  source = Caller()
  return addSkill(sid, copyAll(skill), rows)
end

-- The host requires a condition for each passive skill, and knows only this one: always.
add(PassiveConditions, { cid = 1, pcType = 0 })

-- Defines a passive skill. "results" are what it does; a result may deliver an "effect". For some kinds of soldiers ("scriptName") the
-- effect is only shown, not applied.
local function addPassiveSkill(psid, skill, scriptName)
  local group = { cid = { 1 }, rid = {} }
  for i, result in ipairs(skill.results) do
    result.rid, result.scope = psid * 10 + i, Kinds.ScopeType.Single
    result.uidExt = result.effect and defineUnit(result.rid, result.effect).uid
    group.rid[i] = add(PassiveResults, result).rid
    skill.influenced = result.isOnHit and 1 or skill.influenced
    skill.isAttached = skill.isAttached or result.prType == Kinds.PassiveResultsType.Result_ADD_UID
  end
  skill.psid = psid
  skill.utype = Kinds.SkillsType.Passive
  skill.sequence = { group }
  addTexts(psid, skill)
  for _, result in ipairs(skill.results) do SkillVisuals.AddResultVisuals(result, skill, source, scriptName) end
  return add(PassiveSkillsConfig, skill)
end

-- Defines a passive skill that belongs to no other definition.
function PassiveSkill(psid, skill)
  source = Caller()
  return addPassiveSkill(psid, copyAll(skill))
end

-- Number of skills that are unlocked when a battle lets an enemy's army have its soul hearts too: they follow a soldier's eight skills.
WITH_SOUL_HEARTS = 11

-- Returns the id of a soul heart (1 to 3) of an army type: 5K00H900.
function SoulHeartId(kind, heart)
  return 50000900 + kind * 1000000 + heart * 1000
end

local defaultSkill = {
  destinationCount = 1, cdtype = Kinds.SkillsCDConfig.ALONE, moveType = Kinds.MoveType.Normal_Move,
  actionName = "Skill", actionTime_1 = 1, delay_logic = 0.4,
}

-- Defines a skill that a soldier or commander chooses to cast. By default its target is the nearest enemy, or the caster himself if it is
-- friendly. A helpful skill with the "nocuity" Opposite is aimed at an enemy, and so reaches the friends who fight him.
local function defineAbility(sid, skill)
  local full = CopyWith(defaultSkill, skill)
  full.nocuity = skill.nocuity or skill.effects[1].nocuity
  -- "Interrupt" can break off a skill, unless the skill moves its caster.
  full.breakIn = full.moveType == Kinds.MoveType.Normal_Move and 1 or 0
  full.destinationType = skill.destinationType
    or full.nocuity == Kinds.Nocuity.Friendly and Kinds.DesType.Self or Kinds.DesType.Enemy
  return addSkill(sid, full).sid
end

-- Marks a skill of a corps that is not chosen, but replaces a common attack:
-- every "atkFrequency"-th, or by the "probability" of its effect units.
function InsteadOfAttack(skill)
  return CopyWith(skill, {
    utype = Kinds.SkillsType.Initiative_Addition, cdtype = Kinds.SkillsCDConfig.NothingCD,
    conditionType = skill.atkFrequency and Kinds.ConditionType.ATK_COUNT, actionName = skill.actionName or "Attack",
  })
end

-- Default values of a soldier: a human with a sword. "mDef" is only displayed; it does not reduce magic damage.
local defaultSoldier = {
  hp = 1000, mp = 100, atk = 100, def = 100, mDef = 60,
  speed = 3.5, atkSpeed = 1.5, guardDis = 20, utype = 1, leader = 0, fetter = 0, proportion = 1,
  scale = 1, radius = 0.5, collisionRadius = 0.5, height = 2.7,
  -- How hard he pushes other soldiers while moving, and how hard he is to push while standing
  moveCollision = 20, stopCollision = 25,
  baseBehaviorTree1 = "BehaviorTreeAssets/HeroAIAttack", baseBehaviorTree2 = "BehaviorTreeAssets/HeroAISkill",
  ExtBehaviorTree1 = "null", ExtBehaviorTree2 = "null", ExtBehaviorTree3 = "BehaviorTreeAssets/HeroAICharm", AIScriptName = "0",
}

-- Behaviour trees for skills that move their caster. Without its tree the caster would never move again after the cast.
local Move = Kinds.MoveType
local treeOfMove = {
  [Move.Skill_Move] = "HeroSwordman", [Move.Skill_Assault] = "HeroDragonKnight", [Move.Skill_Raid] = "HeroAIRaidSkill",
  [Move.Skill_Jump] = "HeroAIJumpSkill", [Move.Skill_Jump_Back] = "HeroAIJumpSkill",
  [Move.Skill_Jump_Behind] = "HeroAIJumpSkill", [Move.Skill_Jump_Front] = "HeroAIJumpSkill",
  [Move.SuddenStrike] = "HeroAISuddenStrike", [Move.FixedDistanceAssault] = "HeroAIFixedDistanceAssault",
  [Move.ChannelSkill] = "HeroAIChannelSkill",
}

local function assignTree(soldier, skill)
  if not treeOfMove[skill.moveType] then return end
  local tree = "BehaviorTreeAssets/" .. treeOfMove[skill.moveType]
  for _, slot in ipairs { "ExtBehaviorTree1", "ExtBehaviorTree2" } do
    if soldier[slot] == "null" or soldier[slot] == tree then
      soldier[slot] = tree
      return
    end
  end
  DefinitionError(source, "the skills of a corps can use at most two of the behaviour trees that move their caster")
end

-- The host identifies a figure by a number. Some lower numbers have special rules in the host; a soldier gets one of those with "modeName".
local modelNumbers, lastModelNumber = {}, 21000

local function modelNumberOf(figure)
  if not modelNumbers[figure] then
    lastModelNumber = lastModelNumber + 1
    modelNumbers[figure] = tostring(lastModelNumber)
  end
  return modelNumbers[figure]
end

local function addSoldier(id, row)
  row.id, row.path, row.hpHeight = id, "Model/Soldier/" .. row.figure, row.height + 0.4
  row.modeName = row.modeName or modelNumberOf(row.figure)
  return add(SoldierRows, row).id
end

-- Fixed ids in the host: the companion, and the effect unit that he delivers when he begins to fight
local COMPANION, OPENING_UNIT = 20035, 3520

-- Script and line of the corps that has the companion
local companionFrom

-- Defines the companion into whom the soldiers of a corps merge. The host gives him their strength and their passive skills, and adds the
-- effects of their third skill to his "skill".
local function defineCompanion(skillId, companion, soldier)
  if companionFrom then DefinitionError(source, "only one corps can have a companion, which %s already has", companionFrom) end
  companionFrom = source
  local row = CopyWith(defaultSoldier, companion.soldier)
  row.soulHeart1, row.soulHeart2, row.soulHeart3 = soldier.soulHeart1, soldier.soulHeart2, soldier.soulHeart3
  row.skill, row.skill1 = defineAbility(skillId, companion.attack), defineAbility(skillId + 1, companion.skill)
  SkillVisuals.AddResultVisuals({ effect = companion.skill.opening }, companion.skill, source)
  defineUnit(OPENING_UNIT, companion.skill.opening)
  return addSoldier(COMPANION, row)
end

-- Number of skills that a soldier can have besides the common attack; later ones would stay locked.
MAX_ABILITIES = 5

local function checkAbilityCount(corps)
  if #corps.skills + #(corps.passives or {}) > MAX_ABILITIES then
    DefinitionError(source, "a corps has at most " .. MAX_ABILITIES .. " skills and passives together")
  end
end

-- The host keeps the skill with this index at its first level.
local STEADY_SKILL = 5

local function showLevels(corps, soldier)
  for i = 1, #corps.skills + #(corps.passives or {}) do
    local skill = corps.skills[i] or corps.passives[i - #corps.skills]
    showLevel(soldier["skill" .. i] or corps.leader["skill" .. i], skill.isSteady or i == STEADY_SKILL)
  end
end

-- Defines a corps with its soldiers.
-- "soldier" has the values of its soldiers, "leader" those in which the leader differs. "figure" is the soldier's model in
-- "content/figures/Monster", "scriptName" the host's class that controls how he fights.
-- "attack" is the common attack. All soldiers have the "skills", except one that is "leaderOnly". A skill that "isSteady" shows no level,
-- one that "isProfession" is unlocked from the start, and one that the host knows by a fixed id has that as its "sid".
-- A corps that "isEnemyOnly" cannot be recruited. One that "isHelper" is not expected to win without another corps in front of it.
function Corps(corps)
  corps = define("corps", corps)
  corps.skills = corps.skills or {}
  checkAbilityCount(corps)
  local soldier, skillId = CopyWith(defaultSoldier, corps.soldier), 10000000 + corps.id * 1000
  soldier.race = corps.race
  corps.attack.passivenessTable = {}
  for i, skill in ipairs(corps.passives or {}) do
    soldier["skill" .. #corps.skills + i] = addPassiveSkill(skillId + 500 + i, skill, soldier.scriptName).psid
    if skill.influenced or skill.isAttached then table.insert(corps.attack.passivenessTable, { rid = skill.psid }) end
  end
  for i, skill in ipairs(corps.skills) do
    if skill.utype == Kinds.SkillsType.Initiative_Addition then corps.attack.additionTable = { { aid = skillId + i } } end
  end
  soldier.skill = defineAbility(skillId, corps.attack)
  for i, skill in ipairs(corps.skills) do
    local owner = skill.leaderOnly and corps.leader or soldier
    owner[skill.isProfession and "ProfessionalSkill" or "skill" .. i] = defineAbility(skill.sid or skillId + i, skill)
    assignTree(soldier, skill)
  end
  for heart = 1, 3 do
    soldier["soulHeart" .. heart] = SoulHeartId(corps.type, heart)
  end

  corps.soldier1, corps.value1 = addSoldier(corps.id * 10 + 1, CopyWith(soldier, {})), corps.count
  corps.soldier2, corps.value2 = addSoldier(corps.id * 10 + 2, CopyWith(soldier, corps.leader)), 1
  if corps.companion then
    corps.summonSoldier, corps.summonSoldierNum = defineCompanion(skillId + 100, corps.companion, soldier), 1
  end
  if not corps.isEnemyOnly then showLevels(corps, soldier) end
  CorpsRows[corps.id] = corps
end

-- Defines a skill of a whole army: a passive skill with "results", or one that is cast, with "effects".
function ArmySkill(skill)
  skill = define("army skill", skill)
  local skillId = 60000000 + skill.id * 1000 + 1
  if skill.results then return addPassiveSkill(skillId, skill) end
  return { sid = defineAbility(skillId, skill), utype = Kinds.SkillsType.Initiative }
end

-- Defines a trap, and returns a function that places it in a battle. Its skill fires when a soldier comes within its "radius": once, or
-- repeatedly with "pause" seconds in between. "figure" is its model in "content/figures/Scenery".
function Trap(trap)
  trap = define("trap", trap)
  TrapRows[trap.id] = trap
  local sid = addSkill(40000000 + trap.id * 1000, trap.skill).sid
  return function(camp, x, z)
    return {
      at = { x, z }, aCamp = camp, sid = sid, lev = 1, modeidPath = "Model/Scenery/" .. trap.figure,
      radius = trap.radius, perpetually = trap.pause and 1 or 0, intervalTime = trap.pause or 0,
    }
  end
end

-- The hero, weapon or combo that each of the commander's skills belongs to, by skill id. The host recognises the owner by the
-- first digit of the id: 7 is a hero, 8 a combo, 9 a weapon.
CommandRows = {}

function IsHeroSkill(sid)
  return math.floor(sid / 10000000) == 7
end

function IsCombo(sid)
  return math.floor(sid / 10000000) == 8
end

-- Targets of a commander's skill when the player does not aim it
AutoTarget = Strict("AutoTarget.", {
  LargestEnemy = 13, SturdiestEnemy = 6, OwnFront = 54, WeakestFriend = 7, LastWeaponTarget = 57,
})

-- Soldiers of both sides count towards the target limit of a commander's area, so the limit is set high enough never to apply.
local EVERYBODY = 999

-- Defines a skill of the commander. Without an "autoTarget" it is aimed at the enemy's largest troop, or at the own front line if it is
-- friendly. The size of its marker is the radius of its first effect unit, or its "rect".
local function defineCommand(sid, owner, selectType)
  local skill, first = owner.skill, owner.skill.effects[1]
  local target = skill.autoTarget or first.nocuity == Kinds.Nocuity.Friendly and AutoTarget.OwnFront or AutoTarget.LargestEnemy
  for _, unit in ipairs(skill.effects) do
    unit.acount = unit.trajectory == Kinds.Trajectory.Link and unit.acount or EVERYBODY
  end
  CommandRows[sid] = owner
  return defineAbility(sid, CopyWith(skill, {
    selectType = selectType, destinationType = target, skills_auto_location = target, radius = first.radius or 0,
  }))
end

-- Defines a hero, who leads the army and has a skill. "figure" is his model. "light" is an effect that is shown in front of the camera
-- while he casts. The skill is of the type Auto, as only such a skill costs energy when it is cast automatically.
function Hero(hero)
  hero = define("hero", hero)
  if hero.light then
    hero.resourse3Perfabs, hero.skill.cartoonType = hero.light, 1
    SkillVisuals.RegisterEffect(hero.light, hero.from, "light")
  end
  hero.bSkill = defineCommand(70000000 + hero.id * 1000, hero, Kinds.SelectType.Auto)
  HeroRows[hero.id] = hero
end

-- Defines a weapon that the army brings into battle, and its skill. "icon" is an image in "content/ui/Common/icons".
function Weapon(weapon)
  weapon = define("weapon", weapon)
  weapon.skill = defineCommand(90000000 + weapon.id * 1000, weapon, Kinds.SelectType.Manual)
  showLevel(weapon.skill)
  WeaponRows[weapon.id] = weapon
end

-- Defines the skill that two weapons have together.
function Combo(combo)
  combo = define("combo", With({ id = #WeaponCombos + 1 }, combo))
  combo.comboskill = defineCommand(80000000 + combo.id * 1000, combo, Kinds.SelectType.Auto)
  showLevel(combo.comboskill)
  WeaponCombos[combo.id] = combo
end
