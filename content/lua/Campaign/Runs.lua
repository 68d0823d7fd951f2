-- Timed runs: a jail or an airship starts one, in which the player must defeat its monsters within a time limit. "starter" is that node.

local Runs = {}

local Plans = require "Campaign.Plans"

local KINDS = { Jail = { message = "Jail", info = "jailInfo" }, Airship = { message = "Clearing", info = "clearInfo" } }

-- The runs in progress at the last update: seconds left, by the kind of their starter
local tracked = {}

-- The id of the request that starts a run or returns its state
function Runs.MessageOf(starter)
  return Campaign.Message[KINDS[starter.Kind].message]
end

-- Requests the state of the runs on the current floor.
function Runs.RequestState()
  tracked = {}
  for kind in pairs(KINDS) do
    local starter = Plans.Find(Campaign.Floor(), kind)
    if starter then Server.Request(Runs.MessageOf(starter)) end
  end
end

-- Returns the seconds left in a run; nil if it is not in progress.
function Runs.SecondsLeft(starter)
  local info = Campaign.Data()[KINDS[starter.Kind].info]
  local left = info.startedTime + starter.TimeLimit - GameHost.LuaHelper.GetAlarmClockManager():GetAccurateTime()
  return info.isFinished ~= 1 and left >= 0 and left or nil
end

-- Ends a run whose time is up, which the host does not do itself.
local function endExpiredRun(starter)
  for _, monster in ipairs(starter.Monsters) do Campaign.Nodes():UpdateCopyItem(monster, false) end
  Screens.Notice(Text "run.over", "refuse")
end

-- Call in every frame on a floor. Returns the seconds left in the run that ends first, or nil.
function Runs.UpdateTimer()
  local shortest
  for kind in pairs(KINDS) do
    local starter = Plans.Find(Campaign.Floor(), kind)
    local left = starter and Runs.SecondsLeft(starter)
    if tracked[kind] and not left and not Campaign.Done[starter.Id] then endExpiredRun(starter) end
    tracked[kind], shortest = left, left and math.min(left, shortest or left) or shortest
  end
  return shortest
end

return Runs
