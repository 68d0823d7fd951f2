-- Training the player's corps, for the screens that offer it: each of a list is to rise by so many levels.

local Training = {}

local TRAIN = 105

-- nil when none of them has anything left to learn
function Training.Cost(all, levels)
  local rules, cost = Player.Rules.corps, nil
  for _, corps in ipairs(all) do
    for level = corps.Lv, math.min(corps.Lv + levels, rules.highest) - 1 do
      cost = (cost or 0) + rules.coinsPerLevel * level
    end
  end
  return cost
end

-- Whether the purse is full enough to train the whole line-up by a level. When that has nothing left to learn, it always is.
function Training.IsAffordable()
  local placed = {}
  for _, corps in ipairs(Player.AllCorps()) do
    placed[#placed + 1] = Player.PlaceOf(corps) and corps or nil
  end
  return Player.Role().Coin >= (Training.Cost(placed, 1) or 0)
end

-- Lets a button order it; the player is told "trained" when it is done.
function Training.Offer(button, all, levels, trained)
  local ids = {}
  for i, corps in ipairs(all) do
    ids[i] = corps.CorpsId
  end
  Screens.Offer(button, Training.Cost(all, levels), function()
    Screens.Request(TRAIN, function() Screens.Notice(trained, "reward") end, "corps", table.concat(ids, ","), "levels", levels)
  end)
end

return Training
