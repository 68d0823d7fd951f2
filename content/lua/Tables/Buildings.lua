-- Buildings that take part in a battle. A battle places them:
--   buildings = { Buildings.Gate(Battle.Camp.Own, -50, 0, 100) }
-- A building without health is destroyed. A lair also ends when it has sent all its troops, and a beacon when it is fully charged.

Buildings = { CHARGE_PER_SECOND = 2 }

local FOLDER = "Map/battlefield/building/"

-- Values of the host's EBuildingType
local BASE, MONSTER_POINT, ENERGY_TOWER = 0, 1, 3

local function building(template, kind, camp, x, z, health)
  return { modelpath = FOLDER .. template, buildingType = kind, buildingCamp = camp, at = { x, z }, buildingHp = health }
end

-- The target of the attackers in a battle of the kind Defence. It faces east.
function Buildings.Gate(camp, x, z, health)
  local gate = building("keep", BASE, camp, x, z, health)
  gate.radius = 4
  return gate
end

-- Sends troops westwards, round after round. "rounds" is a list of lists of troops; "Battle/Validation.lua" describes them.
function Buildings.Lair(camp, x, z, rounds)
  local troops = 0
  for _, round in ipairs(rounds) do
    troops = troops + #round
  end
  local lair = building("lair", MONSTER_POINT, camp, x, z, troops)
  lair.sends, lair.turn = rounds, -90
  return lair
end

-- Charges with time and with each soldier of its camp who falls.
function Buildings.Beacon(camp, x, z, charge)
  local beacon = building("beacon", ENERGY_TOWER, camp, x, z, charge)
  beacon.specialTime = 1 / Buildings.CHARGE_PER_SECOND
  return beacon
end

-- Returns the text of a battle's "progress": how far the beacons are charged, in percent.
function Buildings.ShowBeaconCharge(fight)
  return Text("battle.beacons", math.min(100, 100 - 100 * fight:GetAllEnergyTowerHpPercent()))
end
