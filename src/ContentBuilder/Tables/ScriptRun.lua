-- Runs the game's scripts for the builder, and lists their errors in place of ending with the first.

-- Each { place, text }, and perhaps the "path" and the "word" by which its line is found, and the "corps" that does not exist.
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
  local what, name = ...
  Errors[#Errors + 1] = {
    place = place, text = text:format(...), path = path, word = select("#", ...) > 0 and tostring(select(-1, ...)) or nil,
    corps = tostring(what):find "^corps ?$" and tonumber(name) or nil,
  }
end

-- The line of the script that is being run, "Tables/Weapons:12". None if "script" has the error and does not run: it cannot be parsed.
local function runningLine(script)
  local isRunning = not script
  for level = 3, math.huge do
    local caller = debug.getinfo(level, "Sl")
    if not caller then return nil end
    isRunning = isRunning or caller.short_src == script
    if caller.what == "main" then return isRunning and caller.short_src .. ":" .. caller.currentline or nil end
  end
end

-- For xpcall: reports the error of a script, unless it may only follow from those that the script had "before".
local function listen(before)
  return function(problem)
    if #Errors > before or problem:find("previous error", 1, true) then return end
    local place, text = problem:match "^([^:\n]+:%d+): (.*)"
    local here = runningLine(place and place:match "[^:]+") or place
    report(here, "%s", (here == place and text or problem):match "[^\n]*[^:\n]")
  end
end

-- Whether a module could be run
function Load(name)
  local isGood = xpcall(load, listen(#Errors), name)
  Fault = report -- "Prelude" has one that ends everything.
  return isGood
end

-- One corps does not hide the errors of the next.
function require(name)
  if not name:find "^Tables%.Corps%." then return load(name) end
  if not Load(name) then UnreadCorps[#UnreadCorps + 1] = name end
end

-- The game gives nil for an unknown member of "Kinds", and an effect without a kind does nothing. Here it gets a number, so that no check
-- misses one.
for name, kind in pairs(Kinds) do
  local class = getmetatable(kind)
  local find = class.__index
  class.__index = function(kind, member)
    local value = find(kind, member)
    if value ~= nil then return value end
    Fault(Caller(), "there is no Kinds.%s.%s", name, member)
    return 0
  end
end
