-- How corps and skills are written down.
--
-- A corps is one file in "Corps": the corps, its soldiers, and their skills with all that they do. The functions here give
-- every part its number and put it into the tables that the host reads. Texts stand in all languages at once:
--   { zh_cn = "箭雨", en = "Rain of Arrows" }

-- The host reads these. The first row of a number counts; what others refer to must stand in an earlier table.
SkillsConfigExt, SkillsConfig, SkillsConfigExt_1 = {}, {}, {}
SequenceSkillsConfig, MoraleConfig = {}, {}
PassiveConditions, PassiveResults, PassiveSkillsConfig = {}, {}, {}

-- What the scripts look up by number: the names and descriptions of skills, the corps, the heroes and the weapons. Soldiers
-- stand one after another.
SkillTexts, CorpsRows, SoldierRows, HeroRows, WeaponRows, WeaponCombos, TrapRows = {}, Strict("corps ", {}), {}, {}, {}, {}, {}

-- The script and line of what is being defined; its rows carry it, so that a fault can be found.
local place

-- All that scripts have defined, by kind and id: "corps 101"
Definitions = {}

-- Called first by the functions that a script defines something with.
local function define(kind, definition)
  place = Caller(2)
  local name = kind .. " " .. tostring(definition.id)
  if Definitions[name] then
    Fault(place, "there is a %s already, in %s", name, Definitions[name].from)
  end
  -- Only in the builder, by "Tables/Validation.lua"
  if CheckDefinition then CheckDefinition(kind, definition, place) end
  Definitions[name], definition.from = definition, place
end

local function add(rows, row)
  row.from = place
  rows[#rows + 1] = row
  return row
end

-- The host's numbers end at two thousand million, so those of a commander's skills have no room for one more digit.
local function numberOfFollowUp(uid, i)
  return uid < 200000000 and uid * 10 + i or uid + i * 100
end

-- Puts an effect unit into the tables, after those that it delivers itself.
local function defineUnit(uid, unit, rows)
  for i, followUp in ipairs(unit.followUps or {}) do
    unit.uidExt = unit.uidExt or {}
    unit.uidExt[i] = { uide = defineUnit(numberOfFollowUp(uid, i), followUp, SkillsConfigExt).uid }
  end
  local summoned = unit.summonedObjects and unit.summonedObjects[1]
  if summoned and summoned.effect then
    summoned.suide = defineUnit(uid + 5, summoned.effect, SkillsConfigExt).uid
  end
  unit.uid = uid
  return add(rows or SkillsConfig, unit)
end

-- Parts a skill from what only scripts read: its name, its text, and the numbers that the text tells.
local function addTexts(number, skill)
  local texts = { name = skill.name, des = skill.des, numbers = TakeRise(skill, place) }
  -- The host raises a combo by the stars of its weapons. The server gives them one with each level.
  if IsCombo(number) then skill.starLevAnalysis, skill.levAnalysis = skill.levAnalysis, nil end
  for _, text in pairs(skill.des or {}) do
    for i in text:gmatch "{(%d)}" do
      if not texts.numbers[tonumber(i)] then Fault(place, 'there is no number {%s} for "%s"', i, text) end
    end
  end
  SkillTexts[number], skill.name, skill.des = texts, nil, nil
end

-- A level that the player sees must do something for him: at least this share of the first number that rises, which its text tells.
local MIN_STEP = 0.02

-- Lets the player see the level of a skill, unless it "isSteady".
local function showLevel(number, isSteady)
  local texts = SkillTexts[number]
  local first, hasText = texts.numbers[1], true
  for _, text in pairs(texts.des) do hasText = hasText and text:find("{1}", 1, true) end
  if isSteady and first then
    Fault(place, '"%s" keeps its first level, so none of its numbers rises', texts.name.en)
  elseif not isSteady and not (first and hasText and first.step >= MIN_STEP * first.first) then
    Fault(place, '"%s" shows a level: it needs a number that rises well, and {1} in its text', texts.name.en)
  end
  texts.showsLevel = not isSteady
end

-- A skill that is cast. "effects" are its effect units in the order in which they are delivered. One that comes "before" it is for the
-- caster, if his kind prepares its casts.
function Skill(sid, skill, rows)
  skill.sid = sid
  skill.utype = skill.utype or Kinds.SkillsType.Initiative
  skill.sequence = {}
  for i, unit in ipairs(skill.effects) do
    skill.sequence[i] = { uid = defineUnit(sid * 10 + i, unit).uid }
  end
  skill.battleSkillInfoBy = skill.before and defineUnit(sid * 10, skill.before).uid or skill.battleSkillInfoBy
  skill.sequenceCount = #skill.effects
  addTexts(sid, skill)
  SkillVisuals.AddSkillVisuals(skill, place)
  return add(rows or SequenceSkillsConfig, skill)
end

-- A passive skill works only with a condition, and this is the only one that the host knows: always.
add(PassiveConditions, { cid = 1, pcType = 0 })

-- A skill that works by itself. "results" are what it does; a result may deliver an "effect". Some kinds of soldiers, whom their
-- "scriptName" tells, only show that.
function PassiveSkill(psid, skill, scriptName)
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
  for _, result in ipairs(skill.results) do SkillVisuals.AddResultVisuals(result, skill, place, scriptName) end
  return add(PassiveSkillsConfig, skill)
end

-- For the "skills" of an enemy's army: the soul hearts follow a soldier's eight skills.
WITH_SOUL_HEARTS = 11

-- The three soul hearts of each kind of corps are the passive skills 5K00H900.
function SoulHeartNumber(kind, heart)
  return 50000900 + kind * 1000000 + heart * 1000
end

local defaultSkill = {
  destinationCount = 1, cdtype = Kinds.SkillsCDConfig.ALONE, moveType = Kinds.MoveType.Normal_Move,
  actionName = "Skill", actionTime_1 = 1, delay_logic = 0.4,
}

-- A skill for whose use somebody decides. Unless it says otherwise it is cast at the nearest enemy, or, if it is for friends, by
-- the caster at himself. Help with the "nocuity" Opposite is aimed at an enemy, and so reaches those who fight him.
local function defineAbility(sid, skill)
  local full = Like(defaultSkill, skill)
  full.nocuity = skill.nocuity or skill.effects[1].nocuity
  -- An "Interrupt" breaks it off, unless it moves him.
  full.breakIn = full.moveType == Kinds.MoveType.Normal_Move and 1 or 0
  full.destinationType = skill.destinationType
    or full.nocuity == Kinds.Nocuity.Friendly and Kinds.DesType.Self or Kinds.DesType.Enemy
  return Skill(sid, full).sid
end

-- One of a corps' skills that is not chosen, but takes the place of a common attack: of every "atkFrequency"-th, or by the
-- "probability" of its effect units.
function InsteadOfAttack(skill)
  return Like(skill, {
    utype = Kinds.SkillsType.Initiative_Addition, cdtype = Kinds.SkillsCDConfig.NothingCD,
    conditionType = skill.atkFrequency and Kinds.ConditionType.ATK_COUNT, actionName = skill.actionName or "Attack",
  })
end

-- What a soldier is unless his corps says otherwise: a man with a sword. His "mDef" is shown, but softens no spell.
local defaultAttack = {
  hp = 1000, mp = 100, atk = 100, def = 100, mDef = 60,
  speed = 3.5, atkSpeed = 1.5, guardDis = 20, utype = 1, leader = 0, fetter = 0, proportion = 1,
  scale = 1, radius = 0.5, collisionRadius = 0.5, height = 2.7,
  -- How hard he pushes while he moves, and how hard he stands
  moveCollision = 20, stopCollision = 25,
  baseBehaviorTree1 = "BehaviorTreeAssets/HeroAIAttack", baseBehaviorTree2 = "BehaviorTreeAssets/HeroAISkill",
  ExtBehaviorTree1 = "null", ExtBehaviorTree2 = "null", ExtBehaviorTree3 = "BehaviorTreeAssets/HeroAICharm", AIScriptName = "0",
}

-- A skill that moves its caster is carried out by a tree of its own. Without it he would stand still for ever after the cast.
local Move = Kinds.MoveType
local treeOfMove = {
  [Move.Skill_Move] = "HeroSwordman", [Move.Skill_Assault] = "HeroDragonKnight", [Move.Skill_Raid] = "HeroAIRaidSkill",
  [Move.Skill_Jump] = "HeroAIJumpSkill", [Move.Skill_Jump_Back] = "HeroAIJumpSkill",
  [Move.Skill_Jump_Behind] = "HeroAIJumpSkill", [Move.Skill_Jump_Front] = "HeroAIJumpSkill",
  [Move.SuddenStrike] = "HeroAISuddenStrike", [Move.FixedDistanceAssault] = "HeroAIFixedDistanceAssault",
  [Move.ChannelSkill] = "HeroAIChannelSkill",
}

local function giveTreeFor(soldier, skill)
  if not treeOfMove[skill.moveType] then return end
  local tree = "BehaviorTreeAssets/" .. treeOfMove[skill.moveType]
  for _, slot in ipairs { "ExtBehaviorTree1", "ExtBehaviorTree2" } do
    if soldier[slot] == "null" or soldier[slot] == tree then
      soldier[slot] = tree
      return
    end
  end
  Fault(place, "the skills of a corps may move it in two ways at most")
end

-- The host knows a figure by a number. Some numbers below these have rules of their own; a soldier asks for one with "modeName".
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

-- The host knows a companion, and the effect unit with which he begins to fight, by these numbers.
local COMPANION, COMPANIONS_OPENING = 20035, 3520

-- The one whom the soldiers of a corps become together. He has their strength, their passives, and in his "skill" their third.
local function defineCompanion(number, companion, comrade)
  local row = Like(defaultAttack, companion.soldier)
  row.soulHeart1, row.soulHeart2, row.soulHeart3 = comrade.soulHeart1, comrade.soulHeart2, comrade.soulHeart3
  row.skill, row.skill1 = defineAbility(number, companion.attack), defineAbility(number + 1, companion.skill)
  SkillVisuals.AddResultVisuals({ effect = companion.skill.opening }, companion.skill, place)
  defineUnit(COMPANIONS_OPENING, companion.skill.opening)
  return addSoldier(COMPANION, row)
end

-- So many an army knows beside its common attack; one in a later place would stay locked.
MOST_ABILITIES = 5

local function checkAbilityCount(corps)
  if #corps.skills + #(corps.passives or {}) > MOST_ABILITIES then
    Fault(place, "a corps has at most " .. MOST_ABILITIES .. " skills and passives together")
  end
end

-- The host keeps what stands in this place at its first level.
local STEADY_PLACE = 5

local function showLevels(corps, soldier)
  for i = 1, #corps.skills + #(corps.passives or {}) do
    local skill = corps.skills[i] or corps.passives[i - #corps.skills]
    showLevel(soldier["skill" .. i] or corps.leader["skill" .. i], skill.isSteady or i == STEADY_PLACE)
  end
end

-- A corps with its soldiers. All of them have its skills, but for one that is "leaderOnly"; "attack" is the common one. The leader is
-- like the others but for the values given. "figure" is how the soldier looks, from "content/figures/Monster";
-- "scriptName" is how the host lets him fight.
-- A skill that "isSteady" shows no level. One that "isProfession" is always known; one that the host must know by a number of its own
-- has a "sid".
-- One that "isEnemyOnly" cannot be recruited; one that "isHelper" is not meant to win without another corps before it.
function Corps(corps)
  define("corps", corps)
  corps.skills = corps.skills or {}
  checkAbilityCount(corps)
  local soldier, number = Like(defaultAttack, corps.soldier), 10000000 + corps.id * 1000
  soldier.race = corps.race
  corps.attack.passivenessTable = {}
  for i, skill in ipairs(corps.passives or {}) do
    soldier["skill" .. #corps.skills + i] = PassiveSkill(number + 500 + i, skill, soldier.scriptName).psid
    if skill.influenced or skill.isAttached then table.insert(corps.attack.passivenessTable, { rid = skill.psid }) end
  end
  for i, skill in ipairs(corps.skills) do
    if skill.utype == Kinds.SkillsType.Initiative_Addition then corps.attack.additionTable = { { aid = number + i } } end
  end
  soldier.skill = defineAbility(number, corps.attack)
  for i, skill in ipairs(corps.skills) do
    local knower = skill.leaderOnly and corps.leader or soldier
    knower[skill.isProfession and "ProfessionalSkill" or "skill" .. i] = defineAbility(skill.sid or number + i, skill)
    giveTreeFor(soldier, skill)
  end
  for heart = 1, 3 do
    soldier["soulHeart" .. heart] = SoulHeartNumber(corps.type, heart)
  end

  corps.soldier1, corps.value1 = addSoldier(corps.id * 10 + 1, Like(soldier, {})), corps.count
  corps.soldier2, corps.value2 = addSoldier(corps.id * 10 + 2, Like(soldier, corps.leader)), 1
  if corps.companion then
    corps.summonSoldier, corps.summonSoldierNum = defineCompanion(number + 100, corps.companion, soldier), 1
  end
  if not corps.isEnemyOnly then showLevels(corps, soldier) end
  CorpsRows[corps.id] = corps
end

-- A skill of a whole army: a passive one, with "results", or one that is cast, with "effects".
function ArmySkill(skill)
  define("army skill", skill)
  local number = 60000000 + skill.id * 1000 + 1
  if skill.results then return PassiveSkill(number, skill) end
  return { sid = defineAbility(number, skill), utype = Kinds.SkillsType.Initiative }
end

-- A trap. It fires its skill when somebody comes within its "radius": once, or again after every "pause". "figure" is how it looks, from
-- "content/figures/Scenery". The answer is a function that places it.
function Trap(trap)
  define("trap", trap)
  TrapRows[trap.id] = trap
  local sid = Skill(40000000 + trap.id * 1000, trap.skill).sid
  return function(camp, x, z)
    return {
      at = { x, z }, aCamp = camp, sid = sid, lev = 1, modeidPath = "Model/Scenery/" .. trap.figure,
      radius = trap.radius, perpetually = trap.pause and 1 or 0, intervalTime = trap.pause or 0,
    }
  end
end

-- The hero, weapon or combo of each of the commander's skills. The first digit of its number tells the host whose it is: 7 a hero's,
-- 8 that of weapons together, 9 a weapon's.
CommandRows = {}

function IsHeroSkill(sid)
  return math.floor(sid / 10000000) == 7
end

function IsCombo(sid)
  return math.floor(sid / 10000000) == 8
end

-- Where a commander's skill falls when the player does not aim it
Falls = Strict("Falls.", {
  OnLargestEnemy = 13, OnSturdiestEnemy = 6, OnOwnFront = 54, OnWeakestFriend = 7, AtTheLastWeapon = 57,
})

-- A commander's area counts the soldiers of both sides, so it has no limit.
local EVERYBODY = 999

-- A skill of the army's leader. Unless it says where it "falls", that is on the enemy's largest troop, or, if it is for friends, on
-- those who hold the line. Its marker is as wide as its first effect unit, or its "rect".
local function defineCommand(sid, owner, selectType)
  local skill, first = owner.skill, owner.skill.effects[1]
  local falls = skill.falls or first.nocuity == Kinds.Nocuity.Friendly and Falls.OnOwnFront or Falls.OnLargestEnemy
  for _, unit in ipairs(skill.effects) do
    unit.acount = unit.trajectory == Kinds.Trajectory.Link and unit.acount or EVERYBODY
  end
  CommandRows[sid] = owner
  return defineAbility(sid, Like(skill, {
    selectType = selectType, destinationType = falls, skills_auto_location = falls, radius = first.radius or 0,
  }))
end

-- A hero, who leads the army and casts a skill of his own. "figure" is what he looks like. Only a skill that aims itself costs
-- energy when the commander casts it for the player. His "light" is an effect that hangs before the camera while he casts.
function Hero(hero)
  define("hero", hero)
  if hero.light then
    hero.resourse3Perfabs, hero.skill.cartoonType = hero.light, 1
    SkillVisuals.AddEffect(hero.light, hero.from, "light")
  end
  hero.bSkill = defineCommand(70000000 + hero.id * 1000, hero, Kinds.SelectType.Auto)
  HeroRows[hero.id] = hero
end

-- A weapon that goes into battle with the army, and its skill.
function Weapon(weapon)
  define("weapon", weapon)
  weapon.skill = defineCommand(90000000 + weapon.id * 1000, weapon, Kinds.SelectType.Manual)
  showLevel(weapon.skill)
  WeaponRows[weapon.id] = weapon
end

-- Two weapons that belong together, and the skill that they have then.
function Combo(combo)
  combo.id = #WeaponCombos + 1
  define("combo", combo)
  combo.comboskill = defineCommand(80000000 + combo.id * 1000, combo, Kinds.SelectType.Auto)
  showLevel(combo.comboskill)
  WeaponCombos[combo.id] = combo
end
