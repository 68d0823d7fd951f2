-- How skills look and sound. A skill, or one of its effect units, says look = "Fire"; what says nothing gets what fits it. Whatever a
-- row sets itself stays as it is. The effects are those of "content/effects", whose README shows all that can be chosen.

local SAttribute, Sequelae, SBuffType, Bind = Kinds.SAttribute, Kinds.Sequelae, Kinds.SBuffType, Kinds.ROLE_EFFECT_BIND

-- EffectRows has one row for each effect that is named anywhere, so that the build can look for it. Under each key by which it is named
-- stands where that was.
SkillVisuals, EffectRows = { Folder = "Animation/effect/" }, {}

-- A look is the effects "<look>Burst", where an area is struck, and "<look>Hit", on each who is struck. It may have the "sound" of
-- that hit, the seconds in which it "falls" from the sky, a look of its own for whom it "stuns", and how hard it "shakes" the camera.
-- A look with a "cast" has another effect for the skills of heroes and weapons, "<look>Cast" in place of the burst; the number is the
-- strength of their camera shake.
local looks = {
  Steel = { sound = "sword" }, Slash = { burst = "Steel", sound = "slash" }, Blood = { sound = "slash" },
  Arrows = { sound = "arrow", falls = 0.4 }, Volley = { hit = "Arrows", sound = "arrow", falls = 0.4 },
  Quake = { sound = "shield", shakes = 3, cast = 9 },
  Fire = {}, Meteor = { hit = "Fire", falls = 0.7, shakes = 6, cast = 10 }, Frost = { stuns = "Frozen", cast = 5 },
  Water = {}, Wind = {}, Crystal = { hit = "Frost" }, Fumes = { hit = "Poison" },
  Lightning = { shakes = 3, cast = 8 }, Nature = { stuns = "Rooted" }, Petals = {}, Poison = {},
  Arcane = {}, Holy = { cast = 6 }, Shadow = { stuns = "Afraid" }, Summon = {},
  Heal = { cast = 0 }, Shield = { cast = 4 }, Might = { cast = 3 }, Roar = {},
}

-- Number of variants of the most common hit sounds: "sword", "sword-2" … They are assigned to the skills in turn.
local VARIANTS = { sword = 5, shield = 4, arrow = 3, slash = 3 }
local lastVariants = {}

local lookOfProjectile = {
  Arrow = "Arrows", Bolt = "Arrows", Spear = "Arrows", Stone = "Quake", Shot = "Steel", Axe = "Steel", Nut = "Steel",
  Spark = "Fire", Fireball = "Fire", FireArrow = "Fire", FireStone = "Fire", Icicle = "Frost", Water = "Water", Whirl = "Wind",
  Thunderball = "Lightning", Thorn = "Nature", Venom = "Poison", Orb = "Arcane", Light = "Holy", Shade = "Shadow",
  Petal = "Petals", Feather = "Shadow",
}

-- What a soldier shows while something lasts: by its attribute, else by its kind of buff. A pair is for better and for worse.
local stateOfAttribute = {
  [SAttribute.Faint] = "Stunned", [SAttribute.Frozen] = "Frozen", [SAttribute.Petrifaction] = "Petrified", [SAttribute.Binding] = "Rooted",
  [SAttribute.Taunt] = "Taunted", [SAttribute.Fear] = "Afraid", [SAttribute.Charm] = "Charmed", [SAttribute.Blind] = "Blinded",
  [SAttribute.Forbidden_Magic] = "Silenced", [SAttribute.Damnation] = "Cursed", [SAttribute.Curse] = "Cursed",
  [SAttribute.Shield_Real] = "Shielded", [SAttribute.Invincible] = "Blessed", [SAttribute.Discount_Harm] = { "Weakened", "Guarded" },
  [SAttribute.ShowRage] = "Enraged", [SAttribute.ATK] = { "Strengthened", "Weakened" },
  [SAttribute.DEF] = { "Guarded", "Weakened" }, [SAttribute.MDEF] = { "Guarded", "Weakened" },
  [SAttribute.MoveSpeed] = { "Hastened", "Slowed" }, [SAttribute.ATKSpeed] = { "Hastened", "Slowed" },
}
local heals = { [Sequelae.RecoveryHp] = true, [Sequelae.RecoveryHpHarm] = true, [Sequelae.RecoveryHp_Skill] = true }
local stateOfBuff = {
  [SBuffType.SBuffType_Bleed] = "Bleeding", [SBuffType.SBuffType_Burn] = "Burning", [SBuffType.SBuffType_Poisoning] = "Poisoned",
  [SBuffType.SBuffType_Immobilize] = "Rooted", [SBuffType.SBuffType_Bind] = "Rooted", [SBuffType.SBuffType_Silencing] = "Silenced",
}

-- Bursts are drawn for an area of this radius, and are over after so many seconds.
local BURST_RADIUS, MAX_RADIUS, BURST_SECONDS = 3, 9, 2.6

-- What lasts longer is part of the soldier, like his morale, and is not shown.
local MAX_STATE_SECONDS = 60

-- For the builder
SkillVisuals.All = looks

-- The keys under which rows name effects
SkillVisuals.Keys = {
  "modeName", "endMode", "projectile", "projectileEnd", "effectStr", "effectMode", "warnEffectName", "summonedObjectMode", "effectMode_Opp",
}

local function fill(row, values)
  for key, value in pairs(values) do
    if row[key] == nil then row[key] = value end
  end
end

-- The value of a skill's "shake". Its digits are the amplitude in tenths of a unit, 30 jolts a second, and the duration in tenths of a
-- second.
function SkillVisuals.Shake(tenths, isLong)
  return tenths * 1000000 + (isLong and 30004 or 30003)
end

-- Has the build look for an effect; "from" is where it is named, and "key" says what must be able to play it.
function SkillVisuals.AddEffect(name, from, key)
  if type(name) ~= "string" or name == "null" then return end
  local row = EffectRows[name] or { path = SkillVisuals.Folder .. name, from = from }
  row[key] = row[key] or from
  EffectRows[name] = row
end

-- With "isGesture" its state is played once, as the gestures are that the events of clips name.
local function noteEffects(row, from, isGesture)
  for _, key in ipairs(SkillVisuals.Keys) do SkillVisuals.AddEffect(row[key], from, isGesture and key == "effectStr" and "gesture" or key) end
end

local function isBeneficial(effect)
  return (effect.percent or effect.offset or 0) > 0
end

local function stateOf(effect, look)
  if not effect.time or effect.time > MAX_STATE_SECONDS then return nil end
  if heals[effect.sequelaeid] and isBeneficial(effect) then return "Mending" end
  if effect.attributesid == SAttribute.Faint and look.stuns then return look.stuns end
  local state = stateOfAttribute[effect.attributesid] or stateOfBuff[effect.sbuffType]
  return type(state) == "table" and state[isBeneficial(effect) and 1 or 2] or state
end

-- The look of a unit that names none. One that only carries others has none.
local function defaultVisual(unit)
  local first = (unit.toAttributes or {})[1] or (unit.sequelaes or {})[1]
  if unit.impacts == Kinds.Impacts.Summon then
    local summoned = (unit.summonedObjects or {})[1] or {}
    return (summoned.baseCorpsID or summoned.baseSoliderID) and "Summon" or nil
  end
  if not first and not unit.atk then return nil end
  if unit.impacts == Kinds.Impacts.Assist then
    local state = first and stateOf(first, {})
    return (not first or state == "Mending") and "Heal" or (state == "Shielded" or state == "Guarded") and "Shield" or "Might"
  end
  if first and first.attributesid == SAttribute.Taunt then return "Roar" end
  return lookOfProjectile[unit.projectile] or unit.harmType == Kinds.Harm_Type.Magic and "Arcane" or "Steel"
end

local function isCommand(skill)
  return (skill.sid or 0) >= 70000000
end

local function variantOf(sound)
  if not VARIANTS[sound] then return sound end
  lastVariants[sound] = (lastVariants[sound] or 0) % VARIANTS[sound] + 1
  return lastVariants[sound] > 1 and sound .. "-" .. lastVariants[sound] or sound
end

local function isArea(unit)
  return unit.scope ~= Kinds.ScopeType.Single
end

-- These carry a unit for one target to many.
local Trajectory = Kinds.Trajectory
local spreads = {
  [Trajectory.HorizontalEmbattle] = true, [Trajectory.VerticalEmbattle] = true, [Trajectory.SelfAroundEmbattle] = true,
  [Trajectory.MultipleBullet] = true,
}

local function isForOne(unit, skill)
  return not (isArea(unit) or spreads[unit.trajectory] or skill.summonCount)
end

-- Dresses an effect unit and those that it carries. "skill" is what it belongs to; the units of passive skills show only their states.
local function addUnitVisuals(unit, skill, from, isGesture)
  local name = unit.look or skill.look or skill.actionName and defaultVisual(unit)
  local look = name and (looks[name] or Fault(from or "Tables", 'there is no look "%s"', name)) or {}
  local cast = isCommand(skill) and look.cast
  local doesSomething = name and defaultVisual(unit)
  if doesSomething then
    fill(unit, {
      endMode = (look.hit or name) .. "Hit", endModeBind = Bind.Body, soundStr = variantOf(look.sound), soundPriority = 2,
    })
  end
  if doesSomething and (isArea(unit) and (skill.actionName ~= "Attack" or unit.projectile) or name == "Summon") then
    local radius = math.min(unit.radius or BURST_RADIUS, MAX_RADIUS)
    fill(unit, {
      modeName = cast and name .. "Cast" or (look.burst or name) .. "Burst", modeResScale = radius / BURST_RADIUS,
      sustainTime = BURST_SECONDS, target = Kinds.STarget.Other, delay_hithand = not unit.projectile and look.falls or nil,
    })
  end
  local shakes = cast or isArea(unit) and look.shakes or 0
  if doesSomething and skill.actionName ~= "Attack" and shakes > 0 then
    fill(skill, { shake = SkillVisuals.Shake(shakes, cast), delay_shakeTime = look.falls })
  end
  if unit.projectile then fill(unit, { senderPointY = 1.7, senderPointZ = 0.7 }) end
  if unit.trajectory == Kinds.Trajectory.Link then unit.modeName = "Chain" end
  for _, list in ipairs { unit.toAttributes or {}, unit.sequelaes or {} } do
    for _, effect in ipairs(list) do
      fill(effect, { effectStr = stateOf(effect, look), effectBind = Bind.Foot })
      noteEffects(effect, from, isGesture)
    end
  end
  for _, summoned in ipairs(unit.summonedObjects or {}) do
    if summoned.effect then addUnitVisuals(summoned.effect, skill, from) end
    noteEffects(summoned, from)
  end
  for _, followUp in ipairs(unit.followUps or {}) do addUnitVisuals(followUp, skill, from) end
  fill(unit, { isShowHpBar = 1 })
  noteEffects(unit, from)
end

-- Dresses a skill that is cast. With hundreds of soldiers numbers would cover the field: they rise for the skills of heroes and
-- weapons, and for a soldier's skill at a single enemy, never for a common attack. "warns" marks the ground while he takes his swing.
function SkillVisuals.AddSkillVisuals(skill, from)
  local first = skill.effects[1]
  local isSkill = skill.actionName and skill.actionName ~= "Attack"
  local isSingleBlow = isSkill and first and isForOne(first, skill) and first.impacts == Kinds.Impacts.Harm
  for _, unit in ipairs(skill.effects) do addUnitVisuals(unit, skill, from) end
  fill(skill, {
    isShowNum = isCommand(skill) and 2 or isSingleBlow and 1 or 0,
    isShowHpBar = 1, isShowName = isSkill and 1 or 0, sEffectTime = #skill.effects,
    sustainTime = skill.effectMode and BURST_SECONDS or nil,
  })
  if skill.warns == "lane" then
    fill(skill, { isShowWarnEffect = 2, warnEffectName = "WarningLane", warnEffectRect = 200 + math.floor(skill.radius) })
  elseif skill.warns then
    fill(skill, { isShowWarnEffect = 1, warnEffectName = "WarningCircle", warnEffectRadius = first.radius or 1.5 })
  end
  fill(skill, { warnEffectTime = skill.warns and skill.delay_logic + (first.delay_hithand or 0) })
  noteEffects(skill, from)
end

-- The kinds of soldiers who only show what a result's effect looks like, and the type of that result
local showsOnly = { CMagicLion = Kinds.PassiveResultsType.Result_ADD_Attribute_By_Kill_Count }

-- Dresses what a passive skill does for a soldier with this "scriptName".
function SkillVisuals.AddResultVisuals(result, skill, from, scriptName)
  if result.effect then addUnitVisuals(result.effect, skill, from, scriptName and showsOnly[scriptName] == result.prType) end
  noteEffects(result, from)
end
