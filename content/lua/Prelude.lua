-- What every script may use. The host runs this file first, before Main.lua.

-- What scripts print goes into the game's log.
function print(...)
  local texts = { ... }
  for i = 1, select("#", ...) do
    texts[i] = tostring(texts[i])
  end
  Engine.Log.Info(table.concat(texts, "\t"))
end

-- Whether a scene object, a component or a part of the interface is there and was not destroyed.
function Exists(object)
  return object ~= nil and not object.IsDestroyed
end

-- For xpcall: a failure that the game outlives becomes a crash report.
function ReportFailure(problem)
  Engine.Log.Failure("script: " .. tostring(problem), debug.traceback("", 2))
end

-- Writing down corps, battles and whatever else has words of its own

-- The script and line, "Campaign/Encounters:12", that called the function which asks; with 2 the one that called its caller.
function Caller(level)
  local caller = debug.getinfo(2 + (level or 1), "Sl")
  return caller and caller.short_src .. ":" .. caller.currentline or "?"
end

-- Refuses what is written there; the last value is the word itself. The builder goes on, to tell all faults at once, each with its line.
function Fault(place, text, ...)
  error(place .. ": " .. text:format(...), 0)
end

-- A table that may be asked only for what it has.
function Strict(name, rows)
  return setmetatable(rows, { __index = function(_, key) Fault(Caller(), "there is no %s%s", name, key) end })
end

-- A table like another one but for some values.
function Like(original, changes)
  local copy = {}
  for key, value in pairs(original) do copy[key] = value end
  for key, value in pairs(changes) do copy[key] = value end
  return copy
end

-- Beats call what scripts have put on them, in the order in which it was added:
--   UpdateBeat:Add(self.OnUpdate, self)
-- A function that fails is logged and does not stop the others.

local function newBeat()
  local beat, listeners = {}, {}

  local function copyWithout(method, object)
    local rest = {}
    for _, listener in ipairs(listeners) do
      if listener.method ~= method or listener.object ~= object then
        rest[#rest + 1] = listener
      end
    end
    return rest
  end

  -- A new list each time: a listener may add and remove others while the beat runs.
  function beat:Add(method, object)
    listeners = copyWithout(method, object)
    listeners[#listeners + 1] = { method = method, object = object }
  end

  function beat:Remove(method, object)
    listeners = copyWithout(method, object)
  end

  function beat.Run(...)
    for _, listener in ipairs(listeners) do
      if listener.object == nil then
        xpcall(listener.method, ReportFailure, ...)
      else
        xpcall(listener.method, ReportFailure, listener.object, ...)
      end
    end
  end

  return beat
end

-- Each frame, with the frame's time in the game and in the player's world
UpdateBeat = newBeat()
-- Each frame, after everything has moved
LateUpdateBeat = newBeat()
-- Each fixed step
FixedUpdateBeat = newBeat()

-- Coroutines that wait

local waits = setmetatable({}, { __mode = "k" })

local function resume(thread, ...)
  local ok, problem = coroutine.resume(thread, ...)
  if not ok then
    error(debug.traceback(thread, problem), 0)
  end
end

-- Runs a function that may wait, up to its first wait, and returns its coroutine.
function StartCoroutine(body, ...)
  local thread = coroutine.create(body)
  resume(thread, ...)
  return thread
end

-- Suspends the running coroutine until a wait of the host or an operation, such as a load, is over.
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

-- Ends the wait of a coroutine, which then never goes on.
function StopWaiting(thread)
  if waits[thread] then
    ScriptWaits:Stop(waits[thread])
    waits[thread] = nil
  end
end
