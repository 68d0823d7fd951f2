-- Finds nodes of the floors where the army can get coins.

local CoinSources = {}

local Defeats = require "Defeats"
local Duties = require "Campaign.Duties"
local Plans = require "Campaign.Plans"
local Purchases = require "Purchases"
local Runs = require "Campaign.Runs"
local Strength = require "Strength"

-- Maximum strength of an easy enemy, as a fraction of the army's: the army wins nine of ten battles.
local MAX_RISK = 0.8

-- Returns how hard it is to complete a node: the strength of its strongest enemy as a fraction of the army's, 0 without any. Infinite if
-- the army cannot reach the node yet, or has lost there and is no stronger.
local function riskOf(node)
  if Campaign.Done[node.Id] then return 0 end
  local isOpen = node.RequiredNode == 0 or Campaign.Done[node.RequiredNode]
  if not isOpen or Plans.GuardOf(node) or Defeats.GrowthSince(node.Id) <= 1 then return math.huge end
  local own, enemy = 1, 0
  if node.Battle then own, enemy = Strength.OfSides(Plans.BattleOf(node)) end
  local risk = enemy / own
  for _, monster in ipairs(node.Monsters) do risk = math.max(risk, riskOf(Plans.Node(monster))) end
  return risk
end

-- Returns whether a visit to a node pays coins. Some monsters can be "swept" again without a fight. Wells take gold and give few coins, so
-- they are only for players who can buy nothing.
local function pays(node)
  if node.Kind == "Well" then return Player.Role().Gold >= Player.Rules.well.gold and not Purchases.Best(true) end
  if Campaign.Done[node.Id] then
    return node.Sweeps > 0 and Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount > 0
  end
  return node.Coins > 0 and not node.Run and Duties.IsShown(node)
end

-- Returns the square of the distance from a node to the last victor, where the army stands after its defeat; 0 if he is on another floor.
local function distanceOf(node)
  local victor = Defeats.NodeOfVictor()
  if not victor or victor.Floor ~= node.Floor then return 0 end
  return (node.At.X - victor.At.X) ^ 2 + (node.At.Y - victor.At.Y) ^ 2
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
    local risk = pays(node) and riskOf(node) or math.huge
    local isRunning = risk < MAX_RISK and #node.Monsters > 0 and Runs.SecondsLeft(node)
    consider(node, isRunning and -1 or risk)
  end
  for _, step in ipairs(Duties.Steps(true)) do
    local risk = step.duty.Coins > 0 and step.node.Floor == floor.Number and riskOf(step.node) or math.huge
    for _, goal in ipairs(step.duty.Goals) do risk = math.max(risk, riskOf(Plans.Node(goal))) end
    consider(step.node, risk)
  end
  return best and Duties.FindPrerequisite(best), lowest
end

return CoinSources
