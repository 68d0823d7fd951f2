-- The city's four challenges. Each is a ladder: the server keeps the stage that the player stands on, and pays for each stage once.
-- "Screens/Challenge.lua" shows them. A challenge is a module "Challenges.NAME" with the functions below, which get the server's
-- state { stage, best, reward, soldiers }:
--   Battle(state)                  makes the battle of a stage, once; see "Battle/Validation.lua"
--   Show(view, state)              fills what is its own on the screen
-- and where they are needed:
--   Armies(state, battle)          the player's corps and the enemy's, each with the "share" that is left of it
--   Prepare(state, battle, ready)  brings the battle up to date, and calls ready() unless it cannot be fought

Challenges = {}

local NEWS = 190
local MESSAGES = { begin = 191, claim = 192 }

local states, battles = {}, {}

Server.AddListener(function(id, _, data)
  if id == NEWS then states = data end
end)

function Challenges.Module(name)
  return require("Challenges." .. name:gsub("^%l", string.upper))
end

function Challenges.State(name)
  return states[name]
end

-- The battle of the stage that the player stands on
function Challenges.Battle(name)
  local key = name .. ":" .. states[name].stage
  if not battles[key] then
    battles[key] = Challenges.Module(name).Battle(states[name])
    battles[key].reward, battles[key].messages = key, MESSAGES
  end
  return battles[key]
end

function Challenges.Open(name)
  require("Screens.Challenge").Name = name
  Screens.Show "Challenge"
end

-- Leads into the battle, and afterwards back to the challenge's screen.
function Challenges.March(name)
  if not Player.HasArmy() then
    Screens.Show "LineUp"
    return Screens.Notice(Text "battles.noArmy", "refuse")
  end
  local battle, prepare = Challenges.Battle(name), Challenges.Module(name).Prepare
  local function start()
    Battle.Start(battle, function() return Server.IsEntered and Challenges.Open(name) end)
  end
  if prepare then prepare(states[name], battle, start) else start() end
end

-- The corps of the line-up, each as { kind, id }
function Challenges.OwnArmy()
  local army = {}
  for place = 1, Player.PLACES do
    local corps = Player.CorpsAt(place)
    army[#army + 1] = corps and { kind = corps.BaseId, id = corps.CorpsId }
  end
  return army
end

-- Of rows that take turns, the one of this stage
function Challenges.PickByStage(rows, stage)
  return rows[(stage - 1) % #rows + 1]
end
