-- The layers and marks that single kinds of soldiers work with, and the effects that read them. "percent" of damage is of the
-- sender's attack.

local SAttribute, SBuffType, Identifiers = Kinds.SAttribute, Kinds.SBuffType, Kinds.Identifiers

-- Damnation: a layer with each hit, ten at most. All go when the last one runs out.

function Damn(seconds)
  return Marking(Identifiers.Damnation_Status, Bane(SAttribute.Damnation, seconds, nil, SBuffType.SBuffType_Damnation))
end

function HarmPerDamnation(percent)
  return Deed(SAttribute.Damnation_Additional_Harm, { percent = -percent })
end

function CriticalPerDamnation(chance, percent)
  return With({ attributesid = SAttribute.Skill_Crit_With_Damnation }, Critical(chance, percent))
end

-- Counts of hits, up to five and up to four

function CountTigerHit(seconds)
  return Bane(SAttribute.TigersHarmCountStatus, seconds, nil, SBuffType.SBuffType_Other)
end

function CountDwarfHit(seconds)
  return Bane(SAttribute.DwarfHarmCountStatus, seconds, nil, SBuffType.SBuffType_Other)
end

-- Each of two layers makes him take so many percent more physical damage. The sender sees what else happens to him.
function Hex(percent, seconds)
  return Marking(Identifiers.Curse_AddHarm_Status, Bane(SAttribute.Curse, seconds, { percent = percent, conditionLayers = 2 }))
end

-- A poison that does nothing by itself. The sender sees every further sting.
function Sting(seconds)
  return Poisonous(seconds, Bane(SAttribute.ScorpionKing_Poisoning, seconds, nil, SBuffType.SBuffType_Poisoning))
end

-- A layer of fire, by which "Smoulder" is multiplied
function Kindle(most, seconds)
  return Bane(SAttribute.Burn, seconds, { percent = 1, percent2 = most, offset = 100 }, SBuffType.SBuffType_Burn)
end

-- Multiplies the effect unit "uid" of his flames, near and far.
function FanFlames(uid, near, far, seconds)
  return Boon(SAttribute.Strengthen_Flame, seconds, { offset = uid, percent = far, percent2 = near })
end

-- While he is fed, "FedHarm" in his hits deals this percent.

function Feed(percent, seconds)
  return Marking(Identifiers.Feed_Status, Boon(SAttribute.Feed, seconds, { percent = -percent }))
end

function FedHarm()
  return Deed(SAttribute.Feed_Additional_Harm)
end

-- With "most" of them he is tipsy.
function Drink(most, seconds)
  return Stacking(most, Boon(SAttribute.Tipsy, seconds, { percent = 1, percent2 = most }))
end

-- A focus of type 1 (gold) or 2 (silver), which also adds "chance" to that of his special attacks.

function Focus(type, chance, seconds)
  local attribute, marker = SAttribute.Focus_Gold, Identifiers.Focus_Status_Gold
  if type == 2 then attribute, marker = SAttribute.Focus_Silver, Identifiers.Focus_Status_Silver end
  return Marking(marker, Boon(attribute, seconds, { percent = chance, percent2 = type }))
end

function HarmInFocus(type, percent)
  return Deed(SAttribute.Focus_Additional_Status, { percent = -percent, percent2 = type })
end

-- For good: percent more attack, and points more damage of "Judge". Twice as much while he fights a leader.
function ReapSoul(percent, points)
  return Deed(SAttribute.Soul_Reap, { percent2 = percent, offset = -points })
end

function Judge(percent)
  return Deed(SAttribute.Anubis_Dead, { percent = -percent })
end

-- Attack and hits in a hundred, until "RevokeGrants" takes all of them back.

function GrantAttack(percent)
  return Deed(SAttribute.Medusa_ATK, { percent = percent })
end

function GrantAim(percent)
  return Deed(SAttribute.Medusa_HitRate, { percent2 = percent })
end

function RevokeGrants()
  return Deed(SAttribute.Medusa_Dead)
end

-- For the sender
function DoubleHitPoints(points)
  return Deed(SAttribute.AddDoubleHitPoint, { offset = points })
end
