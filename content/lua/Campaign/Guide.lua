-- Finds the node on a floor to which the player should go next: what "Advice.lua" names, or else the goal of the selected duty.

local Guide = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Advice = require "Advice"

-- The result of the last battle before the player selected a duty
local lastResult

-- Selects a duty. Until the next battle Guide.Next leads to its goal, whatever the advice is.
function Guide.Follow(duty)
  Duties.Select(duty)
  lastResult = Battle.Result
end

local function stepAt(steps, node)
  for _, step in ipairs(steps) do
    if step.node == node then return step end
  end
end

-- Takes the list of Duties.Steps. Returns the step to highlight, the node to go to, and whether that is a monster that blocks the path;
-- each can be nil. There is nothing to do on the floor while the army should first become stronger in the city.
function Guide.Next(steps)
  local floor, advice, target = Campaign.Floor(), nil, nil
  local step, isSelected = Duties.CurrentStep(steps)
  if not isSelected or lastResult ~= Battle.Result then advice, target = Advice.Next() end
  if target then return stepAt(steps, target), Plans.FirstStopTo(target, floor) end
  if step and not advice then return step, Plans.FirstStopTo(step.node, floor) end
end

return Guide
