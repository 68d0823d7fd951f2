-- Prepares the environment in which the builder runs the game's scripts. Errors do not stop it but are listed below.

-- All errors. Each has a "place" and a "text", and can have the "path" and the "word" by which its line is found, and the "kind" and "id"
-- of a row that does not exist.
Errors = {}

-- The modules of corps that could not be loaded
FailedCorps = {}

-- The fields of the host's records by the record's name, for "Checks.lua"
Records = setmetatable({}, { __index = function(_, record) return HostRecords.Fields(record) end })

local load = require

-- The lines of definitions with errors. An error without a path is not reported for them again: it may only follow from the first.
local hasErrors = {}

-- Collects an error. This replaces the scripts' function "DefinitionError", which would stop them.
local function report(place, text, ...)
  local path = package.loaded.Checks and table.concat(package.loaded.Checks.Path, "\n") or ""
  if hasErrors[place] and path == "" then return end
  hasErrors[place] = true
  local kind, id = ...
  Errors[#Errors + 1] = {
    place = place, text = text:format(...), path = path, word = select("#", ...) > 0 and tostring(select(-1, ...)) or nil,
    kind = tonumber(id) and tostring(kind):match "^%a+", id = tonumber(id),
  }
end

-- Returns the current line of the running script, such as "Tables/Weapons:12", and the name of the function that it calls there. Returns
-- nil if the error is in "script" and this is not running, since it could not be parsed.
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

-- Rewrites Lua's message about an unknown name.
local function rewriteError(problem)
  return (problem:gsub("^attempt to call %a+ '(.-)' %(a nil value%)$", 'there is no function "%1"')
    :gsub("^attempt to index %a+ '(.-)' %(a nil value%)$", 'there is no "%1"'))
end

-- Rewrites Lua's message about an error in a function that a script has called with invalid arguments.
local function rewriteCallError(called, problem)
  local name, kind = problem:match "'([%w_]+)' %(an? (%a+) value%)$"
  local what = name and ('"%s" is %s'):format(name, kind == "nil" and "missing" or "a " .. kind)
    or problem:gsub("^bad argument .* %((%a+) expected, got (.*)%)$", "expected a %1, not %2")
  return ("%s got a wrong argument: %s"):format(called, what)
end

-- Whether more than DEEP functions have called each other. For the last time when they had: the line of the main code that has called the
-- first, and a line that one of them has run. An endless recursion gets that deep long before its stack overflows.
local DEEP, isDeep, deepCall, deepLine = 150, false, nil, nil

-- Returns the error handler for xpcall. It reports the error of a script, unless others were reported since the count "before", from which
-- it may only follow. It returns a deep error instead, since after a stack overflow there is no room to call anything.
local function errorHandler(before)
  return function(problem)
    if isDeep then return problem end
    problem = tostring(problem) -- Scripts can raise any value.
    -- Lua does not tell a module that requires itself from one that has failed before, whose error is in the list.
    local circular = problem:match "loop or previous error loading module '(.-)'"
    if #Errors > before or circular and #Errors > 0 then return end
    local place, text = problem:match "^([^:\n]+:%d+): (.*)"
    local here, called = runningLine(place and place:match "[^:]+")
    if circular then return report(here, '"%s" requires itself', circular) end
    local missing = problem:match "^module '(.-)' not found"
    if missing then return report(here, 'there is no file "lua/' .. missing:gsub("%.", "/") .. '.lua"%.0s', missing:match "[^.]+$") end
    local isOwn = not here or here == place or not called
    report(here or place, "%s", (isOwn and rewriteError(text or problem) or rewriteCallError(called, text or problem)):match "[^\n]*[^:\n]")
  end
end

local ENDLESS = "this code never ends; it was stopped in "

-- Compiled code would not call the hook that ends endless loops.
jit.off()

-- A module runs some 30,000 instructions, and the check of all rows 2 million.
local MAX_INSTRUCTIONS, INTERVAL = 2e7, 500

local instructions

-- Called whenever a script has run INTERVAL instructions. Stops endless loops, and notes where a deep recursion began.
local function watch()
  instructions = instructions + INTERVAL
  local current = debug.getinfo(2, "Sl")
  local place = current.short_src .. ":" .. current.currentline
  if not debug.getinfo(DEEP, "l") then
    isDeep = false
  elseif not isDeep then
    isDeep, deepCall, deepLine = true, runningLine() or place, place
  end
  if instructions < MAX_INSTRUCTIONS then return end
  report(isDeep and deepCall or runningLine() or place, ENDLESS .. place)
  -- If the loop calls "pcall", that may catch the error. So the next one follows soon, at another instruction.
  debug.sethook(watch, "", math.random(1000, 2000))
  error "endless loop"
end

local function startWatch()
  instructions, isDeep, deepCall = 0, false, nil
  debug.sethook(watch, "", INTERVAL)
end

-- Reports an error that the handler has returned.
local function reportDeepError(problem)
  local place, text = problem:match "^([^:\n]+:%d+): (.*)"
  place = place or deepLine or "?"
  if problem:find "stack overflow$" then return report(deepCall or place, ENDLESS .. place) end
  report(place, "%s", text or problem)
end

local function run(body, ...)
  startWatch()
  local before = #Errors
  local succeeded, deepError = xpcall(body, errorHandler(before), ...)
  if deepError and not succeeded and #Errors == before then reportDeepError(tostring(deepError)) end
  startWatch() -- for the module that has loaded this one
  return succeeded
end

-- Runs one of the functions by which the scripts check their tables, if they have it.
function RunCheck(name)
  local check = rawget(_G, name)
  if check then run(check) end
end

-- Runs a module, and returns whether that succeeded.
function Load(name)
  local succeeded = run(load, name)
  DefinitionError = report -- "Prelude" defines one that stops the script.
  return succeeded
end

-- Continues after a corps with errors, so that those of the others are reported too.
function require(name)
  if not name:find "^Tables%.Corps%." then return load(name) end
  if package.loaded[name] then return end
  local soldiers = #SoldierRows
  local succeeded = Load(name)
  if succeeded and #SoldierRows > soldiers then return end
  FailedCorps[#FailedCorps + 1] = name
  if succeeded then report(name:gsub("%.", "/") .. ":1", "this file defines no corps") end
end

-- In the game an unknown member of "Kinds" is nil, and an effect without a kind has no result. Here it is reported and returns 1, a value
-- that most kinds have, so that the remaining checks still run.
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

-- In the game an unknown global is nil, so a field of a definition that gets its value from one silently keeps its default. Functions may
-- test whether a global exists, so only the main code of scripts is checked.
setmetatable(_G, { __index = function(_, name)
  if debug.getinfo(2, "S").what == "main" then error(('there is no "%s"'):format(name), 2) end
end })
