-- The player's duties, the tasks on the floors: stores their states from the server, passes them on to the host, and finds the node to
-- which each leads next.

local Duties = {}

local Plans = require "Campaign.Plans"

Duties.State = { CanAccept = 0, Accepted = 1, CanFinish = 2, Finished = 3 }

local State = Duties.State

-- Order of the kinds in the list: the story first
local RANKS = { Main = 1, Chapter = 2 }
local SIDE_RANK = 3

-- The states of all duties that the server has reported, by id
local states = {}

-- The duty that the player has selected, or nil
local selected

-- Returns the duty in this state in which the node has this role, "Giver" or "Rewarder"; nil if there is none.
function Duties.FindAt(node, role, state)
  for _, id in ipairs(node.Duties) do
    if states[id] == state and Plans.Duty(id)[role] == node.Id then return Plans.Duty(id) end
  end
end

-- Returns whether a node is on its floor: some are only shown by a duty in progress.
function Duties.IsShown(node)
  if not node.IsShownByDuty then return true end
  for _, id in ipairs(node.Duties) do
    if states[id] == State.Accepted or states[id] == State.CanFinish then return true end
  end
  return false
end

-- Returns the node that must be completed first to get access to a node, or the node itself.
function Duties.FindPrerequisite(node)
  local required = node.RequiredNode
  if required ~= 0 and not Campaign.Done[required] then return Duties.FindPrerequisite(Plans.Node(required)) end
  for _, monster in ipairs(node.Monsters) do
    if not Campaign.Data():CheckIsRemoveItem(monster) then return Plans.Node(monster) end
  end
  return node
end

-- Returns the id of the first goal of a duty that the player has not reached, or nil, and the number of goals reached.
function Duties.NextGoal(duty)
  local reached, goal = 0, nil
  for _, id in ipairs(duty.Goals) do
    if Campaign.Done[id] then reached = reached + 1 else goal = goal or id end
  end
  return goal, reached
end

-- Returns the next step of a duty, as described at Duties.Steps, or nil.
local function stepOf(duty)
  local goal, reached = Duties.NextGoal(duty)
  local person = states[duty.Id] == State.CanAccept and duty.Giver or not goal and duty.Rewarder
  local node = Plans.Node(person or goal)
  if not node then return nil end
  -- Any well will do, so prefer one on this floor.
  local nearest = node.Kind == "Well" and Plans.Find(Campaign.Floor(), "Well") or node
  return { duty = duty, node = Duties.FindPrerequisite(nearest), isTalk = person, reached = reached }
end

local function comesBefore(a, b)
  local floor = Campaign.Floor()
  local function order(duty) return (RANKS[duty.Kind] or SIDE_RANK) * 10000 + (floor == Plans.Floor(duty.Floor) and 0 or 1000) + duty.Id end
  return order(a.duty) < order(b.duty)
end

-- Returns the next steps of all open duties, the most important first: each { duty, node, isTalk, reached }. "isTalk" is true if the player
-- only has to talk to somebody, and "reached" is the number of goals reached.
-- Secret duties are only listed once accepted, unless "withSecrets" is true, and hidden ones never.
function Duties.Steps(withSecrets)
  local steps = {}
  for id, state in pairs(states) do
    local duty = Plans.Duty(id)
    if state ~= State.Finished and duty.Kind ~= "Hidden" and (withSecrets or not (duty.Kind == "Secret" and state == State.CanAccept)) then
      steps[#steps + 1] = stepOf(duty)
    end
  end
  table.sort(steps, comesBefore)
  return steps
end

-- Makes a duty the one that the player pursues.
function Duties.Select(duty)
  selected = duty
end

-- Takes the list of Duties.Steps. Returns the step of the duty that the player has selected, and true, or else the first step, or nil.
function Duties.CurrentStep(steps)
  for _, step in ipairs(steps) do
    if step.duty == selected then return step, true end
  end
  return steps[1], false
end

-- Returns whether any duties are open besides the daily ones.
function Duties.AnyLeft()
  for _, step in ipairs(Duties.Steps()) do
    if step.duty.Kind ~= "Daily" then return true end
  end
  return false
end

-- Returns a reward as text, such as "1,500 coins and 5 gold"; nil if it is empty.
function Duties.RewardText(coins, gold)
  local coinText, goldText = coins > 0 and Text("campaign.coins", Text.Number(coins)), gold > 0 and Text.Count("campaign.gold", gold)
  return coinText and goldText and Text("campaign.both", coinText, goldText) or coinText or goldText or nil
end

-- Duties finished since the last call of PopFinished
local finished = {}

-- Returns the duties that were finished since the last call.
function Duties.PopFinished()
  local taken = finished
  finished = {}
  return taken
end

-- Stores the state of a duty that the server has reported, and passes it on to the host.
local function updateDuty(reported)
  if reported.state == State.Finished and states[reported.baseId] then finished[#finished + 1] = Plans.Duty(reported.baseId) end
  states[reported.baseId] = reported.state
  Campaign.Data():UpdateDutyData(require("Battle.Fields").Record(GameHost.DutyData, reported))
end

Server.AddListener(function(id, _, data)
  if id ~= Campaign.Message.Duties then return end
  if data.areAll then
    states = {}
    Campaign.Data():ClearDutyData()
  end
  for _, reported in ipairs(data.duties) do
    -- A newer server may report duties that this version does not have.
    if Plans.Duty(reported.baseId) then updateDuty(reported) end
  end
end)

return Duties
