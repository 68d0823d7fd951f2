-- What can stand on a battlefield and have a part in the battle:
--   buildings = { Buildings.Gate(Battle.Camp.Own, -50, 0, 100) }
-- One without health is razed. So is a lair that has sent all its troops, and a beacon that is lit.

Buildings = { CHARGE_PER_SECOND = 2 }

local FOLDER = "Map/battlefield/building/"

-- The host's EBuildingType
local BASE, MONSTER_POINT, ENERGY_TOWER = 0, 1, 3

local function building(template, kind, camp, x, z, health)
  return { modelpath = FOLDER .. template, buildingType = kind, buildingCamp = camp, at = { x, z }, buildingHp = health }
end

-- What the attackers run to in a battle of the kind Defence. It looks east.
function Buildings.Gate(camp, x, z, health)
  local gate = building("keep", BASE, camp, x, z, health)
  gate.radius = 4
  return gate
end

-- Sends rounds of troops westwards, as "Battle/Validation.lua" tells them.
function Buildings.Lair(camp, x, z, rounds)
  local troops = 0
  for _, round in ipairs(rounds) do
    troops = troops + #round
  end
  local lair = building("lair", MONSTER_POINT, camp, x, z, troops)
  lair.sends, lair.turn = rounds, -90
  return lair
end

-- Gathers its charge with time, and from the fallen of its camp.
function Buildings.Beacon(camp, x, z, charge)
  local beacon = building("beacon", ENERGY_TOWER, camp, x, z, charge)
  beacon.specialTime = 1 / Buildings.CHARGE_PER_SECOND
  return beacon
end

-- For a battle's "progress"
function Buildings.ShowBeaconCharge(fight)
  return Text("battle.beacons", math.min(100, 100 - 100 * fight:GetAllEnergyTowerHpPercent()))
end
