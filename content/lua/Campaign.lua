-- The campaign: the floors of "content/floors". Campaign.Enter() leads to where the army stands, Campaign.Leave() home.

Campaign = {
  -- The nodes that are beaten, taken or visited, as the server says
  Done = {},
  IsBlessed = false,

  Message = {
    Bless = 251, Progress = 300, Enter = 301, Victory = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306, Deeds = 309,
    Monsters = 310, Wish = 313, Riddle = 318, Jail = 322, Clearing = 338, Duty = 664, Duties = 665, Summon = 11348,
  },
}

local Message = Campaign.Message
local Plans = require "Campaign.Plans"
local Runs = require "Campaign.Runs"
require "Campaign.HostQueries"
local Duties = require "Campaign.Duties"
local NodeActions = require "Campaign.NodeActions"

local FLOOR_SCENE = 2

-- Music of the floors for which the host's sombre track is too dark
local MUSIC = { [1] = "slgMapBGM" }

-- The other armies on a floor
local MIN_WANDERERS, MAX_WANDERERS = 3, 5

-- An entry is under way: the server is being "asked", or the floor is "loading".
local entry

function Campaign.Data()
  return GameHost.LuaHelper.GetCopyDataManager()
end

-- The host's map of the floor, and the keeper of its nodes; nil outside the scene.
function Campaign.Map()
  return Exists(CopyMapManager.Current) and CopyMapManager.Current or nil
end

function Campaign.Nodes()
  return Campaign.Map() and Campaign.Map().Owner:Get(GameHost.CopyManager)
end

-- The plan of the floor that was entered last
function Campaign.Floor()
  return Plans.Floor(Campaign.Data():GetCurrentFloor())
end

-- Whether nobody closes the way to a node of this floor
function Campaign.CanWalkTo(node)
  return Campaign.Map():HasPath(node.At.X, node.At.Y, node.Room + 1.5)
end

function Campaign.IsEntering()
  return entry ~= nil
end

function Campaign.Leave(onArrived)
  entry = nil
  Screens.Hide()
  City.Enter(onArrived)
end

local function load(onArrived)
  assert(Campaign.Floor(), "The server has sent the army to a floor that is not here.")
  local robots = GameHost.CopyRobotManager
  robots.MinRobotCount, robots.MaxRobotCount, robots.HeroIdList = MIN_WANDERERS, MAX_WANDERERS, BaseHeroDataMgr.Ids
  entry = "loading"
  Cover.Show()
  Runs.RequestState()
  GameHost.LuaHelper.GetLevelManager():LoadLevel(FLOOR_SCENE, onArrived, true, false)
end

-- Turns the next step of an entry into an answer: a refusal leads home, and so does a step that fails, or nobody could enter again.
-- Who has turned to another screen meanwhile stays there.
local function ifAccepted(step)
  local requestScreen = Screens.Shown()
  return function(ok)
    if Screens.Shown() ~= requestScreen then
      entry = nil
      return
    end
    if ok and xpcall(step, ReportFailure) then return end
    Campaign.Leave()
    Screens.Notice(Text "campaign.closed", "refuse")
  end
end

local function requestFloor(onArrived, ...)
  entry = "asked"
  Server.Request(Message.Enter, ifAccepted(function() load(onArrived) end), ...)
end

-- Connects anew if that is needed, and hears how far the player has come; then go().
local function prepare(onReady)
  if entry and Server.IsEntered then return end
  entry = "asked"
  local requestProgress = ifAccepted(function() Server.Request(Message.Progress, ifAccepted(onReady)) end)
  if Server.IsEntered then requestProgress(true) else Server.Enter(requestProgress) end
end

-- When the army stands on its floor, arrived() is called.
function Campaign.Enter(onArrived)
  prepare(function() requestFloor(onArrived) end)
end

-- To what is left to do: on the floors, or else in the wilds, which never run out of monsters.
function Campaign.GoOn()
  prepare(function()
    if Duties.AnyLeft() then return requestFloor() end
    entry = nil
    World.Open(function()
      require("Screens.World").ShowStrongestBeatable()
      Screens.Notice(Text "campaign.over", "open")
    end)
  end)
end

function Campaign.PassThrough(gate)
  requestFloor(nil, "nodeId", gate.Id)
end

-- The host has built the floor.
function GlobalFunc:LoadingCopyUi()
  entry = nil
  Sound.ChangeMusic(MUSIC[Campaign.Floor().Number] or Sound.Track())
  Screens.Show "Floor"
  NodeActions.ShowVictories()
end

Server.AddListener(function(id, code, data)
  if Server.IsLost(id) and entry == "asked" and not Campaign.Map() then
    entry = nil
  elseif id == Message.Progress and code == 1 then
    GameHost.LuaHelper.GetAlarmClockManager():SetStartTime(data.now)
  elseif id == Message.Deeds then
    Campaign.Done, Campaign.IsBlessed = {}, data.isBlessed
    for _, node in ipairs(data.done) do Campaign.Done[node] = true end
  end
end)
