-- The player's duties: hands the server's news of them to the host, and knows where each leads next.

local Duties = {}

local Plans = require "Campaign.Plans"

Duties.State = { CanAccept = 0, Accepted = 1, CanFinish = 2, Finished = 3 }

local State = Duties.State

-- The story comes first.
local RANKS = { Main = 1, Chapter = 2 }
local SIDE_RANK = 3

local states = {}

-- The duty of a node that is in this state and has the node in this role, "Giver" or "Taker"
function Duties.At(node, role, state)
  for _, id in ipairs(node.Duties) do
    if states[id] == state and Plans.Duty(id)[role] == node.Id then return Plans.Duty(id) end
  end
end

-- What must be done before a node, or the node itself
function Duties.FirstTowards(node)
  if node.After ~= 0 and not Campaign.Done[node.After] then return Duties.FirstTowards(Plans.Node(node.After)) end
  for _, monster in ipairs(node.Monsters) do
    if not Campaign.Data():CheckIsRemoveItem(monster) then return Plans.Node(monster) end
  end
  return node
end

-- Where a duty leads now, whether there is only somebody to talk to, and how many of its goals are reached
local function stepOf(duty)
  local reached, goal = 0, nil
  for _, id in ipairs(duty.Goals) do
    if Campaign.Done[id] then reached = reached + 1 else goal = goal or id end
  end
  local person = states[duty.Id] == State.CanAccept and duty.Giver or not goal and duty.Taker
  local node = Plans.Node(person or goal)
  if not node then return nil end
  -- One well is as good as another.
  local nearest = node.Kind == "Well" and Plans.Find(Campaign.Floor(), "Well") or node
  return { duty = duty, node = Duties.FirstTowards(nearest), isTalk = person, reached = reached }
end

local function comesBefore(a, b)
  local floor = Campaign.Data():GetCurrentFloor()
  local function order(duty) return (RANKS[duty.Kind] or SIDE_RANK) * 10000 + (duty.Floor == floor and 0 or 1000) + duty.Id end
  return order(a.duty) < order(b.duty)
end

-- What there is to do, the most important first: each { duty, node, isTalk, reached }. A secret is not listed before it is told.
function Duties.Steps()
  local steps = {}
  for id, state in pairs(states) do
    local duty = Plans.Duty(id)
    if state ~= State.Finished and duty.Kind ~= "Hidden" and not (duty.Kind == "Secret" and state == State.CanAccept) then
      steps[#steps + 1] = stepOf(duty)
    end
  end
  table.sort(steps, comesBefore)
  return steps
end

-- Whether there is more to do than what comes again every day
function Duties.AnyLeft()
  for _, step in ipairs(Duties.Steps()) do
    if step.duty.Kind ~= "Daily" then return true end
  end
  return false
end

-- "1,500 coins and 5 gold"; nil for nothing
function Duties.RewardText(coins, gold)
  local coinText, goldText = coins > 0 and Text("campaign.coins", Text.Number(coins)), gold > 0 and Text.Count("campaign.gold", gold)
  return coinText and goldText and Text("campaign.both", coinText, goldText) or coinText or goldText or nil
end

-- Those that were finished since this was last asked
local finished = {}

function Duties.PopFinished()
  local taken = finished
  finished = {}
  return taken
end

local function add(reported)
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
    -- A newer server may tell of some that are not here.
    if Plans.Duty(reported.baseId) then add(reported) end
  end
end)

return Duties
