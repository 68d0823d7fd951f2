-- What a great gap between two sides does: the higher one deals so many percent more, and takes so many less. Between players their
-- levels count. Monsters that "flinch" lose heart before an army much stronger than theirs, but the player's never does.

local Strength = require "Strength"
local Fields = require "Battle.Fields"

local StrengthGaps = {}

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy

-- The host's table for battles between players, and that for monsters who flinch
local PLAYERS = 100
StrengthGaps.MONSTERS = 1

-- Each from a number, up to below another; -1: without an end
local LEVELS_ABOVE = { { 5, 10, percent = 10 }, { 10, 20, percent = 20 }, { 20, -1, percent = 30 } }

-- The monsters' strength in percent of the player's
local PERCENT_LEFT = { { 0, 50, percent = 20 }, { 50, 70, percent = 10 } }

local function record(band, values)
  values.differenceMinValue, values.differenceMaxValue = band[1], band[2]
  values.damageAddition, values.damageReduction = band.percent, band.percent
  return Fields.Record(GameHost.DespicableData, values)
end

function StrengthGaps.HandIn()
  local config = GameHost.LuaHelper.GetConfigManager()
  for i, band in ipairs(LEVELS_ABOVE) do
    config:AddLvDespicableConfig(PLAYERS, i, record(band, {}))
  end
  for i, band in ipairs(PERCENT_LEFT) do
    config:AddPowerDespicableConfig(StrengthGaps.MONSTERS, i, record(band, { condition = -1, conditionCamp = OWN }))
  end
end

-- The armies stand.
function StrengthGaps.Apply(battle)
  if battle.flinches then
    Battle.Director():UpdatePowerDespicable(Strength.OfSides(battle))
  end
end

local function percentOf(bands, gap)
  for _, band in ipairs(bands) do
    if gap >= band[1] and (gap < band[2] or band[2] == -1) then return band.percent end
  end
end

-- Says what the gap in a battle does; "" where it does nothing.
function StrengthGaps.Describe(battle)
  local camp, percent = OWN, nil
  if battle.rival then
    local above = Player.Role().Level - battle.rival.level
    camp, percent = above > 0 and OWN or ENEMY, percentOf(LEVELS_ABOVE, math.abs(above))
  elseif battle.flinches then
    local own, enemy = Strength.OfSides(battle)
    percent = own > enemy and percentOf(PERCENT_LEFT, math.floor(100 * enemy / own)) or nil
  end
  local key = battle.flinches and "gap.flinch" or camp == OWN and "gap.above" or "gap.below"
  return percent and Text(key, percent, percent) or ""
end

return StrengthGaps
