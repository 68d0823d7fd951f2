-- Effects that are applied every second, and once more at their end.

local Sequelae, SBuffType = Kinds.Sequelae, Kinds.SBuffType

local function wound(kind, buffType)
  return function(percent, seconds)
    return Ticking(kind, seconds, { percent = -percent / 100 }, buffType)
  end
end

-- Damage in percent of the sender's attack. Each function takes the percentage and the duration in seconds: Bleed(20, 5).
Bleed = wound(Sequelae.Bleed_Opp, SBuffType.SBuffType_Bleed)
Burn = wound(Sequelae.Burn_Opp, SBuffType.SBuffType_Burn)
Smoulder = wound(Sequelae.Burn_Ext_Opp, SBuffType.SBuffType_Burn) -- multiplied by the number of "Kindle" stacks
Decay = wound(Sequelae.DecreaseHp, SBuffType.SBuffType_Other)

-- Damage in points, for heroes and weapons: they have no attack, and a ticking effect by health could not be limited as
-- "HarmByCappedHealth" is.
function BurnPoints(points, seconds)
  return Ticking(Sequelae.RecoveryHp, seconds, { offset = -points }, SBuffType.SBuffType_Burn)
end

-- Adds a marker to an effect, by which others can check whether the soldier is poisoned. It is separate because the effect may stack, and
-- is removed together with it.
function Poisonous(seconds, effect)
  local marker = Debuff(Kinds.SAttribute.Nothing, seconds, nil, SBuffType.SBuffType_Poisoning)
  return With({ marker = Shown("null", Marking(Kinds.Identifiers.Poisoning, marker)) }, effect)
end

function Poison(percent, seconds)
  return Poisonous(seconds, Ticking(Sequelae.Poisoning, seconds, { percent = -percent }, SBuffType.SBuffType_Poisoning))
end

-- Damage in percent of the health that the receiver has lost
function BleedByLostHealth(percent, seconds)
  return Ticking(Sequelae.Bleed_OPP_ByHarm, seconds, { percent = percent / 100 }, SBuffType.SBuffType_Bleed)
end

-- Healing in percent of the maximum health
function Recover(percent, seconds)
  return Ticking(Sequelae.RecoveryHp, seconds, { percent = percent / 100 })
end

-- Healing in percent of the health that is missing
function RecoverMissingHealth(percent, seconds)
  return Ticking(Sequelae.RecoveryHpHarm, seconds, { percent = percent / 100 })
end

-- Healing in points, and "more" percent of that in addition while the receiver's health is below "below" percent
function RecoverPoints(points, seconds, below, more)
  local values = { offset = points, sequelaeConditionId = below and 1, cPercent = below, cAddPerpcent = more }
  return Ticking(Sequelae.RecoveryHp_Skill, seconds, values)
end

-- Raise the receiver's speed by a percentage with each tick, permanently.

function GainAttackSpeed(percent, seconds)
  return Ticking(Sequelae.RecoveryAtkSpeed, seconds, { offset = percent })
end

function GainMoveSpeed(percent, seconds)
  return Ticking(Sequelae.RecoveryMoveSpeed, seconds, { percent = percent })
end
