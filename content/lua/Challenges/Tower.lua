-- The tower: one battle after another with the same army. Wounds and losses remain until the army leaves the tower, the enemy's too.

local Wounds = require "Challenges.Wounds"

local Tower = { Title = "city.tower", Stage = "stage.tower" }

-- Id of the request to leave the tower
local LEAVE = 193
local OWN, ENEMY, Goal = Battle.Camp.Own, Battle.Camp.Enemy, Battle.Goal
local FIRST_STRENGTH, STRENGTH_PER_FLOOR = 0.65, 0.25

-- The floors, one per stage in turn. "charms" are the passive army skills that a floor gives each camp. An enemy army has each kind of
-- corps only once, because wounds are stored by kind.
local FLOORS = {
  Battle {
    name = "floor.gate", goal = "goal.beatAll", field = "ruins", enemy = { [2] = 101, [7] = 403 },
    charms = { [OWN] = { ArmySkills.Drill } }, armySkills = { own = { ArmySkills.OpeningVolley } },
  },
  Battle {
    name = "floor.horns", goal = "goal.relief", field = "pass", enemy = { [2] = 206, [6] = 409 },
    relief = { { [9] = 302, camp = ENEMY, time = 8 }, { [12] = 305, camp = ENEMY, time = 18 } },
    victory = { own = { { Goal.BeatRelief } }, relief = 2 },
    charms = { [OWN] = { ArmySkills.Champion } },
  },
  Battle {
    name = "floor.light", goal = "goal.beacon", field = "embers",
    enemy = { [2] = 207, [3] = 150, [4] = 309, [7] = 509 },
    buildings = { Buildings.Beacon(OWN, -24, 25, 140) }, progress = Buildings.ShowBeaconCharge,
    victory = { own = { { Goal.LoseBuildings }, { Goal.BeatAll } } },
    charms = { [ENEMY] = { ArmySkills.Drill } }, armySkills = { own = { ArmySkills.DawnPrayer, ArmySkills.Standard } },
  },
  Battle {
    name = "floor.blades", goal = "goal.beatAll", field = "ruins",
    enemy = { [1] = 107, [2] = 205, [3] = 103, [6] = 511, [7] = 402 },
    charms = { [OWN] = { ArmySkills.SerratedSteel }, [ENEMY] = { ArmySkills.Champion } },
    armySkills = { enemy = { ArmySkills.OpeningVolley } },
  },
  Battle {
    name = "floor.toll", goal = "goal.toll", field = "embers",
    enemy = { [1] = 306, [2] = 208, [3] = 109, [4] = 112, [6] = 406, [7] = 507, strength = 2 },
    victory = { own = { { Goal.LoseAll }, { Goal.BeatAll } } },
    charms = { [ENEMY] = { ArmySkills.SerratedSteel } },
  },
}

function Tower.Battle(state)
  return CopyWith(Challenges.PickByStage(FLOORS, state.stage), {
    kind = Battle.Kind.Tower, strength = FIRST_STRENGTH + STRENGTH_PER_FLOOR * (state.stage - 1), afterDefeat = "tower.defeat",
    soldiersLeft = function(report) return Wounds.AddFromReport(Wounds.AddFromReport({}, report, OWN), report, ENEMY) end,
  })
end

-- Adds to each corps its living soldiers, and the remaining fraction of its health as "healthFraction".
local function withWounds(army, state, camp)
  for _, corps in ipairs(army) do
    corps.living = Wounds.Living(state, camp, camp == OWN and corps.id or corps.kind)
    corps.healthFraction = Wounds.HealthFraction(corps.living, corps.kind)
  end
  return army
end

-- Returns whether any corps has health left.
local function canFight(army)
  for _, corps in ipairs(army) do
    if corps.healthFraction > 0 then return true end
  end
end

-- See "Challenges.lua". If all enemies are dead but the player has lost the floor nevertheless, the enemy starts again with a fresh army.
function Tower.Armies(state, battle)
  local enemy = withWounds(Battle.CorpsOf(battle.enemy), state, ENEMY)
  return withWounds(Challenges.OwnArmy(), state, OWN), canFight(enemy) and enemy or Battle.CorpsOf(battle.enemy)
end

-- Returns the corps that have fought before in the format that the host reads.
local function reportsOf(army, camp)
  local reports = {}
  for _, corps in ipairs(army) do
    local soldiers = {}
    for i, soldier in ipairs(corps.living or {}) do
      soldiers[i] = { _camp = camp, _modeid = soldier.kind, _ratio = (soldier.hp + 0.5) / soldier.maxHp }
    end
    reports[#reports + 1] = corps.living and {
      _camp = camp, _corpsid = corps.id, _cid = corps.kind, _cidStatus = 1,
      _destruction = #soldiers == 0 and 1 or 0, _destructionStatus = 1, soldierList = soldiers,
    }
  end
  return reports
end

function Tower.Prepare(state, battle, ready)
  local own, enemy = Tower.Armies(state, battle)
  if not canFight(own) then
    return Screens.Notice(Text "tower.spent", "refuse")
  end
  battle.survivors, battle.wounds = { selfDetail = reportsOf(own, OWN), targetDetail = reportsOf(enemy, ENEMY) }, {}
  for _, corps in ipairs(enemy) do
    battle.wounds[corps.slot] = corps.living
  end
  ready()
end

local function confirmLeaving()
  local window = Screens.OpenWindow "LeaveTower"
  window:Child("frame/close").Clicked = function() Screens.CloseWindow() end
  window:Child("leave").Clicked = function()
    Screens.CloseWindow()
    Server.Request(LEAVE)
  end
end

function Tower.Show(view, state)
  Pictures.ShowFigure(view:Child("figure"), "Model/Town/spire", 25, 15)
  view:Child("about").Text = Text("tower.about", state.best)
  view:Child("leave").Visible = #state.soldiers > 0
  view:Child("leave").Clicked = confirmLeaving
end

return Tower
