-- Effects and sounds of skills. A skill or an effect unit chooses them with look = "Fire"; without that it gets a look that fits what it
-- does. Fields that are already set in a row are kept. "content/effects/README.md" lists all looks.

local SAttribute, Sequelae, SBuffType, Bind = Kinds.SAttribute, Kinds.Sequelae, Kinds.SBuffType, Kinds.ROLE_EFFECT_BIND

-- EffectRows lists every effect that is named anywhere, by its name, so that the build can check that it exists. A row has the template's
-- path, and for each field that names the effect the script and line where it does.
SkillVisuals, EffectRows = { Folder = "Animation/effect/" }, {}

-- A look consists of the effects "<look>Burst", shown where an area is hit, and "<look>Hit", shown on each soldier who is hit. "burst" and
-- "hit" take these from another look. "sound" is the sound of a hit, "fallSeconds" the seconds until something that drops from the sky
-- lands, "stuns" the state shown on stunned soldiers, and "shakes" the strength of the camera shake. A look with a "cast" shows
-- "<look>Cast" instead of the burst for the skills of heroes and weapons; its value is the strength of their camera shake.
local looks = {
  Steel = { sound = "sword" }, Slash = { burst = "Steel", sound = "slash" }, Blood = { sound = "slash" },
  Arrows = { sound = "arrow", fallSeconds = 0.4 }, Volley = { hit = "Arrows", sound = "arrow", fallSeconds = 0.4 },
  Quake = { sound = "shield", shakes = 3, cast = 9 },
  Fire = {}, Meteor = { hit = "Fire", fallSeconds = 0.7, shakes = 6, cast = 10 }, Frost = { stuns = "Frozen", cast = 5 },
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

-- The state shown on a soldier while an effect lasts, by its attribute or else by its buff type. A pair has the states for an improvement
-- and for a reduction.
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

-- Radius for which bursts are drawn, the largest radius to which they are scaled, and their duration in seconds
local BURST_RADIUS, MAX_RADIUS, BURST_SECONDS = 3, 9, 2.6

-- Longer effects, such as morale, show no state.
local MAX_STATE_SECONDS = 60

-- Read by the builder's checks
SkillVisuals.All = looks

-- Fields of a row that name effects
SkillVisuals.Keys = {
  "modeName", "endMode", "projectile", "projectileEnd", "effectStr", "effectMode", "warnEffectName", "summonedObjectMode", "effectMode_Opp",
}

-- Sets the fields that the row does not have yet.
local function fill(row, values)
  for key, value in pairs(values) do
    if row[key] == nil then row[key] = value end
  end
end

-- Returns the value of a skill's "shake". Its digits are the amplitude in tenths of a unit, 30 shakes a second, and the duration in tenths
-- of a second.
function SkillVisuals.Shake(tenths, isLong)
  return tenths * 1000000 + (isLong and 30004 or 30003)
end

-- Registers an effect so that the build checks it. "from" is the script and line that names it,
-- "key" the field, which determines how it is played.
function SkillVisuals.RegisterEffect(name, from, key)
  if type(name) ~= "string" or name == "null" then return end
  local row = EffectRows[name] or { path = SkillVisuals.Folder .. name, from = from }
  row[key] = row[key] or from
  EffectRows[name] = row
end

-- Registers all effects that a row names. With "isGesture" the state in "effectStr" is played once, like an effect that is triggered by a
-- clip's event.
local function registerEffects(row, from, isGesture)
  for _, key in ipairs(SkillVisuals.Keys) do
    SkillVisuals.RegisterEffect(row[key], from, isGesture and key == "effectStr" and "gesture" or key)
  end
end

local function isBeneficial(effect)
  return (effect.percent or effect.offset or 0) > 0
end

-- Returns the state that is shown on a soldier while an effect lasts, or nil.
local function stateOf(effect, look)
  if not effect.time or effect.time > MAX_STATE_SECONDS then return nil end
  if heals[effect.sequelaeid] and isBeneficial(effect) then return "Mending" end
  if effect.attributesid == SAttribute.Faint and look.stuns then return look.stuns end
  local state = stateOfAttribute[effect.attributesid] or stateOfBuff[effect.sbuffType]
  return type(state) == "table" and state[isBeneficial(effect) and 1 or 2] or state
end

-- The look of a unit that names none; nil for a unit that only carries others.
local function defaultLook(unit)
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

-- Returns the next variant of a sound, or the sound itself if it has none.
local function variantOf(sound)
  if not VARIANTS[sound] then return sound end
  lastVariants[sound] = (lastVariants[sound] or 0) % VARIANTS[sound] + 1
  return lastVariants[sound] > 1 and sound .. "-" .. lastVariants[sound] or sound
end

local function isArea(unit)
  return unit.scope ~= Kinds.ScopeType.Single
end

-- Trajectories that deliver a unit for one target to many
local Trajectory = Kinds.Trajectory
local hitsMany = {
  [Trajectory.HorizontalEmbattle] = true, [Trajectory.VerticalEmbattle] = true, [Trajectory.SelfAroundEmbattle] = true,
  [Trajectory.MultipleBullet] = true,
}

-- Returns whether an effect unit affects a single soldier.
local function isForOne(unit, skill)
  return not (isArea(unit) or hitsMany[unit.trajectory] or skill.summonCount)
end

-- Sets the visuals of an effect unit and of all units that it contains. "skill" is the skill that it belongs to; in a passive skill only
-- states are shown.
local function addUnitVisuals(unit, skill, from, isGesture)
  local name = unit.look or skill.look or skill.actionName and defaultLook(unit)
  local look = name and (looks[name] or DefinitionError(from or "Tables", 'there is no look "%s"', name)) or {}
  local cast = isCommand(skill) and look.cast
  local doesSomething = name and defaultLook(unit)
  if doesSomething then
    fill(unit, {
      endMode = (look.hit or name) .. "Hit", endModeBind = Bind.Body, soundStr = variantOf(look.sound), soundPriority = 2,
    })
  end
  if doesSomething and (isArea(unit) and (skill.actionName ~= "Attack" or unit.projectile) or name == "Summon") then
    local radius = math.min(unit.radius or BURST_RADIUS, MAX_RADIUS)
    fill(unit, {
      modeName = cast and name .. "Cast" or (look.burst or name) .. "Burst", modeResScale = radius / BURST_RADIUS,
      sustainTime = BURST_SECONDS, target = Kinds.STarget.Other, delay_hithand = not unit.projectile and look.fallSeconds or nil,
    })
  end
  local shakes = cast or isArea(unit) and look.shakes or 0
  if doesSomething and skill.actionName ~= "Attack" and shakes > 0 then
    fill(skill, { shake = SkillVisuals.Shake(shakes, cast), delay_shakeTime = look.fallSeconds })
  end
  if unit.projectile then fill(unit, { senderPointY = 1.7, senderPointZ = 0.7 }) end
  if unit.trajectory == Kinds.Trajectory.Link then unit.modeName = "Chain" end
  for _, list in ipairs { unit.toAttributes or {}, unit.sequelaes or {} } do
    for _, effect in ipairs(list) do
      fill(effect, { effectStr = stateOf(effect, look), effectBind = Bind.Foot })
      registerEffects(effect, from, isGesture)
    end
  end
  for _, summoned in ipairs(unit.summonedObjects or {}) do
    if summoned.effect then addUnitVisuals(summoned.effect, skill, from) end
    registerEffects(summoned, from)
  end
  for _, followUp in ipairs(unit.followUps or {}) do addUnitVisuals(followUp, skill, from) end
  fill(unit, { isShowHpBar = 1 })
  registerEffects(unit, from)
end

-- Sets the visuals of a skill that is cast. Damage numbers of hundreds of soldiers would cover the field: only skills of heroes and weapons
-- and soldiers' skills against a single enemy show them, never common attacks. "warns" marks the ground during the wind-up.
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
  registerEffects(skill, from)
end

-- Kinds of soldiers that only play the effect of a result instead of applying it, and the type of that result
local showsOnly = { CMagicLion = Kinds.PassiveResultsType.Result_ADD_Attribute_By_Kill_Count }

-- Sets the visuals of a passive skill's result, for soldiers of the kind "scriptName".
function SkillVisuals.AddResultVisuals(result, skill, from, scriptName)
  if result.effect then addUnitVisuals(result.effect, skill, from, scriptName and showsOnly[scriptName] == result.prType) end
  registerEffects(result, from)
end
