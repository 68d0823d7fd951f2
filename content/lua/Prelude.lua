-- Functions for all scripts. The host runs this file first, before Main.lua.

-- Writes to the game's log.
function print(...)
  local texts = { ... }
  for i = 1, select("#", ...) do
    texts[i] = tostring(texts[i])
  end
  Engine.Log.Info(table.concat(texts, "\t"))
end

-- Returns whether a scene object, component or interface element is not nil and was not destroyed.
function Exists(object)
  return object ~= nil and not object.IsDestroyed
end

-- Error handler for xpcall: writes a crash report with the traceback. The game continues.
function ReportFailure(problem)
  Engine.Log.Failure("script: " .. tostring(problem), debug.traceback("", 2))
end

-- Functions for definitions of corps, battles and other content

-- Returns the script and line, such as "Campaign/Encounters:12", from which the function that uses this was called. With level 2, from
-- which the caller of that function was called.
function Caller(level)
  local caller = debug.getinfo(2 + (level or 1), "Sl")
  return caller and caller.short_src .. ":" .. caller.currentline or "?"
end

-- Raises an error about a definition at "place", a script and line. If there are format arguments, the last must be the invalid word as it
-- is written there. The builder replaces this function: it collects all errors, and finds their lines by that word.
function DefinitionError(place, text, ...)
  error(place .. ": " .. text:format(...), 0)
end

-- Makes reading an unknown key of a table an error. "prefix" stands before the key in the message.
function Strict(prefix, rows)
  return setmetatable(rows, { __index = function(_, key) DefinitionError(Caller(), "there is no %s%s", prefix, key) end })
end

-- Returns a copy of a table with some values changed.
function CopyWith(original, changes)
  local copy = {}
  for key, value in pairs(original) do copy[key] = value end
  for key, value in pairs(changes) do copy[key] = value end
  return copy
end

-- Update events. They call the functions that scripts have added, in that order:
--   UpdateBeat:Add(self.OnUpdate, self)
-- An error in a function is logged and does not stop the others.

local function newUpdateEvent()
  local event, listeners = {}, {}

  local function copyWithout(method, object)
    local rest = {}
    for _, listener in ipairs(listeners) do
      if listener.method ~= method or listener.object ~= object then
        rest[#rest + 1] = listener
      end
    end
    return rest
  end

  -- Calls the function from now on, with the object as its first argument if it is given.
  function event:Add(method, object)
    -- Replaces the list, because a listener may add or remove others while the old list is being iterated.
    listeners = copyWithout(method, object)
    listeners[#listeners + 1] = { method = method, object = object }
  end

  function event:Remove(method, object)
    listeners = copyWithout(method, object)
  end

  function event.Run(...)
    for _, listener in ipairs(listeners) do
      if listener.object == nil then
        xpcall(listener.method, ReportFailure, ...)
      else
        xpcall(listener.method, ReportFailure, listener.object, ...)
      end
    end
  end

  return event
end

-- Every frame. Functions get the seconds since the last one, in game time and in real time.
UpdateBeat = newUpdateEvent()
-- Every frame, after all objects have moved
LateUpdateBeat = newUpdateEvent()
-- Every fixed step
FixedUpdateBeat = newUpdateEvent()

-- Coroutines

-- The wait in progress of each suspended coroutine
local waits = setmetatable({}, { __mode = "k" })

local function resume(thread, ...)
  local ok, problem = coroutine.resume(thread, ...)
  if not ok then
    error(debug.traceback(thread, problem), 0)
  end
end

-- Runs a function as a coroutine up to its first wait, and returns the coroutine.
function StartCoroutine(body, ...)
  local thread = coroutine.create(body)
  resume(thread, ...)
  return thread
end

-- Suspends the running coroutine until an Engine.Wait or an operation, such as a load, is over.
function WaitFor(wait)
  local thread = coroutine.running()
  waits[thread] = ScriptWaits:Start(wait, function()
    waits[thread] = nil
    resume(thread)
  end)
  coroutine.yield()
end

function WaitSeconds(seconds)
  WaitFor(Engine.Wait.Seconds(seconds))
end

function WaitFixedStep()
  WaitFor(Engine.Wait.NextStep)
end

function WaitEndOfFrame()
  WaitFor(Engine.Wait.EndOfFrame)
end

-- Cancels the wait of a coroutine, which then never continues.
function StopWaiting(thread)
  if waits[thread] then
    ScriptWaits:Stop(waits[thread])
    waits[thread] = nil
  end
end
