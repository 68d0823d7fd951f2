-- What changes the hits and the heals that somebody takes.

local SAttribute, SBuffType, Army, Level = Kinds.SAttribute, Kinds.SBuffType, Kinds.Army_Type, Kinds.SBuffLev

-- Takes the next so many points of damage.
function Shield(points, seconds)
  return Boon(SAttribute.Shield_Real, seconds, { offset = points }, SBuffType.SBuffType_Shield_Real)
end

-- The same in percent of his full health
function ShieldByHealth(percent, seconds)
  return With({ percent2 = percent }, Shield(0, seconds))
end

-- He takes so many percent less physical damage, or more.

function Harden(percent, seconds)
  return Boon(SAttribute.Discount_Harm, seconds, { percent = -percent })
end

function Expose(percent, seconds)
  return Bane(SAttribute.Discount_Harm, seconds, { percent = percent })
end

-- The same, as a statue of gold
function Gild(percent, seconds)
  return Marking(Kinds.Identifiers.Golden_Statue_Status, Harden(percent, seconds))
end

-- The same for hits from the front
function Brace(percent, seconds)
  return Boon(SAttribute.Discount_Front_Harm, seconds, { percent2 = -percent })
end

local wards = {
  [Army.Army_Aggressivity] = SAttribute.Discount_Harm_Aggressivity, [Army.Army_Defensive] = SAttribute.Discount_Harm_Defensive,
  [Army.Army_Surprise] = SAttribute.Discount_Harm_Surprise, [Army.Army_Shoot] = SAttribute.Discount_Harm_Shoot,
  [Army.Army_Magic] = SAttribute.Discount_Harm_Magic,
}

-- He takes less damage of every type from one Kinds.Army_Type.
function WardOff(kind, percent, seconds)
  return Boon(wards[kind], seconds, { percent = percent })
end

-- He takes less damage from the commanders' weapons, or less healing.

function ResistWeapons(percent, seconds)
  return Boon(SAttribute.ArtifactResistanceHarm, seconds, { percent = -percent })
end

function SpurnWeapons(percent, seconds)
  return Bane(SAttribute.ArtifactResistanceCure, seconds, { percent = -percent })
end

-- No physical hit hurts him.
function Parry(seconds)
  return Boon(SAttribute.Parry, seconds, { percent = -100 })
end

-- A rating of 100 dodges every sixth, one of 200 every fourth.

function DodgeBlows(rating, seconds)
  return Boon(SAttribute.Dodge_WithNear_Distance_Warrior, seconds, { percent = rating })
end

function DodgeShots(rating, seconds)
  return Boon(SAttribute.Dodge_WithLong_Distance_Warrior, seconds, { percent = rating })
end

-- So many hits that would kill him do nothing.
function CheatDeath(times, seconds)
  return Boon(SAttribute.Result_ADD_DEADLY, seconds, { offset = times })
end

-- Nothing reaches him, no help either.
function Invincible(seconds)
  return Boon(SAttribute.Invincible, seconds, nil, SBuffType.SBuffType_Other)
end

-- The heals that he receives grow by so many percent, or shrink.

function Nurture(percent, seconds)
  return Boon(SAttribute.ADD_Cure_Value, seconds, { percent = percent })
end

function Fester(percent, seconds)
  return Bane(SAttribute.SUB_Cure_Value, seconds, { percent = -percent })
end

-- Only from a caster who has his second soul heart
function FesterBySoulHeart(percent, seconds)
  return With({ attributesid = SAttribute.SUB_Cure_Value_Soul_Heart }, Fester(percent, seconds))
end

-- Ends what harms him, or only one Kinds.SBuffType of it, unless it is mighty.
function Cleanse(buff)
  return Deed(SAttribute.Remove_SbuffCategory_Harm, { sbuffLev = Level.SBuffLev_High, disperseType = buff })
end

-- The mighty too
function Purify(buff)
  return With({ attributesid = SAttribute.Remove_SbuffCategory_Harm_Higher }, Cleanse(buff))
end

-- Ends what helps him.
function Dispel(buff)
  return With({ attributesid = SAttribute.Remove_SbuffCategory_Assist }, Cleanse(buff))
end

-- Ends the effects with a marker, on the receiver or on the sender.

function Unmark(marker)
  return Deed(SAttribute.CleanAttributeByIdentifiers, { identifiers = marker })
end

function UnmarkSender(marker)
  return With({ offset = 1 }, Unmark(marker))
end
