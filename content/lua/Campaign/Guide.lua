-- Where the army should go next on a floor: to the goal of the duty that the player follows, to a foe that blocks the path there, or after
-- a defeat to an easier foe.

local Guide = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Advice = require "Advice"
local Strength = require "Strength"
local Training = require "Training"

-- Kinds of foes that can block a path, and the least "Room" of one that does
local BLOCKERS, BLOCKING_ROOM = { Monster = true, Brute = true }, 4

-- The strength of an easy foe is at most this fraction of the army's: then the army wins nine times of ten, and against its equal it often
-- loses.
local MAX_STRENGTH_RATIO = 0.8

-- The duty that the player has chosen, and the foe that has defeated the army since
local followed, winner

-- How strong the army was when a foe last defeated it, by the foe's node
local beatenStrengths = {}

-- The node itself, or the gate towards its floor
local function targetFor(node)
  local floor = Campaign.Floor()
  return node.Floor == floor.Number and node or Plans.Find(floor, node.Floor > floor.Number and "GateUp" or "GateDown")
end

-- The foe that blocks the path to a node of this floor; nil when the path is free. The army can walk up to that foe, but not past it.
local function blockerOf(target)
  if Campaign.CanWalkTo(target) then return nil end
  local blocker, lowest = nil, math.huge
  for _, node in ipairs(Campaign.Floor().Nodes) do
    if BLOCKERS[node.Kind] and node.Room >= BLOCKING_ROOM and not Campaign.Done[node.Id] and Campaign.CanWalkTo(node) then
      local distance = (node.At.X - target.At.X) ^ 2 + (node.At.Y - target.At.Y) ^ 2
      if distance < lowest then
        blocker, lowest = node, distance
      end
    end
  end
  return blocker
end

-- Whether there is anything to win. A beaten monster may still pay without a fight.
local function hasReward(node)
  if node.Run or not (node.Battle or #node.Monsters > 0) then return false end
  return not Campaign.Done[node.Id] or node.Sweeps > 0 and Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount > 0
end

local function canReach(node)
  return (node.After == 0 or Campaign.Done[node.After]) and not Campaign.Data():CheckIsRemoveItem(node.Id) and Campaign.CanWalkTo(node)
end

-- Whether this foe has defeated the army, which has not grown since
local function hasBeaten(foe)
  return Strength.OfPlayer() <= (beatenStrengths[foe] or 0)
end

-- The enemy's strength as a fraction of the army's. Who starts a run has several to beat.
local function difficultyOf(node)
  if Campaign.Done[node.Id] then return 0 end
  local max = 0
  for _, id in ipairs(#node.Monsters > 0 and node.Monsters or { node.Id }) do
    local foe = Plans.Node(id)
    local own, enemy = Strength.OfSides(Plans.BattleOf(foe))
    max = math.max(max, hasBeaten(foe) and math.huge or enemy / own)
  end
  return max
end

-- The weakest other foe, if it is easy; nil also while the player can pay for training.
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

function Guide.Follow(duty)
  followed, winner = duty, nil
end

function Guide.RecordDefeat(foe)
  beatenStrengths[foe] = Strength.OfPlayer()
  -- Once its formation is mended, the army can beat the same foe.
  winner = not Advice.AreShieldsBehind() and foe or nil
end

local function find(steps, key, value)
  for _, step in ipairs(steps) do
    if step[key] == value then return step end
  end
end

-- The step to highlight, the node to go to, and whether that is a foe that blocks the path; each can be nil.
function Guide.Next(steps)
  local isAvoiding = winner and not Training.IsAffordable() and not Advice.AreShieldsBehind()
  local easier = isAvoiding and not Campaign.Done[winner.Id] and hasBeaten(winner) and Guide.EasierFoe(winner)
  if easier then
    local target = Duties.FirstTowards(easier)
    return find(steps, "node", target), target
  end
  local step = find(steps, "duty", followed) or steps[1]
  if not step then return nil end
  local target = targetFor(step.node)
  local blocker = blockerOf(target)
  local goal = blocker or target
  if isAvoiding and hasBeaten(goal) then return step end
  return step, goal, blocker ~= nil
end

return Guide
