-- Effects that change the damage and healing that a soldier takes, and that remove other effects.

local SAttribute, SBuffType, Army, Level = Kinds.SAttribute, Kinds.SBuffType, Kinds.Army_Type, Kinds.SBuffLev

-- Absorbs this many points of damage.
function Shield(points, seconds)
  return Boon(SAttribute.Shield_Real, seconds, { offset = points }, SBuffType.SBuffType_Shield_Real)
end

-- Absorbs damage up to a percentage of his maximum health.
function ShieldByHealth(percent, seconds)
  return With({ percent2 = percent }, Shield(0, seconds))
end

-- Change the physical damage that he takes, by a percentage.

function Harden(percent, seconds)
  return Boon(SAttribute.Discount_Harm, seconds, { percent = -percent })
end

function Expose(percent, seconds)
  return Bane(SAttribute.Discount_Harm, seconds, { percent = percent })
end

-- Like Harden; the soldier looks like a golden statue.
function Gild(percent, seconds)
  return Marking(Kinds.Identifiers.Golden_Statue_Status, Harden(percent, seconds))
end

-- Like Harden, but only for attacks from the front.
function Brace(percent, seconds)
  return Boon(SAttribute.Discount_Front_Harm, seconds, { percent2 = -percent })
end

local wards = {
  [Army.Army_Aggressivity] = SAttribute.Discount_Harm_Aggressivity, [Army.Army_Defensive] = SAttribute.Discount_Harm_Defensive,
  [Army.Army_Surprise] = SAttribute.Discount_Harm_Surprise, [Army.Army_Shoot] = SAttribute.Discount_Harm_Shoot,
  [Army.Army_Magic] = SAttribute.Discount_Harm_Magic,
}

-- Reduces all damage that he takes from one Kinds.Army_Type.
function WardOff(kind, percent, seconds)
  return Boon(wards[kind], seconds, { percent = percent })
end

-- Reduce the effect that commanders' weapons have on him: their damage, or their healing.

function ResistWeapons(percent, seconds)
  return Boon(SAttribute.ArtifactResistanceHarm, seconds, { percent = -percent })
end

function SpurnWeapons(percent, seconds)
  return Bane(SAttribute.ArtifactResistanceCure, seconds, { percent = -percent })
end

-- Blocks all physical damage.
function Parry(seconds)
  return Boon(SAttribute.Parry, seconds, { percent = -100 })
end

-- Let him dodge melee or ranged attacks. A rating of 100 dodges every sixth, 200 every fourth.

function DodgeBlows(rating, seconds)
  return Boon(SAttribute.Dodge_WithNear_Distance_Warrior, seconds, { percent = rating })
end

function DodgeShots(rating, seconds)
  return Boon(SAttribute.Dodge_WithLong_Distance_Warrior, seconds, { percent = rating })
end

-- Ignores this many hits that would kill him.
function CheatDeath(times, seconds)
  return Boon(SAttribute.Result_ADD_DEADLY, seconds, { offset = times })
end

-- Blocks all effects on him, also helpful ones.
function Invincible(seconds)
  return Boon(SAttribute.Invincible, seconds, nil, SBuffType.SBuffType_Other)
end

-- Change the healing that he receives, by a percentage.

function Nurture(percent, seconds)
  return Boon(SAttribute.ADD_Cure_Value, seconds, { percent = percent })
end

function Fester(percent, seconds)
  return Bane(SAttribute.SUB_Cure_Value, seconds, { percent = -percent })
end

-- Like Fester, but only if the sender has his second soul heart.
function FesterBySoulHeart(percent, seconds)
  return With({ attributesid = SAttribute.SUB_Cure_Value_Soul_Heart }, Fester(percent, seconds))
end

-- Removes harmful effects, or only those of one Kinds.SBuffType, except mighty ones.
function Cleanse(buff)
  return Deed(SAttribute.Remove_SbuffCategory_Harm, { sbuffLev = Level.SBuffLev_High, disperseType = buff })
end

-- Like Cleanse, but also removes mighty effects.
function Purify(buff)
  return With({ attributesid = SAttribute.Remove_SbuffCategory_Harm_Higher }, Cleanse(buff))
end

-- Removes helpful effects.
function Dispel(buff)
  return With({ attributesid = SAttribute.Remove_SbuffCategory_Assist }, Cleanse(buff))
end

-- Remove all effects with a marker, from the receiver or from the sender.

function Unmark(marker)
  return Deed(SAttribute.CleanAttributeByIdentifiers, { identifiers = marker })
end

function UnmarkSender(marker)
  return With({ offset = 1 }, Unmark(marker))
end
