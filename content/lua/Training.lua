-- Training of the player's corps, for the screens that offer it. A list of corps is trained together by up to "levels" levels each.

local Training = {}

local TRAIN = 105

-- Returns the price in coins; nil if all these corps have the highest level.
function Training.Cost(all, levels)
  local rules, cost = Player.Rules.corps, nil
  for _, corps in ipairs(all) do
    for level = corps.Lv, math.min(corps.Lv + levels, rules.highest) - 1 do
      cost = (cost or 0) + rules.coinsPerLevel * level
    end
  end
  return cost
end

-- Sets up a button that trains these corps; the text "trained" is shown when they are.
function Training.SetUpButton(button, all, levels, trained)
  local ids = {}
  for i, corps in ipairs(all) do
    ids[i] = corps.CorpsId
  end
  Screens.SetUpPurchase(button, Training.Cost(all, levels), function()
    Screens.Request(TRAIN, function() Screens.Notice(trained, "reward") end, "corps", table.concat(ids, ","), "levels", levels)
  end)
end

return Training
