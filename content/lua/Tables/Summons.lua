-- Effect units that summon soldiers or place objects on the field.

local Type, Casts = Kinds.SummonedObjectType, Kinds.SummonUseSkillCondition

local function summon(nocuity, summoned)
  return { scope = Kinds.ScopeType.Single, nocuity = nocuity, impacts = Kinds.Impacts.Summon, summonedObjects = { summoned } }
end

-- Summons soldiers of the corps "baseCorpsID", "ahead" units in front of the caster, for "lifeTime" seconds. With "utypeMini = Summon" the
-- skill is not cast again while they live. Such a skill should be "leaderOnly": otherwise the whole corps would cast it before the first
-- soldiers appear.
function Summon(troop)
  return summon(Kinds.Nocuity.Friendly, With({
    stype = Type.SummonedObjectType_Human, loadMaxCount = 1,
    skillLock = troop.skillLock or 1, -- number of their skills that are unlocked, including the common attack
    skillLv = troop.skillLv or 1, selectType = Kinds.SelectType.Auto, position = { { layout = 1, radius = troop.ahead or 4 } },
  }, troop))
end

-- Places an object where the skill is aimed. It delivers "effect" at once and then every "pause" seconds. The effect's visuals are played
-- only the first time, so "modeName" should be one that lasts. "more" has any further fields of the host's SummonedObject.
function Totem(seconds, pause, effect, more)
  return summon(effect.nocuity, With({
    stype = Type.SummonedObjectType_EnergyBall, effect = With({ sustainTime = seconds }, effect),
    lifeTime = seconds, skillLoopDelay = pause, useSkillCondition = Casts.ELoopOnLiftTimeUseOnAwake,
  }, more or {}))
end

-- Delivers "effect" once where the skill is aimed. The burst is then also visible in passive skills, and for defenders and beasts, who show
-- no bursts of their own.
function Erupting(effect)
  return summon(effect.nocuity, { stype = Type.SummonedObjectType_EnergyBall, effect = effect, lifeTime = 1 })
end

-- Attaches to the target for some seconds, and delivers "effect" where it dies.
function Curse(seconds, effect)
  return summon(effect.nocuity, {
    stype = Type.SummonedObjectType_EnergyBall, effect = effect,
    lifeTime = seconds, moveType = 1, useSkillCondition = Casts.ETargetDead,
  })
end

-- Strikes the target, then jumps to other enemies within "radius" until "enemies" have been struck.
function Chain(enemies, radius, strike)
  local pause, link = 0.15, {
    trajectory = Kinds.Trajectory.Link, destinationType = Kinds.DesType.Enemy, acount = enemies, radius = radius, sustainTime = 0.3,
  }
  return summon(strike.nocuity, {
    stype = Type.SummonedObjectType_EnergyBall, effect = With(link, strike), lifeTime = (enemies + 1) * pause, skillLoopDelay = pause,
  })
end

local function summonProjectile(moveType, projectile, strike)
  return summon(strike.nocuity, With({
    stype = Type.SummonedObjectType_Weapon, effect = strike, moveType = moveType,
    scount = projectile.scount or 1, sendPointStr = projectile.sendPointStr or "0&1.2&0",
  }, projectile))
end

-- A projectile that flies straight ahead with "speed" for "lifeTime" seconds,
-- and delivers "strike" to each enemy within "sradius" of its path.
function PiercingProjectile(projectile, strike)
  return summonProjectile(2, projectile, strike)
end

-- Like PiercingProjectile, but the projectile then returns to the caster, so that enemies in its path are struck twice.
function ReturningProjectile(projectile, strike)
  return summonProjectile(3, projectile, strike)
end

-- Sends "count" projectiles side by side from behind the commander's line. Each delivers "strike" where it hits the first enemy.
function ParallelProjectiles(count, projectile, strike)
  -- The host spreads the projectiles over lanes only if a rotation is set.
  return summonProjectile(1, With({ scount = count, srandomMax = count, localRotains = "0" }, projectile), strike)
end
