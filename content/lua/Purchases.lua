-- What the player can buy in the city to make his army stronger.

local Purchases = {}

local Training = require "Training"

-- Number of levels of the corps for which a weapon should have one. Further levels of weapons hardly help.
local LEVELS_PER_WEAPON_LEVEL = 4

local function lowestLevel(all)
  local lowest = math.huge
  for _, one in ipairs(all) do lowest = math.min(lowest, one.Lv) end
  return lowest
end

-- Returns the price of a weapon's next level, or nil at the highest. A weapon that is not forged yet has the level 0. The server computes
-- the same price in "ArmyRequestHandlers.Forge".
function Purchases.WeaponPrice(level)
  local rules = Player.Rules.weapons
  if level >= rules.highest then return nil end
  return level == 0 and rules.forge or rules.coinsPerLevel * (level + 1)
end

-- Returns the price of the next level of the lowest weapon if that lags behind the corps, or nil.
local function priceOfWeaponLevel(placed)
  local level = lowestLevel(Player.EquippedWeapons())
  return level < lowestLevel(placed) / LEVELS_PER_WEAPON_LEVEL and Purchases.WeaponPrice(level) or nil
end

-- Returns all purchases that would help, whether the player can pay them or not: each { name, price }, with the name of its hint. First
-- come those that fill the army, since newcomers gain from all later training; it is free to give them their places. All weapons together
-- cost little more than one corps, and help more.
function Purchases.Useful()
  local all, placed, rules, useful = Player.AllCorps(), {}, Player.Rules, {}
  for _, corps in ipairs(all) do placed[#placed + 1] = Player.SlotOf(corps) and corps or nil end
  local function add(name, price)
    if price then useful[#useful + 1] = { name = name, price = price } end
  end
  add("lineUp", #placed < math.min(#all, Player.SLOTS) and 0)
  add("forge", #Player.EquippedWeapons() < Player.WEAPON_SLOTS and Purchases.WeaponPrice(0))
  add("recruit", #placed < Player.SLOTS and rules.draw.prices["1"])
  add("train", Training.Cost(placed, 1))
  add("sharpen", priceOfWeaponLevel(placed))
  return useful
end

-- Returns the name of the first of them that the player can pay, or nil. Levels of weapons are not worth a way home from a floor.
function Purchases.Best(isOnFloor)
  for _, purchase in ipairs(Purchases.Useful()) do
    local isWorthIt = purchase.name ~= "sharpen" or not isOnFloor
    if isWorthIt and purchase.price <= Player.Role().Coin then return purchase.name end
  end
end

return Purchases
