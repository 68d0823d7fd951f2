-- Which kind of army has the better of which, in every battle. Casters keep out of it.

local Army, Benefit = Kinds.Army_Type, Kinds.BattlePrivilegeBuffType

-- So many percent more he does to the other, and so many less he suffers from him.
local PERCENT = 20

Counters = {}

-- Each has the better of the next, and the last one of the first. "over" and "under" are the host's words for what that gives him,
-- and what it takes from the other.
Counters.Ring = {
  { type = Army.Army_Shoot, over = Benefit.EShoot_Restraint_Aggressivity, under = Benefit.EAggressivity_BeRestraint_Shoot },
  { type = Army.Army_Aggressivity, over = Benefit.EAggressivity_Restraint_Defensive, under = Benefit.EDefensive_BeRestraint_Aggressivity },
  { type = Army.Army_Defensive, over = Benefit.EDefensive_Restraint_Surprise, under = Benefit.ESurprise_BeRestraint_Defensive },
  { type = Army.Army_Surprise, over = Benefit.ESurprise_Restraint_Shoot, under = Benefit.EShoot_BeRestraint_Surprise },
}

local prey, hunters = {}, {}
for i, kind in ipairs(Counters.Ring) do
  local weaker = Counters.Ring[i % #Counters.Ring + 1].type
  prey[kind.type], hunters[weaker] = weaker, kind.type
end

-- The kind of army that this one has the better of, and the one that has the better of it; nil for casters
function Counters.Of(type)
  return prey[type], hunters[type]
end

-- As the host asks for them
function Counters.Benefits()
  local benefits = {}
  for _, kind in ipairs(Counters.Ring) do
    benefits[tostring(kind.over)], benefits[tostring(kind.under)] = PERCENT, PERCENT
  end
  return benefits
end
