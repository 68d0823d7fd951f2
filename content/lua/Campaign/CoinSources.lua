-- Finds nodes of the floors where the army can get coins.

local CoinSources = {}

local Defeats = require "Defeats"
local Duties = require "Campaign.Duties"
local Plans = require "Campaign.Plans"
local Runs = require "Campaign.Runs"
local Strength = require "Strength"

-- Maximum strength of an easy enemy, as a fraction of the army's: the army wins nine of ten battles.
local MAX_RISK = 0.8

-- Returns how hard it is to complete a node: the strength of its strongest enemy as a fraction of the army's, 0 without any. Infinite if
-- the army cannot reach the node yet, or has lost there and is no stronger.
function CoinSources.RiskOf(node)
  if Campaign.Done[node.Id] then return 0 end
  local isOpen = node.RequiredNode == 0 or Campaign.Done[node.RequiredNode]
  if not isOpen or Plans.GuardOf(node) or Defeats.GrowthSince(node.Id) <= 1 then return math.huge end
  local own, enemy = 1, 0
  if node.Battle then own, enemy = Strength.OfSides(Plans.BattleOf(node)) end
  local risk = enemy / own
  for _, monster in ipairs(node.Monsters) do risk = math.max(risk, CoinSources.RiskOf(Plans.Node(monster))) end
  return risk
end

-- Returns whether a visit to a node pays coins. Some monsters can be "swept" again without a fight. Wells do not count: they give less than
-- any other source, and take gems.
local function pays(node)
  if Campaign.Done[node.Id] then return Campaign.Sweepable[node.Id] end
  return node.Coins > 0 and not node.Run and Duties.IsShown(node)
end

-- Returns the square of the distance from a node to the last victor, where the army stands after its defeat. If he is on another floor, it
-- is the distance to the gate through which the army comes from there.
local function distanceOf(node)
  local victor = Defeats.NodeOfVictor()
  local gate = victor and victor.Floor > node.Floor and "GateUp" or "GateDown"
  local start = victor and victor.Floor == node.Floor and victor or Plans.Find(Plans.Floor(node.Floor), gate) or node
  return (node.At.X - start.At.X) ^ 2 + (node.At.Y - start.At.Y) ^ 2
end

-- Returns the source on a floor with the lowest risk, and that risk; nil if there is no easy one. Of several it is the nearest. A source is
-- a node that pays, or the next step of a duty that does. A timed run in progress cannot wait, so its risk counts as below 0.
function CoinSources.FindOn(floor)
  local best, lowest = nil, MAX_RISK
  local function consider(node, risk)
    local isNearer = best and risk == lowest and distanceOf(node) < distanceOf(best)
    if risk < lowest or isNearer then best, lowest = node, risk end
  end
  for _, node in ipairs(floor.Nodes) do
    local risk = pays(node) and CoinSources.RiskOf(node) or math.huge
    local isRunning = risk < MAX_RISK and #node.Monsters > 0 and Runs.SecondsLeft(node)
    consider(node, isRunning and -1 or risk)
  end
  for _, step in ipairs(Duties.Steps(true)) do
    local risk = step.duty.Coins > 0 and step.node.Floor == floor.Number and CoinSources.RiskOf(step.node) or math.huge
    for _, goal in ipairs(step.duty.Goals) do risk = math.max(risk, CoinSources.RiskOf(Plans.Node(goal))) end
    consider(step.node, risk)
  end
  return best and Duties.FindPrerequisite(best), lowest
end

return CoinSources
