-- Bonus for the much stronger side of a battle: it deals more damage and takes less. Between players the difference of their levels counts.
-- Monsters that "flinch" are weaker against a much stronger army; the player's army never is.

local Strength = require "Strength"
local Fields = require "Battle.Fields"

local StrengthGaps = {}

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy

-- Ids of the host's tables: for battles between players, and for monsters that flinch
local PLAYERS = 100
StrengthGaps.MONSTERS = 1

-- Difference in levels: from the first number to below the second; -1 means no upper limit
local LEVELS_ABOVE = { { 5, 10, percent = 10 }, { 10, 20, percent = 20 }, { 20, -1, percent = 30 } }

-- The monsters' strength as a percentage of the player's: from the first number to below the second
local PERCENT_LEFT = { { 0, 50, percent = 20 }, { 50, 70, percent = 10 } }

local function record(band, values)
  values.differenceMinValue, values.differenceMaxValue = band[1], band[2]
  values.damageAddition, values.damageReduction = band.percent, band.percent
  return Fields.Record(GameHost.DespicableData, values)
end

-- Registers the tables with the host.
function StrengthGaps.Register()
  local config = GameHost.LuaHelper.GetConfigManager()
  for i, band in ipairs(LEVELS_ABOVE) do
    config:AddLvDespicableConfig(PLAYERS, i, record(band, {}))
  end
  for i, band in ipairs(PERCENT_LEFT) do
    config:AddPowerDespicableConfig(StrengthGaps.MONSTERS, i, record(band, { condition = -1, conditionCamp = OWN }))
  end
end

-- Applies the bonus of a battle against monsters that flinch. Call when the armies are placed.
function StrengthGaps.Apply(battle)
  if battle.flinches then
    Battle.Director():UpdatePowerDespicable(Strength.OfSides(battle))
  end
end

-- Returns the bonus, in percent, of the band that contains this difference; nil if none does.
local function percentOf(bands, gap)
  for _, band in ipairs(bands) do
    if gap >= band[1] and (gap < band[2] or band[2] == -1) then return band.percent end
  end
end

-- Returns a text that describes the bonus in a battle; "" if there is none.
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
