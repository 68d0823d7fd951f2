-- Runs the game's scripts for the builder, and lists their errors in place of ending with the first.

-- Each { place, text }, and perhaps the "path" and the "word" by which its line is found, and the "kind" and "id" of what does not exist.
Errors = {}

-- The modules of the corps that cannot be read
UnreadCorps = {}

-- The fields of the host's records by their names, for "Checks.lua"
Records = setmetatable({}, { __index = function(_, record) return HostRecords.Fields(record) end })

local load = require

-- The places of definitions with errors. What is found wrong there when its parts have been checked may only follow from them.
local isWrong = {}

-- The scripts' own function ends them.
local function report(place, text, ...)
  local path = package.loaded.Checks and table.concat(package.loaded.Checks.Path, "\n") or ""
  if isWrong[place] and path == "" then return end
  isWrong[place] = true
  local kind, id = ...
  Errors[#Errors + 1] = {
    place = place, text = text:format(...), path = path, word = select("#", ...) > 0 and tostring(select(-1, ...)) or nil,
    kind = tonumber(id) and tostring(kind):match "^%a+", id = tonumber(id),
  }
end

-- The line of the script that is being run, "Tables/Weapons:12", and the function that it calls there. None if "script" has the error and
-- does not run: it cannot be parsed.
local function runningLine(script)
  local isRunning = not script
  for level = 3, math.huge do
    local caller = debug.getinfo(level, "Sl")
    if not caller then return nil end
    isRunning = isRunning or caller.short_src == script
    if caller.what == "main" then
      return isRunning and caller.short_src .. ":" .. caller.currentline or nil, debug.getinfo(level - 1, "n").name
    end
  end
end

-- Rewords Lua's message about an unknown name.
local function explain(problem)
  return (problem:gsub("^attempt to call %a+ '(.-)' %(a nil value%)$", 'there is no function "%1"')
    :gsub("^attempt to index %a+ '(.-)' %(a nil value%)$", 'there is no "%1"'))
end

-- Rewords Lua's message about an error in a function that a script has called with wrong arguments.
local function explainCall(called, problem)
  local name, kind = problem:match "'([%w_]+)' %(an? (%a+) value%)$"
  local what = name and ('"%s" is %s'):format(name, kind == "nil" and "missing" or "a " .. kind) or problem
  return ("%s got a wrong argument: %s"):format(called, what)
end

-- For xpcall: reports the error of a script, unless it may only follow from those that the script had "before".
local function listen(before)
  return function(problem)
    if #Errors > before or problem:find("previous error", 1, true) then return end
    local place, text = problem:match "^([^:\n]+:%d+): (.*)"
    local here, called = runningLine(place and place:match "[^:]+")
    local missing = problem:match "^module '(.-)' not found"
    if missing then return report(here, 'there is no file "lua/' .. missing:gsub("%.", "/") .. '.lua"%.0s', missing:match "[^.]+$") end
    local isOwn = not here or here == place or not called
    report(here or place, "%s", (isOwn and explain(text or problem) or explainCall(called, text or problem)):match "[^\n]*[^:\n]")
  end
end

-- Whether a module could be run
function Load(name)
  local isGood = xpcall(load, listen(#Errors), name)
  DefinitionError = report -- "Prelude" has one that ends everything.
  return isGood
end

-- One corps does not hide the errors of the next.
function require(name)
  if not name:find "^Tables%.Corps%." then return load(name) end
  if package.loaded[name] then return end
  local soldiers = #SoldierRows
  local isGood = Load(name)
  if isGood and #SoldierRows > soldiers then return end
  UnreadCorps[#UnreadCorps + 1] = name
  if isGood then report(name:gsub("%.", "/") .. ":1", "this file defines no corps") end
end

-- The game gives nil for an unknown member of "Kinds", and an effect without a kind does nothing. Here it gets a number that most kinds
-- have, so that no check misses one.
for name, kind in pairs(Kinds) do
  local class = getmetatable(kind)
  local find = class.__index
  class.__index = function(kind, member)
    local value = find(kind, member)
    if value ~= nil then return value end
    DefinitionError(Caller(), "there is no Kinds.%s.%s", name, member)
    return 1
  end
end
