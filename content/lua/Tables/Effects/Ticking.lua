-- What happens once a second while it lasts, and once more at its end.

local Sequelae, SBuffType = Kinds.Sequelae, Kinds.SBuffType

local function wound(kind, buff)
  return function(percent, seconds)
    return Ticking(kind, seconds, { percent = -percent / 100 }, buff)
  end
end

-- Each takes a percent and its seconds: Bleed(20, 5). The percent is of the sender's attack.
Bleed = wound(Sequelae.Bleed_Opp, SBuffType.SBuffType_Bleed)
Burn = wound(Sequelae.Burn_Opp, SBuffType.SBuffType_Burn)
Smoulder = wound(Sequelae.Burn_Ext_Opp, SBuffType.SBuffType_Burn) -- for each layer of "Kindle"
Decay = wound(Sequelae.DecreaseHp, SBuffType.SBuffType_Other)

-- Points, for heroes and weapons: they have no attack, and what ticks by the receiver's health cannot be capped as "Smite" is.
function Scorch(points, seconds)
  return Ticking(Sequelae.RecoveryHp, seconds, { offset = -points }, SBuffType.SBuffType_Burn)
end

-- Others can ask whether he is poisoned. The marker lies beside the effect, which may stack, and is cleansed with it.
function Poisonous(seconds, effect)
  local marker = Bane(Kinds.SAttribute.Nothing, seconds, nil, SBuffType.SBuffType_Poisoning)
  return With({ beside = Shown("null", Marking(Kinds.Identifiers.Poisoning, marker)) }, effect)
end

function Poison(percent, seconds)
  return Poisonous(seconds, Ticking(Sequelae.Poisoning, seconds, { percent = -percent }, SBuffType.SBuffType_Poisoning))
end

-- Percent of the health that he has lost
function BleedOut(percent, seconds)
  return Ticking(Sequelae.Bleed_OPP_ByHarm, seconds, { percent = percent / 100 }, SBuffType.SBuffType_Bleed)
end

-- Percent of the receiver's full health
function Recover(percent, seconds)
  return Ticking(Sequelae.RecoveryHp, seconds, { percent = percent / 100 })
end

-- Percent of the health that he lacks
function RecoverLost(percent, seconds)
  return Ticking(Sequelae.RecoveryHpHarm, seconds, { percent = percent / 100 })
end

-- Points, and "more" percent of them for one who has less than "below" percent of his health
function Nurse(points, seconds, below, more)
  local values = { offset = points, sequelaeConditionId = below and 1, cPercent = below, cAddPerpcent = more }
  return Ticking(Sequelae.RecoveryHp_Skill, seconds, values)
end

-- He gains so many percent of speed with each tick, and keeps them.

function GainAttackSpeed(percent, seconds)
  return Ticking(Sequelae.RecoveryAtkSpeed, seconds, { offset = percent })
end

function GainMoveSpeed(percent, seconds)
  return Ticking(Sequelae.RecoveryMoveSpeed, seconds, { percent = percent })
end
