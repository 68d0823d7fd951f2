-- Finds the node on a floor to which the player should go next: what "Advice.lua" names, or else the goal of the selected duty.

local Guide = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Advice = require "Advice"

-- The duty that the player has selected, or nil, and the result of the last battle before that
local followed, lastResult

-- Returns where to go first on the way to a node, and whether that is a monster that blocks the path. Otherwise it is the node itself, or
-- the gate towards its floor.
local function firstStopTo(node)
  local floor = Campaign.Floor()
  local isHere = node.Floor == floor.Number
  local target = isHere and node or Plans.Find(floor, node.Floor > floor.Number and "GateUp" or "GateDown")
  local guard = Plans.GuardOf(target)
  return guard or target, guard ~= nil
end

-- Selects a duty. Until the next battle Guide.Next leads to its goal, whatever the advice is.
function Guide.Follow(duty)
  followed, lastResult = duty, Battle.Result
end

-- Returns the step that has this value in a field.
local function find(steps, key, value)
  for _, step in ipairs(steps) do
    if step[key] == value then return step end
  end
end

-- Takes the list of Duties.Steps. Returns the step to highlight, the node to go to, and whether that is a monster that blocks the path;
-- each can be nil. There is nothing to do on the floor while the army should first become stronger in the city.
function Guide.Next(steps)
  local step = find(steps, "duty", followed)
  local isSelected = step and lastResult == Battle.Result
  local advice, source
  if not isSelected then advice, source = Advice.Next() end
  if source then return find(steps, "node", source), firstStopTo(source) end
  local isNeededInCity = advice and advice ~= "hand"
  step = step or steps[1]
  if step and not isNeededInCity then return step, firstStopTo(step.node) end
end

return Guide
