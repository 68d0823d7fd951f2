-- The city's challenges. Each is a series of stages: the server stores the player's current stage and pays the reward of each stage once.
-- "Screens/Challenge.lua" displays them. A challenge is a module "Challenges.NAME" with the members below; "state" is the server's record
-- { stage, best, reward, soldiers }.
--   Title, Stage                   text keys of its name, and of a stage with its number
--   Battle(state)                  creates the battle of a stage, with a "name" and a "goal"; called once for each stage
--   Show(view, state)              fills the parts of the screen that only this challenge has
-- Optional, with a default below:
--   Armies(state, battle)          returns the player's corps and the enemy's, each with the "healthFraction" that is left
--   Prepare(state, battle, ready)  updates the battle before each fight, then calls ready(); not if the army cannot fight

Challenges = {
  -- Name of the challenge whose screen was opened last
  Current = nil,
}

local STATES = 190
local MESSAGES = { begin = 191, claim = 192 }

local states, battles = {}, {}

Server.AddListener(function(id, _, data)
  if id == STATES then states = data end
end)

local defaults = {}

-- Returns two armies without wounds; that of the enemy has the corps of all waves.
function defaults.Armies(_, battle)
  local enemy = {}
  for _, army in ipairs(battle.waves or { battle.enemy }) do
    for _, corps in ipairs(Battle.CorpsOf(army)) do
      enemy[#enemy + 1] = corps
    end
  end
  return Challenges.OwnArmy(), enemy
end

function defaults.Prepare(_, _, ready)
  ready()
end

local moduleClass = { __index = defaults }

-- The module of a challenge, such as "arena"
function Challenges.Module(name)
  return setmetatable(require("Challenges." .. name:gsub("^%l", string.upper)), moduleClass)
end

-- The state of a challenge as last sent by the server
function Challenges.State(name)
  return states[name]
end

-- The battle of the player's current stage: always the same table for a stage
function Challenges.Battle(name)
  local key = name .. ":" .. states[name].stage
  if not battles[key] then
    battles[key] = Challenges.Module(name).Battle(states[name])
    battles[key].reward, battles[key].messages = key, MESSAGES
  end
  return battles[key]
end

-- Opens the screen of a challenge. Returns whether that succeeded.
function Challenges.Open(name)
  Challenges.Current = name
  return Screens.Show "Challenge"
end

-- Starts the battle of the current stage, and returns to the challenge's screen afterwards.
function Challenges.StartBattle(name)
  if not Player.HasArmy() then
    Screens.Show "LineUp"
    return Screens.Notice(Text "battles.noArmy", "refuse")
  end
  local battle = Challenges.Battle(name)
  Challenges.Module(name).Prepare(states[name], battle, function()
    Battle.Start(battle, function() return Server.IsEntered and Challenges.Open(name) end)
  end)
end

-- The corps in the player's line-up, each as { kind, id }
function Challenges.OwnArmy()
  local army = {}
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    army[#army + 1] = corps and { kind = corps.BaseId, id = corps.CorpsId }
  end
  return army
end

-- Returns the row for a stage; after the last row the first follows again.
function Challenges.PickByStage(rows, stage)
  return rows[(stage - 1) % #rows + 1]
end
