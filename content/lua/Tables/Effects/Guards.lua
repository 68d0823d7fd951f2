-- Effects that change the damage and healing that a soldier takes, and that remove other effects.

local SAttribute, SBuffType, Army, Level = Kinds.SAttribute, Kinds.SBuffType, Kinds.Army_Type, Kinds.SBuffLev

-- Absorbs this many points of damage.
function Shield(points, seconds)
  return Buff(SAttribute.Shield_Real, seconds, { offset = points }, SBuffType.SBuffType_Shield_Real)
end

-- Absorbs damage up to a percentage of the receiver's maximum health.
function ShieldByHealth(percent, seconds)
  return With({ percent2 = percent }, Shield(0, seconds))
end

-- Change the physical damage that the receiver takes, by a percentage.

function ReduceHarmTaken(percent, seconds)
  return Buff(SAttribute.Discount_Harm, seconds, { percent = -percent })
end

function IncreaseHarmTaken(percent, seconds)
  return Debuff(SAttribute.Discount_Harm, seconds, { percent = percent })
end

-- Like ReduceHarmTaken; the soldier looks like a golden statue.
function Gild(percent, seconds)
  return Marking(Kinds.Identifiers.Golden_Statue_Status, ReduceHarmTaken(percent, seconds))
end

-- Like ReduceHarmTaken, but only for attacks from the front.
function ReduceFrontalHarm(percent, seconds)
  return Buff(SAttribute.Discount_Front_Harm, seconds, { percent2 = -percent })
end

local reductionOfType = {
  [Army.Army_Aggressivity] = SAttribute.Discount_Harm_Aggressivity, [Army.Army_Defensive] = SAttribute.Discount_Harm_Defensive,
  [Army.Army_Surprise] = SAttribute.Discount_Harm_Surprise, [Army.Army_Shoot] = SAttribute.Discount_Harm_Shoot,
  [Army.Army_Magic] = SAttribute.Discount_Harm_Magic,
}

-- Reduces all damage that the receiver takes from one Kinds.Army_Type.
function ReduceHarmFrom(kind, percent, seconds)
  return Buff(reductionOfType[kind], seconds, { percent = percent })
end

-- Reduce the damage or the healing that the receiver gets from commanders' weapons, by a percentage.

function ReduceWeaponHarm(percent, seconds)
  return Buff(SAttribute.ArtifactResistanceHarm, seconds, { percent = -percent })
end

function ReduceWeaponHealing(percent, seconds)
  return Debuff(SAttribute.ArtifactResistanceCure, seconds, { percent = -percent })
end

-- Blocks all physical damage.
function Parry(seconds)
  return Buff(SAttribute.Parry, seconds, { percent = -100 })
end

-- Let the receiver dodge melee or ranged attacks. A rating of 100 dodges every sixth, 200 every fourth.

function DodgeMelee(rating, seconds)
  return Buff(SAttribute.Dodge_WithNear_Distance_Warrior, seconds, { percent = rating })
end

function DodgeRanged(rating, seconds)
  return Buff(SAttribute.Dodge_WithLong_Distance_Warrior, seconds, { percent = rating })
end

-- Lets the receiver survive this many hits that would be deadly.
function CheatDeath(times, seconds)
  return Buff(SAttribute.Result_ADD_DEADLY, seconds, { offset = times })
end

-- Blocks all effects on the receiver, also helpful ones.
function Invincible(seconds)
  return Buff(SAttribute.Invincible, seconds, nil, SBuffType.SBuffType_Other)
end

-- Change the healing that the receiver gets, by a percentage.

function IncreaseHealing(percent, seconds)
  return Buff(SAttribute.ADD_Cure_Value, seconds, { percent = percent })
end

function ReduceHealing(percent, seconds)
  return Debuff(SAttribute.SUB_Cure_Value, seconds, { percent = -percent })
end

-- Like ReduceHealing, but only if the sender has the second soul heart.
function ReduceHealingBySoulHeart(percent, seconds)
  return With({ attributesid = SAttribute.SUB_Cure_Value_Soul_Heart }, ReduceHealing(percent, seconds))
end

-- Removes harmful effects, or only those of one Kinds.SBuffType, except mighty ones.
function Cleanse(buffType)
  return Instant(SAttribute.Remove_SbuffCategory_Harm, { sbuffLev = Level.SBuffLev_High, disperseType = buffType })
end

-- Like Cleanse, but also removes mighty effects.
function Purify(buffType)
  return With({ attributesid = SAttribute.Remove_SbuffCategory_Harm_Higher }, Cleanse(buffType))
end

-- Removes helpful effects.
function Dispel(buffType)
  return With({ attributesid = SAttribute.Remove_SbuffCategory_Assist }, Cleanse(buffType))
end

-- Remove all effects with a marker, from the receiver or from the sender.

function Unmark(marker)
  return Instant(SAttribute.CleanAttributeByIdentifiers, { identifiers = marker })
end

function UnmarkSender(marker)
  return With({ offset = 1 }, Unmark(marker))
end
