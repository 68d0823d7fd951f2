-- Numbers that grow with the level of a skill. A table has Rising(180, 6) in place of such a number: 180, and 6 more with each level.
-- In the skill's text "{1}" is replaced by the first number that rises, "{2}" by the next.

-- A rising number with the factor between the text and the host's value: damage is negative for the host, and percentages of ticking
-- effects are fractions of 1. Supports the operators that the effect functions apply to numbers.
local RisingNumber = {}

local function newRisingNumber(number, factor)
  return setmetatable({ number = number, factor = factor }, RisingNumber)
end

function RisingNumber.__mul(growing, factor)
  return newRisingNumber(growing.number, growing.factor * factor)
end

function RisingNumber.__div(growing, divisor)
  return growing * (1 / divisor)
end

function RisingNumber.__unm(growing)
  return growing * -1
end

-- A number that is "first" at level 1 and grows by "step" with each level.
function Rising(first, step)
  return newRisingNumber({ first = first, step = step }, 1)
end

-- Fields that the host can raise. Those in WHOLE only grow by whole numbers.
local FRACTIONAL = { "percent", "time", "lifeTime", "atkParam", "defParam", "mdefParam", "hpParam" }
local WHOLE = { "atk", "offset", "offset2", "value", "value_c", "value_h" }

local function applyToFields(record, fields, path, growth)
  for _, field in ipairs(fields) do
    local growing = record[field]
    if getmetatable(growing) == RisingNumber then
      local number = growing.number
      record[field] = number.first * growing.factor
      growth.entries[#growth.entries + 1] = string.format("%s%s:%.7g", path, field, number.step * growing.factor)
      if number ~= growth.numbers[#growth.numbers] then
        growth.numbers[#growth.numbers + 1], number.isWhole = number, fields == WHOLE
      end
    end
  end
end

-- Reports an error if a rising number is left in a field that the host cannot raise.
local function rejectUnsupportedFields(record, from)
  for field, value in pairs(record) do
    if getmetatable(value) == RisingNumber then DefinitionError(from, '"%s" cannot be Rising', field) end
  end
end

-- Replaces the rising numbers in a record by their values at the first level. Adds their growth to "growth": in "entries" for the host, in
-- "numbers" for the skill's text.
local function apply(record, path, growth)
  applyToFields(record, FRACTIONAL, path, growth)
  applyToFields(record, WHOLE, path, growth)
  rejectUnsupportedFields(record, growth.from)
end

local function applyToUnit(unit, path, followUp, growth)
  apply(unit, path, growth)
  for _, effect in ipairs(unit.toAttributes or {}) do
    apply(effect, path .. "toAttributes:attributesid:" .. effect.attributesid .. ":", growth)
  end
  for _, ticking in ipairs(unit.sequelaes or {}) do
    apply(ticking, path .. "sequelaes:sequelaeid:" .. ticking.sequelaeid .. ":", growth)
  end
  for _, follower in ipairs(unit.followUps or {}) do
    applyToUnit(follower, path .. followUp .. follower.uid .. ":", followUp, growth)
  end
  for _, summoned in ipairs(unit.summonedObjects or {}) do
    apply(summoned, path .. "summonedObjects:baseCorpsID:" .. (summoned.baseCorpsID or 0) .. ":", growth)
    if summoned.effect then
      applyToUnit(summoned.effect, path .. "summonedObjects:suide:" .. summoned.effect.uid .. ":", followUp, growth)
    end
  end
end

-- Replaces all rising numbers of a skill by their first values, and sets the "levAnalysis" from which the host computes higher levels.
-- Returns the list of these numbers, each with its "first" and "step". "from" is the script and line of the skill.
function ExtractGrowth(skill, from)
  local growth = { entries = {}, numbers = {}, from = from }
  rejectUnsupportedFields(skill, from)
  for _, unit in ipairs(skill.effects or {}) do
    applyToUnit(unit, "uid:" .. unit.uid .. ":", "uidExt:uide:", growth)
  end
  for _, result in ipairs(skill.results or {}) do
    local path = "rid:" .. result.rid .. ":"
    apply(result, path, growth)
    if result.effect then applyToUnit(result.effect, path .. "uidExt:" .. result.effect.uid .. ":", "euide:", growth) end
  end
  skill.levAnalysis = #growth.entries > 0 and table.concat(growth.entries, "&") or nil
  return growth.numbers
end
