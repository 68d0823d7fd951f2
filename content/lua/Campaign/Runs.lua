-- The runs against time, of a jail and of an airship.

local Runs = {}

local Plans = require "Campaign.Plans"

local KINDS = { Jail = { message = "Jail", info = "jailInfo" }, Airship = { message = "Clearing", info = "clearInfo" } }

-- The starters whose runs were last seen under way
local tracked = {}

function Runs.MessageOf(starter)
  return Campaign.Message[KINDS[starter.Kind].message]
end

-- Asks the server how the runs of the entered floor stand.
function Runs.RequestState()
  tracked = {}
  for kind in pairs(KINDS) do
    local starter = Plans.Find(Campaign.Floor(), kind)
    if starter then Server.Request(Runs.MessageOf(starter)) end
  end
end

-- nil unless the run is under way
function Runs.SecondsLeft(starter)
  local info = Campaign.Data()[KINDS[starter.Kind].info]
  local left = info.startedTime + starter.Seconds - GameHost.LuaHelper.GetAlarmClockManager():GetAccurateTime()
  return info.isFinished ~= 1 and left >= 0 and left or nil
end

-- The host does not notice by itself that the time is up.
local function cancel(starter)
  for _, monster in ipairs(starter.Monsters) do Campaign.Nodes():UpdateCopyItem(monster, false) end
  Screens.Notice(Text "run.over", "refuse")
end

-- In every frame on a floor. Gives the seconds of the run that ends first, or nil.
function Runs.UpdateTimer()
  local shortest
  for kind in pairs(KINDS) do
    local starter = Plans.Find(Campaign.Floor(), kind)
    local left = starter and Runs.SecondsLeft(starter)
    if tracked[kind] and not left and not Campaign.Done[starter.Id] then cancel(starter) end
    tracked[kind], shortest = left, left and math.min(left, shortest or left) or shortest
  end
  return shortest
end

return Runs
