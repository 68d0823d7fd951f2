-- Validates definitions that authors write, for "Battle/Validation.lua" and "Tables/Validation.lua". A check is a function that takes a
-- value and reports an error if it is invalid. In the game the first error stops the script; the builder replaces DefinitionError and
-- collects all errors.

local Checks = {
  -- Keys from the definition down to the value that is being checked. The builder uses them to find the line of an error.
  Path = {},
}

local path = Checks.Path

-- Script and line of the definition that is being checked, and the file that documents its fields
local source, guideFile

-- Reports an error in the current definition. If there are format arguments, the last must be the invalid word as it is written there.
function Checks.Report(text, ...)
  DefinitionError(source, text, ...)
end

-- Like Checks.Report, for an error whose script and line are known, unless "place" is nil.
function Checks.ReportAt(place, text)
  DefinitionError(place or source, text)
end

-- Runs a check on a definition. "from" is its script and line; "guide" is the file, below "content", that documents its fields.
function Checks.Run(check, definition, from, guide)
  source, guideFile = from, guide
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

-- Whether a number may be "Rising"
local mayRise = false

-- Returns a check that also allows "Rising" numbers in a value, for effect units and results.
function Checks.rising(check)
  return function(value)
    local outer = mayRise
    mayRise = true
    check(value)
    mayRise = outer
  end
end

-- Returns a check that passes values for which isValid(value) is true. "what" is the expected type, for the error message.
local function typed(what, isValid)
  return function(value)
    if type(value) == "table" and value.number and not mayRise then return Checks.Report('"%s" cannot be Rising', lastKey()) end
    if isValid(value) then return end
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

-- Returns a check for a number that must also be greater than 0. Only the builder checks ranges.
function Checks.positive(check)
  return function(value)
    check(value)
    if Records and type(value) == "number" and value <= 0 then
      Checks.Report('"' .. lastKey() .. '" must be greater than 0, not %s', value)
    end
  end
end

-- Returns a check for a number that must also be at least 0, in the builder.
function Checks.notNegative(check)
  return function(value)
    check(value)
    if Records and type(value) == "number" and value < 0 then Checks.Report('"' .. lastKey() .. '" must be at least 0, not %s', value) end
  end
end

-- Returns a check that passes the keys of "rows". "what" names such a row, for the error message.
function Checks.existingRow(what, rows)
  return function(key)
    if rawget(rows, key) == nil then Checks.Report("there is no %s %s", what, type(key) == "number" and key or quoted(key)) end
  end
end

-- Checks a text in all languages: { en = "…", zh_cn = "…" }. In the game only English is required, as it replaces missing translations;
-- the builder requires all.
function Checks.texts(value)
  if type(value) ~= "table" then return Checks.Report('expected { en = "…", zh_cn = "…" }, not %s', quoted(value)) end
  local first, text = next(value)
  if type(first) ~= "string" then return Checks.Report 'each text needs its language: { en = "…", zh_cn = "…" }' end
  for language in pairs(value) do
    if not Text.LANGUAGES[language] then return Checks.Report('there is no language "%s"', language) end
  end
  for language in pairs(Text.LANGUAGES) do
    if (type(value[language]) ~= "string" or value[language] == "") and (Records or language == "en") then
      Checks.Report('%s is missing in the language "' .. language .. '"', quoted(text))
    end
  end
end

-- Tables

local function isTable(value)
  if type(value) == "table" then return true end
  if type(value) == "function" then return Checks.Report "this is a function: call it with its arguments" end
  Checks.Report("braces are missing around %s", quoted(value))
end

-- Returns a check for a table whose values must all pass the same check.
-- Items that have an English name are identified by it in Checks.Path.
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

-- Returns a check for a list whose items must all pass the same check. A table with string keys is an error.
function Checks.eachItem(check)
  local checkValues = Checks.values(check)
  return function(list)
    for key in pairs(type(list) == "table" and list or {}) do
      if type(key) == "string" then
        if list[1] ~= nil then return Checks.Report('the list "' .. lastKey() .. '" cannot have "%s"', key) end
        return Checks.Report('"%s" must be a list: put braces around its value', lastKey())
      end
    end
    checkValues(list)
  end
end

-- Like Checks.eachItem, but an empty list is an error.
function Checks.someItems(check)
  local checkItems = Checks.eachItem(check)
  return function(list)
    if type(list) == "table" and next(list) == nil then return Checks.Report('"%s" is empty', lastKey()) end
    checkItems(list)
  end
end

-- Returns a check for a table that may only have the keys of "checks", each with its own check, and must have the keys listed in
-- "required". "what" names such a table, for the error message. The check returns whether the keys are right.
function Checks.hasFields(what, checks, required)
  return function(fieldValues)
    if not isTable(fieldValues) then return end
    local isKnown, missing = true, {}
    for key, value in pairs(fieldValues) do
      path[#path + 1] = key
      if checks[key] then
        checks[key](value)
      else
        isKnown = false
        Checks.Report('%s has no "%s": see content/' .. guideFile, what, key)
      end
      path[#path] = nil
    end
    for _, key in ipairs(required or {}) do
      if fieldValues[key] == nil then missing[#missing + 1] = '"' .. key .. '"' end
    end
    -- After an unknown key, nothing is reported as missing: the key may only be misspelt.
    if isKnown and #missing > 0 then Checks.Report(what .. " needs " .. table.concat(missing, ", ")) end
    return isKnown and #missing == 0
  end
end

-- Like Checks.hasFields, for a table that becomes a record of the host, of the class "name". All fields of the record are allowed, and
-- "checks" adds to them. Only the builder knows the fields of records, so in the game keys that are not in "checks" pass unchecked.
function Checks.record(what, name, checks, required)
  local all = {}
  for field, kind in pairs(Records and Records[name] or {}) do all[field] = Checks[kind] end
  for key, check in pairs(checks) do all[key] = check end
  return Checks.hasFields(what, Records and all or setmetatable(all, { __index = function() return Checks.any end }), required)
end

return Checks
