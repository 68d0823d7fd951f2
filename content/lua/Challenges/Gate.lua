-- The defence of the gate. The player's troops hold their posts; those who come out of the lairs run past them, and each who gets
-- through damages the gate. The raid is over when the lairs are empty and the beacons, which every fallen attacker feeds, are lit.

local Gate = {}

local OWN, ENEMY, Goal = Battle.Camp.Own, Battle.Camp.Enemy, Battle.Goal
local LOOTERS, BREAKERS = CorpsRows[153].id, CorpsRows[252].id

local GATE_HEALTH = 100
local FIRST_STRENGTH, STRENGTH_PER_RAID = 1.1, 1.5
local FIRST_ROUNDS, MAX_ROUNDS, SECONDS_PER_TROOP = 2, 5, 7

-- What a soldier of each corps takes from the gate
local DAMAGE = { [LOOTERS] = 3, [BREAKERS] = 10 }

-- What each lair sends in a round
local LAIRS = { { z = 19, LOOTERS, BREAKERS }, { z = -13, BREAKERS, LOOTERS } }

-- A beacon's charge for a fallen soldier, as the host counts it
local CHARGE_PER_DEATH = 2

-- The host asks here, for every attacker who arrives.
HandlerMagicTower = {}

function HandlerMagicTower.GetCurDifficultyArenaData(soldier)
  return DAMAGE[math.floor(soldier / 10)] or 1
end

local function roundsOf(state)
  return math.min(FIRST_ROUNDS + state.stage - 1, MAX_ROUNDS)
end

local function progress(fight)
  local buildings, report = fight.m_BuildingManager, fight.m_BattlefieldReports
  local gate = math.max(0, buildings:GetAllBuildingCurHp(OWN)) / buildings:GetAllBuildingMaxHp(OWN)
  return Text("gate.progress", math.ceil(100 * gate), math.max(1, report:GetCurRoundCount()), Buildings.ShowBeaconCharge(fight))
end

function Gate.Battle(state)
  local buildings, soldiers = { Buildings.Gate(OWN, -45, 0, GATE_HEALTH) }, 0
  for _, lair in ipairs(LAIRS) do
    local rounds = {}
    for round = 1, roundsOf(state) do
      rounds[round] = {}
      for i, kind in ipairs(lair) do
        rounds[round][i] = { kind, delay = SECONDS_PER_TROOP }
        soldiers = soldiers + CorpsRows[kind].value1 + CorpsRows[kind].value2
      end
    end
    buildings[#buildings + 1] = Buildings.Lair(ENEMY, 43, lair.z, rounds)
  end
  -- Full when about the last of them falls
  local charge = CHARGE_PER_DEATH * soldiers + Buildings.CHARGE_PER_SECOND * SECONDS_PER_TROOP * (#LAIRS[1] * roundsOf(state) + 6)
  buildings[#buildings + 1] = Buildings.Beacon(ENEMY, -44, 14, charge)
  buildings[#buildings + 1] = Buildings.Beacon(ENEMY, -43, -14, charge)
  local battle = Battle {
    kind = Battle.Kind.Defence, name = "city.defence", goal = "goal.gate", afterDefeat = "gate.defeat", field = "meadow", seconds = 0,
    progress = progress,
    strength = FIRST_STRENGTH + STRENGTH_PER_RAID * (state.stage - 1),
    enemy = { [2] = LOOTERS, [7] = BREAKERS }, buildings = buildings,
    victory = { own = { { Goal.RazeBuildings } }, enemy = { { Goal.RazeBuildings } } },
  }
  return battle
end

function Gate.Show(view, state)
  Pictures.ShowFigure(view:Child("figure"), "Model/Town/gate", 34, 15)
  view:Child("name").Text = Text "gate.name"
  view:Child("about").Text = Text "gate.about"
  view:Child("remark").Text = Text("gate.army", #LAIRS * #LAIRS[1] * roundsOf(state), #LAIRS, roundsOf(state))
end

return Gate
