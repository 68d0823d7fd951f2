-- Where the army should go next on a floor: to the goal of the duty that the player follows, to a foe that blocks the path there, or after
-- a defeat to an easier foe.

local Guide = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Strength = require "Strength"
local Training = require "Training"

-- Kinds of foes that can block a path, and the least "Room" of one that does
local BLOCKERS, BLOCKING_ROOM = { Monster = true, Brute = true }, 4

-- The strength of an easy foe is at most this fraction of the army's: then the army wins nine times of ten, and against its equal it often
-- loses.
local EASY = 0.8

-- The duty that the player has chosen; the foe that has defeated the army since, and how strong the army was then
local followed, winner, beatenStrength

-- Where to walk for a node: the node itself, or the gate towards its floor
function Guide.TargetFor(node)
  local floor = Campaign.Floor()
  return node.Floor == floor.Number and node or Plans.Find(floor, node.Floor > floor.Number and "GateUp" or "GateDown")
end

-- The foe that blocks the path to a node of this floor; nil when the path is free. The army can walk up to that foe, but not past it.
function Guide.BlockerOf(target)
  if Campaign.CanWalkTo(target) then return nil end
  local blocker, least = nil, math.huge
  for _, node in ipairs(Campaign.Floor().Nodes) do
    if BLOCKERS[node.Kind] and node.Room >= BLOCKING_ROOM and not Campaign.Done[node.Id] and Campaign.CanWalkTo(node) then
      local distance = (node.At.X - target.At.X) ^ 2 + (node.At.Y - target.At.Y) ^ 2
      if distance < least then
        blocker, least = node, distance
      end
    end
  end
  return blocker
end

-- Whether there is anything to win. A beaten monster may still pay without a fight.
local function pays(node)
  if node.Run or not (node.Battle or #node.Monsters > 0) then return false end
  return not Campaign.Done[node.Id] or node.Sweeps > 0 and Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount > 0
end

local function canReach(node)
  return (node.After == 0 or Campaign.Done[node.After]) and not Campaign.Data():CheckIsRemoveItem(node.Id) and Campaign.CanWalkTo(node)
end

-- The enemy's strength as a fraction of the army's. Who starts a run has several to beat.
local function difficultyOf(node)
  if Campaign.Done[node.Id] then return 0 end
  local most = 0
  for _, id in ipairs(#node.Monsters > 0 and node.Monsters or { node.Id }) do
    local own, enemy = Strength.OfSides(Plans.BattleOf(Plans.Node(id)))
    most = math.max(most, enemy / own)
  end
  return most
end

-- The weakest other foe, if it is easy; nil also while the player can pay for training.
function Guide.EasierFoe(foe)
  if Training.IsAffordable() then return nil end
  local weakest, least = nil, EASY
  for _, node in ipairs(Campaign.Floor().Nodes) do
    local difficulty = node ~= foe and pays(node) and canReach(node) and difficultyOf(node) or least
    if difficulty < least then
      weakest, least = node, difficulty
    end
  end
  return weakest
end

function Guide.Follow(duty)
  followed, winner = duty, nil
end

function Guide.NoteDefeat(foe)
  winner, beatenStrength = foe, Strength.OfPlayer()
end

-- Whether this foe has just won, and the army can do no better yet
local function isTooStrong(foe)
  return foe == winner and Strength.OfPlayer() <= beatenStrength and not Training.IsAffordable()
end

local function find(steps, key, value)
  for _, step in ipairs(steps) do
    if step[key] == value then return step end
  end
end

-- The step of a duty that comes next, and the node that the arrow points at; either can be nil.
function Guide.Next(steps)
  local easier = winner and not Campaign.Done[winner.Id] and isTooStrong(winner) and Guide.EasierFoe(winner)
  if easier then
    local target = Duties.FirstOnTheWayTo(easier)
    return find(steps, "node", target), target
  end
  local step = find(steps, "duty", followed) or steps[1]
  if not step then return nil end
  local target = Guide.TargetFor(step.node)
  target = Guide.BlockerOf(target) or target
  return step, not isTooStrong(target) and target or nil
end

return Guide
