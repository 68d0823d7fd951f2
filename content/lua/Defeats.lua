-- The army's defeats: who has beaten it last, and how strong it was then. "Advice.lua" finds from these facts what helps the player next.
-- An enemy is named by the "reward" of his battle.

local Defeats = {}

local Commander = require "Screens.Commander"
local Plans = require "Campaign.Plans"
local Strength = require "Strength"

-- Preferences key of the last victor, unless the army has beaten him since
local LAST_VICTOR = "lastVictor"

-- Name under which the army's strength is stored at a defeat in which the player himself cast the weapons, or had been told to
local BY_HAND = "byHand"

-- Fraction of the army's strength that each level of a weapon adds. The number on the screens does not include it.
local PER_WEAPON_LEVEL = 0.002

local FRONT_RANK = 4

-- The group of enemies that has won the last battle since the start of the game; nil if the army has won it
local lastWinners

local function currentStrength()
  local levels = 0
  for _, weapon in ipairs(Player.EquippedWeapons()) do levels = levels + weapon.Lv end
  return Strength.OfPlayer() * (1 + PER_WEAPON_LEVEL * levels)
end

-- Returns the group of an enemy: all stages of a challenge are one, and all monsters of the world map. That of "arena:7" is "arena".
local function groupOf(enemy)
  return tostring(enemy):match "^[^:]*"
end

-- Returns the preferences key of the army's strength at its last defeat by an enemy or his group.
local function keyOfStrength(enemy)
  return "strengthAtDefeat." .. groupOf(enemy)
end

-- Returns whether the formation may be the reason for a defeat by an enemy: shields stand behind the front rank while others stand in it.
-- Such an army is much weaker than its strength value suggests, except at the gate, where nobody attacks the soldiers.
function Defeats.IsFormationWrong(enemy)
  local isFrontHeld, areBehind = false, false
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    local isShield = corps and CorpsRows[corps.BaseId].type == Kinds.Army_Type.Army_Defensive
    isFrontHeld = isFrontHeld or corps and not isShield and slot <= FRONT_RANK
    areBehind = areBehind or isShield and slot > FRONT_RANK
  end
  return isFrontHeld and areBehind and not enemy:find "^gate:"
end

-- Returns the last victor, or nil if the army has beaten him since.
function Defeats.Victor()
  local victor = Engine.Preferences.GetText(LAST_VICTOR)
  return victor ~= "" and victor or nil
end

-- Returns the node of the last victor if he stands on a floor.
function Defeats.NodeOfVictor()
  return Plans.Node(tonumber(Defeats.Victor()))
end

-- Returns whether the army has lost at its present strength although the player himself cast the weapons, or had been told to.
function Defeats.HasTriedByHand()
  return Defeats.GrowthSince(BY_HAND) <= 1
end

-- Returns whether the army has lost its last battle, and to this group of enemies: "monster", or a challenge such as "arena".
function Defeats.IsLastBy(group)
  return lastWinners == group
end

local function storeStrength(name)
  Engine.Preferences.Set(keyOfStrength(name), math.ceil(currentStrength()))
end

-- Records the end of a battle. As long as an enemy on a floor is unbeaten, defeats elsewhere do not replace him. "wasTold" is whether the
-- player had been told to cast the weapons himself.
function Defeats.Record(battle, isWon, wasTold)
  local enemy = tostring(battle.reward)
  lastWinners = not isWon and groupOf(enemy) or nil
  if isWon then
    if Defeats.Victor() == enemy then Engine.Preferences.Remove(LAST_VICTOR) end
    return
  end
  if battle.floor or not Defeats.NodeOfVictor() then Engine.Preferences.Set(LAST_VICTOR, enemy) end
  if wasTold or battle.floor and not Commander.IsAuto then storeStrength(BY_HAND) end
  if not Defeats.IsFormationWrong(enemy) then storeStrength(enemy) end
end

-- Call in place of Defeats.Record for a lost battle that has brought a gain, which does not count as a defeat.
function Defeats.RecordGain()
  lastWinners = nil
end

-- Returns the army's strength as a multiple of that at its last defeat by an enemy; infinite if there was none in a good formation.
function Defeats.GrowthSince(enemy)
  return currentStrength() / Engine.Preferences.GetInt(keyOfStrength(enemy))
end

return Defeats
