-- Checks of what authors write, for "Battle/Validation.lua" and "Tables/Validation.lua". A check is a function that gets a value and reports an error
-- if it is wrong. In play that ends the script; the builder goes on, and lists all errors.

local Checks = {
  -- The keys that lead to the value that is being checked. The builder finds its line by them.
  Path = {},
}

local path = Checks.Path

-- The script and line of the definition that is being checked, and the file that tells what it may have
local place, manual

-- The last value is what is written there.
function Checks.Report(text, ...)
  Fault(place, text, ...)
end

-- Checks a definition that begins at "from", a script and line. "guide" is the file that tells what it may have.
function Checks.Run(check, definition, from, guide)
  place, manual = from, guide
  for i = #path, 1, -1 do path[i] = nil end
  check(definition)
end

local function quoted(value)
  return type(value) == "string" and '"' .. value .. '"' or tostring(value)
end

-- Items of lists have none.
local function lastKey()
  for i = #path, 1, -1 do
    if path[i] ~= "" then return path[i] end
  end
end

-- Single values

local function typed(what, isGood)
  return function(value)
    if isGood(value) then return end
    local text = '"' .. lastKey() .. '" must be ' .. what
    if type(value) ~= "table" then return Checks.Report(text .. ", not %s", quoted(value)) end
    path[#path] = "" -- It is most likely an argument in the wrong position, so the key is not written there.
    Checks.Report(text .. ", not a table")
  end
end

-- A number that is "Rising" is checked as it is at the first level.
local function numberOf(value)
  local rising = type(value) == "table" and value.number
  if not rising then return value end
  if type(rising.first) == "number" and type(rising.step) == "number" then return rising.first * value.factor end
  Checks.Report "Rising needs two numbers: the first, and what each level adds to it"
  return 0
end

function Checks.any() end

Checks.number = typed("a number", function(value) return type(numberOf(value)) == "number" end)
Checks.whole = typed("a whole number", function(value)
  local number = numberOf(value)
  return type(number) == "number" and number % 1 == 0
end)
Checks.text = typed("a text", function(value) return type(value) == "string" end)
Checks.flag = typed("true or false", function(value) return type(value) == "boolean" end)
Checks.call = typed("a function", function(value) return type(value) == "function" end)

-- The key of one of these rows
function Checks.one(what, rows)
  return function(key)
    if rawget(rows, key) == nil then Checks.Report("there is no %s %s", what, key) end
  end
end

-- A text in all languages: { en = "…", zh_cn = "…" }. In play English can stand in for another.
function Checks.texts(value)
  if type(value) ~= "table" then return Checks.Report('{ en = "…", zh_cn = "…" } must stand here, not %s', quoted(value)) end
  local _, text = next(value)
  for language in pairs(value) do
    if not Text.LANGUAGES[language] then return Checks.Report('there is no language "%s"', language) end
  end
  for language in pairs(Text.LANGUAGES) do
    if value[language] == nil and (Records or language == "en") then
      Checks.Report('%s is missing in the language "' .. language .. '"', quoted(text))
    end
  end
end

-- Tables

local function isTable(value)
  if type(value) == "table" then return true end
  Checks.Report("braces are missing around %s", quoted(value))
end

-- A table whose values all pass the same check. In the path an item is known by its English name, if it has one.
function Checks.values(check)
  return function(values)
    for i, item in pairs(isTable(values) and values or {}) do
      local name = type(item) == "table" and rawget(item, "name")
      path[#path + 1] = type(name) == "table" and name.en or ""
      check(item, i)
      path[#path] = nil
    end
  end
end

-- The same for a list
function Checks.each(check)
  local checkValues = Checks.values(check)
  return function(list)
    if type(list) == "table" and type(next(list)) == "string" then
      Checks.Report('"%s" must be a list: put braces around what stands there', lastKey())
    else
      checkValues(list)
    end
  end
end

-- A table with no other keys than these, each with its check. It must have those that are "needed".
function Checks.has(what, checks, needed)
  return function(written)
    if not isTable(written) then return end
    local isKnown, missing = true, {}
    for key, value in pairs(written) do
      path[#path + 1] = key
      if checks[key] then
        checks[key](value)
      else
        isKnown = false
        Checks.Report('%s has no "%s": see content/' .. manual, what, key)
      end
      path[#path] = nil
    end
    for _, key in ipairs(needed or {}) do
      if written[key] == nil then missing[#missing + 1] = '"' .. key .. '"' end
    end
    -- A key that is missing may be the one that is misspelt.
    if isKnown and #missing > 0 then Checks.Report(what .. " needs " .. table.concat(missing, ", ")) end
  end
end

-- A table from which the host makes a record. Only the builder knows all fields of records; in play those without a check here may be
-- anything.
function Checks.record(what, name, checks, needed)
  local all = {}
  for field, kind in pairs(Records and Records[name] or {}) do all[field] = Checks[kind] end
  for key, check in pairs(checks) do all[key] = check end
  return Checks.has(what, Records and all or setmetatable(all, { __index = function() return Checks.any end }), needed)
end

return Checks
