-- The weakest foe on a floor, for who has lost there and cannot pay for training: the result names him, and the arrow points at him.

local Prey = {
  -- The foe who has won, until the player follows a duty again, and how strong the army was then
  Winner = nil,
  Beaten = 0,
}

local Plans = require "Campaign.Plans"
local Strength = require "Strength"
local Training = require "Training"

-- At most so much of the army's strength has who is easy prey: then it wins nine times of ten, and against its equal it often loses.
local EASY = 0.8

-- Whether there is anything to win. A beaten monster may still pay without a fight.
local function pays(node)
  if node.Run or not (node.Battle or #node.Monsters > 0) then return false end
  return not Campaign.Done[node.Id] or node.Sweeps > 0 and Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount > 0
end

local function canReach(node)
  return (node.After == 0 or Campaign.Done[node.After]) and not Campaign.Data():CheckIsRemoveItem(node.Id) and Campaign.CanWalkTo(node)
end

-- The enemy's share of the army's strength. Who starts a run has several to beat.
local function shareOf(node)
  if Campaign.Done[node.Id] then return 0 end
  local most, battleOf = 0, require("Campaign.Meetings").Battle
  for _, id in ipairs(#node.Monsters > 0 and node.Monsters or { node.Id }) do
    local own, enemy = Strength.OfSides(battleOf(Plans.Node(id)))
    most = math.max(most, enemy / own)
  end
  return most
end

-- The weakest beside this foe, if he is easy prey; nil also while the purse is full enough to train.
function Prey.Beside(foe)
  if Training.IsAffordable() then return nil end
  local weakest, least = nil, EASY
  for _, node in ipairs(Campaign.Floor().Nodes) do
    local share = node ~= foe and pays(node) and canReach(node) and shareOf(node) or least
    if share < least then
      weakest, least = node, share
    end
  end
  return weakest
end

function Prey.NoteDefeat(winner)
  Prey.Winner, Prey.Beaten = winner, Strength.OfPlayer()
end

-- Whether the arrow must not point at this foe: he has just won, and the army is no stronger since.
function Prey.HasWon(node)
  return Prey.Winner == node and Strength.OfPlayer() <= Prey.Beaten and not Training.IsAffordable()
end

-- Where the arrow points in place of a duty, or nil
function Prey.Now()
  local winner = Prey.Winner
  return winner and not Campaign.Done[winner.Id] and Prey.HasWon(winner) and Prey.Beside(winner) or nil
end

return Prey
