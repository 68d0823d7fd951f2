-- What rises with the level of a skill. In the place of such a number stands Rising(180, 6): 180, and 6 more with each level.
-- The text of the skill tells it: "{1}" stands for the first number that rises, "{2}" for the next.

-- The host counts some numbers otherwise than they are told: wounds below zero, and what ticks in shares of 1.
local Growing = {}

local function counted(number, factor)
  return setmetatable({ number = number, factor = factor }, Growing)
end

function Growing.__mul(growing, factor)
  return counted(growing.number, growing.factor * factor)
end

function Growing.__div(growing, divisor)
  return growing * (1 / divisor)
end

function Growing.__unm(growing)
  return growing * -1
end

function Rising(first, step)
  return counted({ first = first, step = step }, 1)
end

-- The numbers that the host can raise; the second ones only by whole points
local FINE = { "percent", "time", "lifeTime", "atkParam", "defParam", "mdefParam", "hpParam" }
local WHOLE = { "atk", "offset", "offset2", "value", "value_c", "value_h" }

local function applyToFields(record, fields, path, growth)
  for _, field in ipairs(fields) do
    local growing = record[field]
    if getmetatable(growing) == Growing then
      local number = growing.number
      record[field] = number.first * growing.factor
      growth.entries[#growth.entries + 1] = string.format("%s%s:%.7g", path, field, number.step * growing.factor)
      if number ~= growth.numbers[#growth.numbers] then
        growth.numbers[#growth.numbers + 1], number.isWhole = number, fields == WHOLE
      end
    end
  end
end

local function rejectUnknownFields(record, from)
  for field, value in pairs(record) do
    if getmetatable(value) == Growing then Fault(from, 'no level can raise "%s"', field) end
  end
end

-- Leaves in a record what its numbers are at the first level. "rise" gathers the host's text by which they rise, and the numbers
-- for the skill's own text.
local function apply(record, path, growth)
  applyToFields(record, FINE, path, growth)
  applyToFields(record, WHOLE, path, growth)
  rejectUnknownFields(record, growth.from)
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

-- Gives a skill the text by which the host raises it. The answer is the list of its numbers that rise, each with its "first" and its
-- "step". "from" is where it is written.
function TakeRise(skill, from)
  local growth = { entries = {}, numbers = {}, from = from }
  rejectUnknownFields(skill, from)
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
