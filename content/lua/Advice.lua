-- The advice that the result screen shows after a defeat.

local Advice = {}

local Training = require "Training"

local FRONT_RANK = 4

-- Returns whether the line-up has shield corps behind the front rank while other corps stand in it. Such an army is much weaker in battle
-- than its strength value suggests.
function Advice.AreShieldsBehind()
  local isFrontHeld, areBehind = false, false
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    local isShield = corps and CorpsRows[corps.BaseId].type == Kinds.Army_Type.Army_Defensive
    isFrontHeld = isFrontHeld or corps and not isShield and slot <= FRONT_RANK
    areBehind = areBehind or isShield and slot > FRONT_RANK
  end
  return isFrontHeld and areBehind
end

-- Returns whether the player's formation may have caused this defeat. Not if the battle gave the player an army ("own"), and not at the
-- gate, where the enemy does not attack the soldiers.
function Advice.IsFormationWrong(battle)
  return not battle.own and battle.kind ~= Battle.Kind.Defence and Advice.AreShieldsBehind()
end

-- Returns the most useful advice, as one sentence in the player's language.
function Advice.AfterDefeat(battle)
  return Text(Advice.IsFormationWrong(battle) and "result.shields" or battle.afterDefeat
    or Training.IsAffordable() and "result.advice" or "result.poor")
end

return Advice
