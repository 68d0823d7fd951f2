-- Which army type counters which, in every battle. Casters neither counter a type nor are countered.

local Army, Benefit = Kinds.Army_Type, Kinds.BattlePrivilegeBuffType

-- Percent by which a soldier deals more damage to the type that he counters, and takes less from it
local PERCENT = 20

Counters = {}

-- Each type counters the next, and the last one the first. "over" is the host's benefit for the countering type, "under" the penalty of the
-- countered one.
Counters.Ring = {
  { type = Army.Army_Shoot, over = Benefit.EShoot_Restraint_Aggressivity, under = Benefit.EAggressivity_BeRestraint_Shoot },
  { type = Army.Army_Aggressivity, over = Benefit.EAggressivity_Restraint_Defensive, under = Benefit.EDefensive_BeRestraint_Aggressivity },
  { type = Army.Army_Defensive, over = Benefit.EDefensive_Restraint_Surprise, under = Benefit.ESurprise_BeRestraint_Defensive },
  { type = Army.Army_Surprise, over = Benefit.ESurprise_Restraint_Shoot, under = Benefit.EShoot_BeRestraint_Surprise },
}

local countered, countering = {}, {}
for i, kind in ipairs(Counters.Ring) do
  local weaker = Counters.Ring[i % #Counters.Ring + 1].type
  countered[kind.type], countering[weaker] = weaker, kind.type
end

-- Returns the army type that this one counters, and the type that counters it; nil for casters.
function Counters.Of(type)
  return countered[type], countering[type]
end

-- Returns the percentages by benefit number, in the form that the host reads.
function Counters.Benefits()
  local benefits = {}
  for _, kind in ipairs(Counters.Ring) do
    benefits[tostring(kind.over)], benefits[tostring(kind.under)] = PERCENT, PERCENT
  end
  return benefits
end
