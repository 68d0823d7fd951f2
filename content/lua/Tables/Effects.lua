-- What many skills do to those whom they strike.

local SAttribute, Sequelae = Kinds.SAttribute, Kinds.Sequelae
local SBuffType, Category, Level = Kinds.SBuffType, Kinds.SBuffSbuffCategory, Kinds.SBuffLev

-- Effect units: whom they reach. "effects" is what they do to them, "more" holds whatever else the unit has.

local function unit(scope, nocuity, impacts, effects, more)
  more = more or {}
  more.scope, more.nocuity, more.impacts = scope, nocuity, impacts
  more.harmType = more.harmType or Kinds.Harm_Type.Physics
  more.toAttributes, more.sequelaes = {}, {}
  for _, effect in ipairs(effects or {}) do
    table.insert(effect.sequelaeid and more.sequelaes or more.toAttributes, effect)
  end
  return more
end

-- The enemy at whom the skill is aimed
function Strike(effects, more)
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Opposite, Kinds.Impacts.Harm, effects, more)
end

-- All enemies around him
function Blast(radius, effects, more)
  local blast = unit(Kinds.ScopeType.Part, Kinds.Nocuity.Opposite, Kinds.Impacts.Harm, effects, more)
  blast.radius, blast.acount = radius, blast.acount or 12
  return blast
end

-- The caster
function Bless(effects, more)
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Friendly, Kinds.Impacts.Assist, effects, more)
end

-- All friends around the caster
function BlessAround(radius, effects, more)
  local blessing = unit(Kinds.ScopeType.Part, Kinds.Nocuity.Friendly, Kinds.Impacts.Assist, effects, more)
  blessing.radius, blessing.acount = radius, blessing.acount or 12
  return blessing
end

-- Soldiers of another corps, who appear before the caster and leave after their "lifeTime". There are never more of them than one corps.
function Summon(summoned)
  summoned.stype, summoned.loadMaxCount = Kinds.SummonedObjectType.SummonedObjectType_Human, 1
  summoned.selectType, summoned.position = Kinds.SelectType.Auto, { { layout = 1, radius = 4 } }
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Friendly, Kinds.Impacts.Summon, nil, { summonedObjects = { summoned } })
end

-- What somebody does who moves by his skill. Nothing happens when he sets out.

local function onTheWay(moment, deed)
  deed.uidExtType = moment
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Opposite, Kinds.Impacts.Assist, nil, { followUps = { deed } })
end

-- Once he has arrived, after a leap or an assault
function OnArrival(deed)
  return onTheWay(Kinds.UidExtType.UidExtType_Normal, deed)
end

-- To everybody whom he runs into, in a sudden strike
function OnContact(deed)
  return onTheWay(Kinds.UidExtType.UidExtType_End, deed)
end

-- What a unit does

-- Damage in percent of the sender's attack
function Harm(percent)
  return { attributesid = SAttribute.HP_With_ATK, percent = -percent }
end

-- Damage in percent of the receiver's full health. Heroes and weapons need it, who have no attack of their own.
function Hurt(percent)
  return { attributesid = SAttribute.HP, percent = -percent }
end

local function rises(unit, attribute, percent)
  return string.format("%s:toAttributes:attributesid:%d:percent:%s", unit, attribute, -percent)
end

-- For the level text of a skill: the damage of its n-th unit rises by so many percent.
function HarmRises(n, percent)
  return rises("uid:{" .. n .. "}", SAttribute.HP_With_ATK, percent)
end

-- The same for what is done on the way
function HarmOnTheWayRises(percent)
  return rises("uid:{1}:uidExt:uide:{11}", SAttribute.HP_With_ATK, percent)
end

-- The same for the first unit, when it hurts
function HurtRises(percent)
  return rises("uid:{1}", SAttribute.HP, percent)
end

-- A chance of a critical hit, which adds a share of the damage.
function Critical(chance, percent)
  return { attributesid = SAttribute.Crit, critInfo = { { probability = chance, percent = -percent } } }
end

-- A change that lasts and is then undone. Does not stack: a new one takes the place of the old one.
local function lasting(attribute, seconds, buff, category, values)
  values.attributesid, values.time, values.reset = attribute, seconds, 1
  values.additive_s, values.additive_s_num = 1, 1
  values.sbuffType, values.sbuffCategory, values.sbuffLev = buff, category, Level.SBuffLev_Low
  return values
end

function Strengthen(attribute, percent, seconds)
  return lasting(attribute, seconds, SBuffType.SBuffType_AttributeModify, Category.SbuffCategory_Assist, { percent = percent })
end

function Weaken(attribute, percent, seconds)
  return lasting(attribute, seconds, SBuffType.SBuffType_AttributeModify, Category.SbuffCategory_Harm, { percent = -percent })
end

-- Takes the next so many points of damage.
function Shield(points, seconds)
  return lasting(SAttribute.Shield_Real, seconds, SBuffType.SBuffType_Shield_Real, Category.SbuffCategory_Assist, { offset = points })
end

function Stun(seconds, chance)
  return lasting(SAttribute.Faint, seconds, SBuffType.SBuffType_Dizziness, Category.SbuffCategory_Harm, { probability = chance })
end

function Taunt(seconds)
  return lasting(SAttribute.Taunt, seconds, SBuffType.SBuffType_Taunt, Category.SbuffCategory_Harm, {})
end

-- An effect that ticks every "pause" half seconds.
local function ticking(kind, seconds, pause, percent, buff, category)
  return {
    sequelaeid = kind, time = seconds, rate = pause, percent = percent / 100, additive_s = 1, additive_s_num = 1,
    sbuffType = buff, sbuffCategory = category, sbuffLev = Level.SBuffLev_Low,
  }
end

-- Percent of the sender's attack, once a second.
function Bleed(percent, seconds)
  return ticking(Sequelae.Bleed_Opp, seconds, 2, -percent, SBuffType.SBuffType_Bleed, Category.SbuffCategory_Harm)
end

function Burn(percent, seconds)
  return ticking(Sequelae.Burn_Opp, seconds, 2, -percent, SBuffType.SBuffType_Burn, Category.SbuffCategory_Harm)
end

-- Percent of the receiver's full health, once a second.
function Recover(percent, seconds)
  return ticking(Sequelae.RecoveryHp, seconds, 2, percent, SBuffType.Nothing, Category.SbuffCategory_Assist)
end

function Scorch(percent, seconds)
  return ticking(Sequelae.RecoveryHp, seconds, 2, -percent, SBuffType.SBuffType_Burn, Category.SbuffCategory_Harm)
end
