-- The defence of the gate. The player's troops hold their positions. Attackers come out of lairs and run past them; each that reaches the
-- gate damages it. The player wins when the lairs are empty and the beacons, which every dead attacker charges, are full.

local Gate = { Title = "city.defence", Stage = "stage.gate" }

local OWN, ENEMY, Goal = Battle.Camp.Own, Battle.Camp.Enemy, Battle.Goal
local LOOTERS, BREAKERS = CorpsRows[153].id, CorpsRows[252].id

local GATE_HEALTH = 100
local FIRST_STRENGTH, STRENGTH_PER_RAID = 1.1, 1.5
local FIRST_ROUNDS, MAX_ROUNDS, SECONDS_PER_TROOP = 2, 5, 7

-- Damage to the gate by each soldier that reaches it, by kind of corps
local DAMAGE = { [LOOTERS] = 3, [BREAKERS] = 10 }

-- The corps that each lair sends in a round
local LAIRS = { { z = 19, LOOTERS, BREAKERS }, { z = -13, BREAKERS, LOOTERS } }

-- Charge that a beacon gets for a dead soldier; the host has the same value.
local CHARGE_PER_DEATH = 2

HandlerMagicTower = {}

-- Called by the host for every attacker that reaches the gate, with the id of its kind. Returns the damage to the gate.
function HandlerMagicTower.GetCurDifficultyArenaData(soldier)
  return DAMAGE[math.floor(soldier / 10)] or 1
end

-- Number of rounds that each lair sends in a stage
local function roundsOf(state)
  return math.min(FIRST_ROUNDS + state.stage - 1, MAX_ROUNDS)
end

-- Returns the text below the clock: the health of the gate, the round of attackers, and the charge of the beacons.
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
  -- The beacons should be full at about the time when the last attackers die.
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
