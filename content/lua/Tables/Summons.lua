-- Effect units that strike nobody themselves, but put something on the field.

local Type, Casts = Kinds.SummonedObjectType, Kinds.SummonUseSkillCondition

local function summon(nocuity, summoned)
  return { scope = Kinds.ScopeType.Single, nocuity = nocuity, impacts = Kinds.Impacts.Summon, summonedObjects = { summoned } }
end

-- Soldiers of the corps "baseCorpsID", who appear "ahead" of the caster and leave after their "lifeTime". A skill that says that it
-- summons ("utypeMini") is not begun while they live. Make it "leaderOnly": a whole corps would begin it before the first appear.
function Summon(troop)
  troop.stype, troop.loadMaxCount = Type.SummonedObjectType_Human, 1
  -- So many skills they know, the common attack among them.
  troop.skillLock, troop.skillLv = troop.skillLock or 1, troop.skillLv or 1
  troop.selectType, troop.position = Kinds.SelectType.Auto, { { layout = 1, radius = troop.ahead or 4 } }
  return summon(Kinds.Nocuity.Friendly, troop)
end

-- Stays where the skill was aimed, and delivers "effect" at once and then every "pause" seconds. Only the first time is shown,
-- so its "modeName" should be an effect that lasts.
function Totem(seconds, pause, effect)
  effect.sustainTime = seconds
  return summon(effect.nocuity, {
    stype = Type.SummonedObjectType_EnergyBall, effect = effect,
    lifeTime = seconds, skillLoopDelay = pause, useSkillCondition = Casts.ELoopOnLiftTimeUseOnAwake,
  })
end

-- Delivers "effect" once, where the skill was aimed. So its burst is seen also with the kinds who show none themselves, the defenders
-- and the beasts, and with passive skills.
function Erupting(effect)
  return summon(effect.nocuity, { stype = Type.SummonedObjectType_EnergyBall, effect = effect, lifeTime = 1 })
end

-- Clings to the target for so long, and delivers "effect" where he falls.
function Curse(seconds, effect)
  return summon(effect.nocuity, {
    stype = Type.SummonedObjectType_EnergyBall, effect = effect,
    lifeTime = seconds, moveType = 1, useSkillCondition = Casts.ETargetDead,
  })
end

-- Strikes the target, and leaps on from each enemy to another within "radius", until it has struck so many.
function Chain(enemies, radius, strike)
  local pause = 0.15
  strike.trajectory, strike.destinationType = Kinds.Trajectory.Link, Kinds.DesType.Enemy
  strike.acount, strike.radius, strike.sustainTime = enemies, radius, 0.3
  return summon(strike.nocuity, {
    stype = Type.SummonedObjectType_EnergyBall, effect = strike, lifeTime = (enemies + 1) * pause, skillLoopDelay = pause,
  })
end

local function flyer(way, flies, strike)
  flies.stype, flies.effect, flies.moveType, flies.scount = Type.SummonedObjectType_Weapon, strike, way, flies.scount or 1
  flies.sendPointStr = flies.sendPointStr or "0&1.2&0"
  return summon(strike.nocuity, flies)
end

-- Flies straight ahead for its "lifeTime" at its "speed", and delivers "strike" to each enemy within its "sradius" on the way.
function Flyer(flies, strike)
  return flyer(2, flies, strike)
end

-- The same, and then back to the caster: those in its way are struck twice.
function Returning(flies, strike)
  return flyer(3, flies, strike)
end

-- So many side by side, from behind a commander's line. Each delivers "strike" where it meets the first enemy.
function Abreast(count, flies, strike)
  -- It takes a lane only with an angle to roll by.
  flies.scount, flies.srandomMax, flies.localRotains = count, count, "0"
  return flyer(1, flies, strike)
end
