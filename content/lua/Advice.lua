-- What helps a defeated player most: one sentence for the result.

local Advice = {}

local Training = require "Training"

local FRONT_RANK = 4

-- Whether shields stand behind the front rank of the line-up while others hold it: the army is then worth far less than its strength says.
function Advice.AreShieldsBehind()
  local isFrontHeld, areBehind = false, false
  for place = 1, Player.PLACES do
    local corps = Player.CorpsAt(place)
    local isShield = corps and CorpsRows[corps.BaseId].type == Kinds.Army_Type.Army_Defensive
    isFrontHeld = isFrontHeld or corps and not isShield and place <= FRONT_RANK
    areBehind = areBehind or isShield and place > FRONT_RANK
  end
  return isFrontHeld and areBehind
end

-- Whether the formation of the line-up has cost the player this battle. At the gate nobody attacks the soldiers.
function Advice.IsFormationWrong(battle)
  return not battle.own and battle.kind ~= Battle.Kind.Defence and Advice.AreShieldsBehind()
end

function Advice.AfterDefeat(battle)
  return Text(Advice.IsFormationWrong(battle) and "result.shields" or battle.afterDefeat
    or Training.IsAffordable() and "result.advice" or "result.poor")
end

return Advice
