-- Effects that raise or lower values for a time.

local SAttribute, SBuffType = Kinds.SAttribute, Kinds.SBuffType

-- Change a value by a percentage: ATK, DEF, MoveSpeed, MaxHpChange, MP, the chance of critical hits (CritValue) or their damage (CritHarm).

function Strengthen(attribute, percent, seconds)
  return Buff(attribute, seconds, { percent = percent })
end

function Weaken(attribute, percent, seconds)
  return Debuff(attribute, seconds, { percent = -percent })
end

function Slow(percent, seconds)
  return Debuff(SAttribute.MoveSpeed, seconds, { percent = -percent }, SBuffType.SBuffType_Speed)
end

-- Raises the receiver's attack speed by a percentage. With "attacks" it ends after that many attacks.
function SpeedUpAttacks(percent, seconds, attacks)
  return Buff(SAttribute.ATKSpeed, seconds, { offset = percent, valueIntExt_0 = attacks }, SBuffType.SBuffType_ATK_Speed)
end

function SlowAttacks(percent, seconds)
  return Debuff(SAttribute.ATKSpeed, seconds, { offset = -percent }, SBuffType.SBuffType_ATK_Speed)
end

-- Change the receiver's chance to hit, in percentage points.

function RaiseHitChance(percent, seconds)
  return Buff(SAttribute.HitRate, seconds, { percent2 = percent })
end

function LowerHitChance(percent, seconds)
  return Debuff(SAttribute.HitRate, seconds, { percent2 = -percent })
end

-- Makes all attacks of the receiver critical, except those that cannot be.
function AlwaysCritical(seconds)
  return Buff(SAttribute.Crit_Common_Satisfy, seconds)
end

-- Adds points to the damage of the receiver's critical hits.
function RaiseCriticalHarm(points, seconds)
  return Buff(SAttribute.CritHarmExt, seconds, { offset = -points })
end

-- Lets the receiver's hits ignore at least this many points of defence.
function BreakArmour(points, seconds)
  return Refreshing(Buff(SAttribute.ADD_ArmorBreak_Max, seconds, { offset = points }))
end

-- Heals the receiver by a percentage of the physical damage that he deals. With a "buffType", which only some kinds of soldiers support,
-- only enemies count who carry an effect of this Kinds.SBuffType.
function StealLife(percent, seconds, buffType)
  return Refreshing(ForBuffType(buffType, Buff(SAttribute.PhySuckBlood_Attribute, seconds, { percent = percent })))
end

-- Instant changes

-- Sets the receiver's health to this percentage of the maximum.
function SetHealth(percent)
  return Instant(SAttribute.SetCurHp, { percent = percent })
end

-- Change the receiver's mana: take a percentage of the current mana, or restore a percentage of the missing mana.
function BurnMana(percent)
  return Instant(SAttribute.MP_Cur, { percent = -percent })
end

function RestoreMana(percent)
  return Instant(SAttribute.MP_Loss, { percent = percent })
end

-- Changes the morale of the receiver's troop by points, once a tenth of its soldiers have received the effect.
function Encourage(points)
  return Instant(SAttribute.Morale, { offset = points, additive_s = 1 })
end

function Dishearten(points)
  return Encourage(-points)
end
