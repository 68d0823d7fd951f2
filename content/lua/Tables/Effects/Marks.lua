-- Stacks and markers that only single kinds of soldiers use, and the effects that depend on them. Percentages of damage refer to the
-- sender's attack.

local SAttribute, SBuffType, Identifiers = Kinds.SAttribute, Kinds.SBuffType, Kinds.Identifiers

-- Damnation: each hit adds a stack, up to ten. All stacks end together when the last effect expires.

function Damn(seconds)
  return Marking(Identifiers.Damnation_Status, Debuff(SAttribute.Damnation, seconds, nil, SBuffType.SBuffType_Damnation))
end

function HarmPerDamnation(percent)
  return Instant(SAttribute.Damnation_Additional_Harm, { percent = -percent })
end

function CriticalPerDamnation(chance, percent)
  return With({ attributesid = SAttribute.Skill_Crit_With_Damnation }, Critical(chance, percent))
end

-- Count hits, up to five and up to four.

function CountTigerHit(seconds)
  return Debuff(SAttribute.TigersHarmCountStatus, seconds, nil, SBuffType.SBuffType_Other)
end

function CountDwarfHit(seconds)
  return Debuff(SAttribute.DwarfHarmCountStatus, seconds, nil, SBuffType.SBuffType_Other)
end

-- Increases the physical damage that the receiver takes by a percentage, up to two times. Meanwhile the sender is notified of all effects
-- on the receiver.
function Hex(percent, seconds)
  return Marking(Identifiers.Curse_AddHarm_Status, Debuff(SAttribute.Curse, seconds, { percent = percent, conditionLayers = 2 }))
end

-- A poison that does nothing by itself. Meanwhile the sender is notified of all effects on the target, such as further doses.
function Sting(seconds)
  return Poisonous(seconds, Debuff(SAttribute.ScorpionKing_Poisoning, seconds, nil, SBuffType.SBuffType_Poisoning))
end

-- Adds a stack of fire, up to "max". "Smoulder" is multiplied by their number.
function Kindle(max, seconds)
  return Debuff(SAttribute.Burn, seconds, { percent = 1, percent2 = max, offset = 100 }, SBuffType.SBuffType_Burn)
end

-- Multiplies the damage of the effect unit "uid", by one factor for near and another for far targets.
function FanFlames(uid, near, far, seconds)
  return Buff(SAttribute.Strengthen_Flame, seconds, { offset = uid, percent = far, percent2 = near })
end

-- While a soldier carries "Feed", each "FedHarm" in the soldier's hits deals that percentage.

function Feed(percent, seconds)
  return Marking(Identifiers.Feed_Status, Buff(SAttribute.Feed, seconds, { percent = -percent }))
end

function FedHarm()
  return Instant(SAttribute.Feed_Additional_Harm)
end

-- Adds a stack of drunkenness. With "max" stacks the receiver is tipsy.
function Drink(max, seconds)
  return Stacking(max, Buff(SAttribute.Tipsy, seconds, { percent = 1, percent2 = max }))
end

-- Gives a focus of type 1 (gold) or 2 (silver). It also adds "chance" to the probability of the receiver's special attacks.

function Focus(type, chance, seconds)
  local attribute, marker = SAttribute.Focus_Gold, Identifiers.Focus_Status_Gold
  if type == 2 then attribute, marker = SAttribute.Focus_Silver, Identifiers.Focus_Status_Silver end
  return Marking(marker, Buff(attribute, seconds, { percent = chance, percent2 = type }))
end

function HarmInFocus(type, percent)
  return Instant(SAttribute.Focus_Additional_Status, { percent = -percent, percent2 = type })
end

-- Permanently raises the receiver's attack by a percentage, and the damage of "Judge" by points; by twice as much while the receiver's
-- target is a leader.
function ReapSoul(percent, points)
  return Instant(SAttribute.Soul_Reap, { percent2 = percent, offset = -points })
end

-- Damage in percent of the sender's attack, plus the points of "ReapSoul"
function Judge(percent)
  return Instant(SAttribute.Anubis_Dead, { percent = -percent })
end

-- Raise attack or hit chance by a percentage until "RevokeGrants" removes both.

function GrantAttack(percent)
  return Instant(SAttribute.Medusa_ATK, { percent = percent })
end

function GrantHitChance(percent)
  return Instant(SAttribute.Medusa_HitRate, { percent2 = percent })
end

function RevokeGrants()
  return Instant(SAttribute.Medusa_Dead)
end

-- Adds points to the sender's counter for double hits.
function DoubleHitPoints(points)
  return Instant(SAttribute.AddDoubleHitPoint, { offset = points })
end
