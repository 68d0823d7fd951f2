-- Values that are raised or lowered for a while.

local SAttribute, SBuffType = Kinds.SAttribute, Kinds.SBuffType

-- In percent, for ATK, DEF, MoveSpeed, MaxHpChange, MP, the chance of a critical hit (CritValue) and its damage (CritHarm).

function Strengthen(attribute, percent, seconds)
  return Boon(attribute, seconds, { percent = percent })
end

function Weaken(attribute, percent, seconds)
  return Bane(attribute, seconds, { percent = -percent })
end

function Slow(percent, seconds)
  return Bane(SAttribute.MoveSpeed, seconds, { percent = -percent }, SBuffType.SBuffType_Speed)
end

-- So many percent more attacks. With "attacks" it ends after that many.
function Hasten(percent, seconds, attacks)
  return Boon(SAttribute.ATKSpeed, seconds, { offset = percent, valueIntExt_0 = attacks }, SBuffType.SBuffType_ATK_Speed)
end

function Tire(percent, seconds)
  return Bane(SAttribute.ATKSpeed, seconds, { offset = -percent }, SBuffType.SBuffType_ATK_Speed)
end

-- So many of a hundred hits more land, or miss.

function Aim(percent, seconds)
  return Boon(SAttribute.HitRate, seconds, { percent2 = percent })
end

function Dazzle(percent, seconds)
  return Bane(SAttribute.HitRate, seconds, { percent2 = -percent })
end

-- Each of his attacks that can be critical is.
function SureCriticals(seconds)
  return Boon(SAttribute.Crit_Common_Satisfy, seconds)
end

-- His critical hits deal so many points more.
function CruelCriticals(points, seconds)
  return Boon(SAttribute.CritHarmExt, seconds, { offset = -points })
end

-- His hits pass at least so many points of defence.
function BreakArmour(points, seconds)
  return Refreshing(Boon(SAttribute.ADD_ArmorBreak_Max, seconds, { offset = points }))
end

-- He heals by a percent of the physical damage that he deals, or, if his kind knows how, only from those under one Kinds.SBuffType.
function StealLife(percent, seconds, buff)
  return Refreshing(Concerning(buff, Boon(SAttribute.PhySuckBlood_Attribute, seconds, { percent = percent })))
end

-- Done once

-- His health becomes this percent of the full.
function SetHealth(percent)
  return Deed(SAttribute.SetCurHp, { percent = percent })
end

-- Percent of the mana that he has, and of what he lacks
function BurnMana(percent)
  return Deed(SAttribute.MP_Cur, { percent = -percent })
end

function RestoreMana(percent)
  return Deed(SAttribute.MP_Loss, { percent = percent })
end

-- Changes the morale of his troop, when it reaches a tenth of its soldiers.
function Encourage(points)
  return Deed(SAttribute.Morale, { offset = points, additive_s = 1 })
end

function Dishearten(points)
  return Encourage(-points)
end
