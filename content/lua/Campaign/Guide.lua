-- Finds the node on a floor to which the player should go next: the goal of the selected duty, a monster that blocks the path there, or
-- after a defeat an easier enemy.

local Guide = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Advice = require "Advice"
local Strength = require "Strength"
local Training = require "Training"

-- Kinds of nodes that can block a path, and the minimum "Radius" for that
local BLOCKERS, BLOCKING_RADIUS = { Monster = true, Brute = true }, 4

-- Maximum strength of an easy enemy as a fraction of the army's. At this value the army wins nine of ten battles; against an enemy of the
-- same strength it often loses.
local MAX_STRENGTH_RATIO = 0.8

-- The duty that the player has selected, or nil
local followed

-- Preferences key for the id of a node: that of the last defeat, whose enemies the player should avoid until the army is stronger. Not
-- stored if the advice was to try again at once, or once the player has selected a duty.
local AVOIDED = "avoidedNode"

-- Advice with which the army can beat the same enemy without having become stronger
local TRY_AGAIN = { ["result.shields"] = true, ["result.hand"] = true }

-- Returns the preferences key of the army's strength at its last defeat by the enemies at a node.
local function keyOfStrengthAtDefeat(foe)
  return "strengthAtDefeat." .. foe.Id
end

-- Returns the node itself, or the gate towards its floor if it is on another floor.
local function targetFor(node)
  local floor = Campaign.Floor()
  return node.Floor == floor.Number and node or Plans.Find(floor, node.Floor > floor.Number and "GateUp" or "GateDown")
end

-- Returns the monster that blocks the path to a node of this floor, or nil. The army can walk up to that monster, but not past it.
function Guide.BlockerOf(target)
  if Campaign.CanWalkTo(target) then return nil end
  local blocker, lowest = nil, math.huge
  for _, node in ipairs(Campaign.Floor().Nodes) do
    if BLOCKERS[node.Kind] and node.Radius >= BLOCKING_RADIUS and not Campaign.Done[node.Id] and Campaign.CanWalkTo(node) then
      local distance = (node.At.X - target.At.X) ^ 2 + (node.At.Y - target.At.Y) ^ 2
      if distance < lowest then
        blocker, lowest = node, distance
      end
    end
  end
  return blocker
end

-- Returns whether a victory here pays a reward. Some monsters can be "swept" again for coins without a fight.
local function hasReward(node)
  if node.Run or not (node.Battle or #node.Monsters > 0) then return false end
  return not Campaign.Done[node.Id] or node.Sweeps > 0 and Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount > 0
end

local function canReach(node)
  return (node.RequiredNode == 0 or Campaign.Done[node.RequiredNode]) and not Campaign.Data():CheckIsRemoveItem(node.Id)
    and Campaign.CanWalkTo(node)
end

-- Returns whether the enemies at a node have defeated the army, and its strength has not increased since.
local function hasDefeatedArmy(foe)
  return Strength.OfPlayer() <= Engine.Preferences.GetInt(keyOfStrengthAtDefeat(foe))
end

-- Returns the enemy's strength as a fraction of the army's. For a node that starts a timed run, that of the run's strongest monster.
-- Infinite if the army has been defeated there and has not become stronger since.
local function difficultyOf(node)
  if Campaign.Done[node.Id] then return 0 end
  local max = 0
  for _, id in ipairs(#node.Monsters > 0 and node.Monsters or { node.Id }) do
    local foe = Plans.Node(id)
    local own, enemy = Strength.OfSides(Plans.BattleOf(foe))
    max = math.max(max, hasDefeatedArmy(foe) and math.huge or enemy / own)
  end
  return max
end

-- Returns the node of the weakest other enemy that is easy to beat; nil if there is none, or if the player can pay for training, which
-- helps more.
function Guide.EasierFoe(foe)
  if Training.IsAffordable() then return nil end
  local weakest, lowest = nil, MAX_STRENGTH_RATIO
  for _, node in ipairs(Campaign.Floor().Nodes) do
    local difficulty = node ~= foe and node ~= foe.Run and hasReward(node) and canReach(node) and difficultyOf(node) or lowest
    if difficulty < lowest then
      weakest, lowest = node, difficulty
    end
  end
  return weakest
end

-- Selects a duty, which Guide.Next then leads to.
function Guide.Follow(duty)
  followed = duty
  Engine.Preferences.Remove(AVOIDED)
end

-- Called after a defeat by the enemies at a node.
function Guide.RecordDefeat(foe)
  Engine.Preferences.Set(keyOfStrengthAtDefeat(foe), Strength.OfPlayer())
  if TRY_AGAIN[Advice.After(Battle.Current)] then
    Engine.Preferences.Remove(AVOIDED)
  else
    Engine.Preferences.Set(AVOIDED, foe.Id)
  end
end

-- Returns the step that has this value in a field.
local function find(steps, key, value)
  for _, step in ipairs(steps) do
    if step[key] == value then return step end
  end
end

-- Takes the list of Duties.Steps. Returns the step to highlight, the node to go to, and whether that is a monster that blocks the path;
-- each can be nil. There is no node while the army should first become stronger in the city.
function Guide.Next(steps)
  local avoided = Plans.Node(Engine.Preferences.GetInt(AVOIDED))
  local isAvoiding = avoided and not Campaign.Done[avoided.Id] and not Advice.AreShieldsBehind()
  local needsDetour = isAvoiding and hasDefeatedArmy(avoided) and not Advice.CanForge()
  local easier = needsDetour and Guide.EasierFoe(avoided)
  if easier then
    local target = Duties.FindPrerequisite(easier)
    return find(steps, "node", target), target
  end
  local step = find(steps, "duty", followed) or steps[1]
  if not step then return nil end
  local target = targetFor(step.node)
  local blocker = Guide.BlockerOf(target)
  local goal = blocker or target
  if isAvoiding and hasDefeatedArmy(goal) then return step end
  return step, goal, blocker ~= nil
end

return Guide
