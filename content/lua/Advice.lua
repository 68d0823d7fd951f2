-- The advice that the result screen shows after a defeat. Afterwards "Hints.lua" and "Campaign/Guide.lua" lead to what it names.

local Advice = {}

local Commander = require "Screens.Commander"
local Strength = require "Strength"
local Training = require "Training"

local FRONT_RANK = 4

-- From this floor on, the coins for a weapon help more than the same coins spent on training.
local FIRST_FLOOR_FOR_WEAPONS = 3

-- Maximum strength of an enemy whom the army often beats if the player casts by hand, in percent of the army's
local MAX_PERCENT_BY_HAND = 115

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

-- Returns whether the army can take another weapon along, and the player can pay for one.
function Advice.CanForge()
  return #Player.EquippedWeapons() < Player.WEAPON_SLOTS and Player.Role().Coin >= Player.Rules.weapons.forge
end

-- Returns whether the player's formation may have caused this defeat. Not if the battle gave the player an army ("own"), and not at the
-- gate, where the enemy does not attack the soldiers.
local function isFormationWrong(battle)
  return not battle.own and battle.kind ~= Battle.Kind.Defence and Advice.AreShieldsBehind()
end

-- Returns whether another weapon is the best that the player can buy now to beat an enemy on this floor of the campaign; nil for an enemy
-- elsewhere.
function Advice.IsWeaponBest(floor)
  local isWorthMore = (floor or 0) >= FIRST_FLOOR_FOR_WEAPONS or not Training.IsAffordable()
  return isWorthMore and Advice.CanForge()
end

local function wouldCastingHelp(battle)
  if not Commander.IsAuto or Training.IsAffordable() or #Player.EquippedWeapons() == 0 then return false end
  local own, enemy = Strength.OfSides(battle)
  return enemy ~= nil and 100 * enemy <= MAX_PERCENT_BY_HAND * own
end

-- Returns the text key of the most useful advice after a defeat in this battle.
function Advice.After(battle)
  return isFormationWrong(battle) and "result.shields"
    or battle.afterDefeat
    or not battle.own and Advice.IsWeaponBest(battle.floor) and "result.forge"
    or wouldCastingHelp(battle) and "result.hand"
    or battle.prey and "result.prey"
    or Training.IsAffordable() and "result.train" or "result.earn"
end

-- Returns the advice as one sentence in the player's language.
function Advice.Describe(battle)
  return Text(Advice.After(battle), battle.prey)
end

return Advice
