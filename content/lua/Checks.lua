-- Validates definitions that authors write, for "Battle/Validation.lua" and "Tables/Words.lua". A check is a function that takes a value
-- and reports an error if it is invalid. In the game the first error stops the script; the builder replaces Fault and collects all errors.

local Checks = {
  -- Keys from the definition down to the value that is being checked. The builder uses them to find the line of an error.
  Path = {},
}

local path = Checks.Path

-- Script and line of the definition that is being checked, and the file that documents its fields
local place, manual

-- Reports an error in the current definition. If there are format arguments, the last must be the invalid word as it is written there.
function Checks.Report(text, ...)
  Fault(place, text, ...)
end

-- Runs a check on a definition. "from" is its script and line; "guide" is the file, below "content", that documents its fields.
function Checks.Run(check, definition, from, guide)
  place, manual = from, guide
  for i = #path, 1, -1 do path[i] = nil end
  check(definition)
end

local function quoted(value)
  return type(value) == "string" and '"' .. value .. '"' or tostring(value)
end

-- Returns the innermost key in the path. List items have an empty key.
local function lastKey()
  for i = #path, 1, -1 do
    if path[i] ~= "" then return path[i] end
  end
end

-- Single values

-- Returns a check that passes values for which isGood(value) is true. "what" is the expected type, for the error message.
local function typed(what, isGood)
  return function(value)
    if isGood(value) then return end
    local text = '"' .. lastKey() .. '" must be ' .. what
    if type(value) ~= "table" then return Checks.Report(text .. ", not %s", quoted(value)) end
    path[#path] = "" -- Probably an argument in the wrong position: then the key is not written in the definition.
    Checks.Report(text .. ", not a table")
  end
end

-- Returns a number, or the first-level value of a number that is "Rising".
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

-- Returns a check that passes the keys of "rows". "what" names such a row, for the error message.
function Checks.one(what, rows)
  return function(key)
    if rawget(rows, key) == nil then Checks.Report("there is no %s %s", what, key) end
  end
end

-- A text in all languages: { en = "…", zh_cn = "…" }. In the game only English is required, as it replaces missing translations; the
-- builder requires all.
function Checks.texts(value)
  if type(value) ~= "table" then return Checks.Report('expected { en = "…", zh_cn = "…" }, not %s', quoted(value)) end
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

-- Returns a check for a table whose values must all pass the same check. Items that have an English name are identified by it in
-- Checks.Path.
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

-- The same for a list: a table with string keys is an error.
function Checks.each(check)
  local checkValues = Checks.values(check)
  return function(list)
    if type(list) == "table" and type(next(list)) == "string" then
      Checks.Report('"%s" must be a list: put braces around its value', lastKey())
    else
      checkValues(list)
    end
  end
end

-- Returns a check for a table that may only have the keys of "checks", each with its own check, and must have the keys listed in "needed".
-- "what" names such a table, for the error message.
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
    -- After an unknown key, nothing is reported as missing: the key may only be misspelt.
    if isKnown and #missing > 0 then Checks.Report(what .. " needs " .. table.concat(missing, ", ")) end
  end
end

-- The same for a table that becomes a record of the host, the class "name". All fields of the record are allowed, and "checks" adds to
-- them. Only the builder knows the fields of records, so in the game keys that are not in "checks" pass unchecked.
function Checks.record(what, name, checks, needed)
  local all = {}
  for field, kind in pairs(Records and Records[name] or {}) do all[field] = Checks[kind] end
  for key, check in pairs(checks) do all[key] = check end
  return Checks.has(what, Records and all or setmetatable(all, { __index = function() return Checks.any end }), needed)
end

return Checks
