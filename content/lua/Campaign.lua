-- The campaign through the floors of "content/floors". Campaign.Enter() loads the floor on which the army stands, Campaign.Leave() returns
-- to the city.

Campaign = {
  -- Set of the ids of all nodes that the player has beaten, taken or visited, as reported by the server
  Done = {},
  -- Set of the ids of the monsters among them that pay again without a fight
  Sweepable = {},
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

-- By floor number: the track that replaces the host's, which is too gloomy there
local MUSIC = { [1] = "slgMapBGM" }

-- Number of other armies that wander about on a floor
local MIN_WANDERERS, MAX_WANDERERS = 3, 5

-- State of an entry in progress: "requesting" while waiting for the server, then "loading"; nil if there is none.
local entryState

-- The host's CopyDataManager: the floor's state and the player's progress
function Campaign.Data()
  return GameHost.LuaHelper.GetCopyDataManager()
end

-- The host's CopyMapManager; nil outside the floor scene.
function Campaign.Map()
  return Exists(CopyMapManager.Current) and CopyMapManager.Current or nil
end

-- The host's CopyManager, which keeps the nodes of the floor; nil outside the floor scene.
function Campaign.Nodes()
  return Campaign.Map() and Campaign.Map().Owner:Get(GameHost.CopyManager)
end

-- The definition of the floor on which the army stands, also while the player is in the city; see "Campaign/Plans.lua".
function Campaign.Floor()
  local entered = Campaign.Data():GetCurrentFloor() -- 0 until the player enters a floor
  return Plans.Floor(entered > 0 and entered or Campaign.Data():getCopyData().m_nNormCurrFloor)
end

-- Returns whether the army can walk to a node of this floor without being blocked by a monster.
function Campaign.CanWalkTo(node)
  return Campaign.Map():HasPath(node.At.X, node.At.Y, node.Radius + 1.5)
end

-- Returns whether a floor is being entered.
function Campaign.IsEntering()
  return entryState ~= nil
end

-- Returns to the city, then calls onArrived() if it is given. Also cancels an entry in progress.
function Campaign.Leave(onArrived)
  entryState = nil
  Screens.Hide()
  City.Enter(onArrived)
end

local function load(onArrived)
  assert(Campaign.Floor(), "The server has sent the army to a floor that this version of the game does not have.")
  local robots = GameHost.CopyRobotManager
  robots.MinRobotCount, robots.MaxRobotCount, robots.HeroIdList = MIN_WANDERERS, MAX_WANDERERS, BaseHeroDataMgr.Ids
  entryState = "loading"
  LoadingScreen.Show()
  Runs.RequestState()
  GameHost.LuaHelper.GetLevelManager():LoadLevel(FLOOR_SCENE, onArrived, true, false)
end

-- Returns a callback for a server response that continues the entry with step(). If the server has rejected the request, or the step raises
-- an error, the entry ends and the player returns to the city. If the player has opened another screen meanwhile, the entry ends there.
local function ifAccepted(step)
  local requestScreen = Screens.CurrentView()
  return function(ok)
    if Screens.CurrentView() ~= requestScreen then
      entryState = nil
      return
    end
    if ok and xpcall(step, ReportFailure) then return end
    Campaign.Leave()
    Screens.Notice(Text "campaign.closed", "refuse")
  end
end

local function requestFloor(onArrived, ...)
  entryState = "requesting"
  Server.Request(Message.Enter, ifAccepted(function() load(onArrived) end), ...)
end

-- Reconnects to the server if necessary and requests the player's progress, then calls onReady().
-- Does nothing while another entry is in progress.
local function prepare(onReady)
  if entryState and Server.IsEntered then return end
  entryState = "requesting"
  local requestProgress = ifAccepted(function() Server.Request(Message.Progress, ifAccepted(onReady)) end)
  if Server.IsEntered then requestProgress(true) else Server.Enter(requestProgress) end
end

-- Loads the floor on which the army stands, then calls onArrived().
function Campaign.Enter(onArrived)
  prepare(function() requestFloor(onArrived) end)
end

-- Continues the story: enters the campaign if duties are left there or the advice leads there, and otherwise the world map, which always
-- has monsters.
function Campaign.ContinueStory()
  prepare(function()
    local _, advised = require("Advice").Next()
    if advised or Duties.AnyLeft() then return requestFloor() end
    entryState = nil
    World.Open(function()
      require("Screens.World").ShowStrongestBeatable()
      Screens.Notice(Text "campaign.over", "open")
    end)
  end)
end

-- Enters the floor behind a gate.
function Campaign.PassThrough(gate)
  requestFloor(nil, "nodeId", gate.Id)
end

-- Called when the host has built the floor.
function GlobalFunc:LoadingCopyUi()
  entryState = nil
  Sound.ChangeMusic(MUSIC[Campaign.Floor().Number] or Sound.Track())
  Screens.Show "Floor"
  NodeActions.ShowVictories()
end

Server.AddListener(function(id, code, data)
  if Server.IsLost(id) and entryState == "requesting" and not Campaign.Map() then
    entryState = nil
  elseif id == Message.Progress and code == 1 then
    GameHost.LuaHelper.GetAlarmClockManager():SetStartTime(data.now)
  elseif id == Message.Deeds then
    Campaign.Done, Campaign.Sweepable, Campaign.IsBlessed = {}, {}, data.isBlessed
    for _, node in ipairs(data.done) do Campaign.Done[node] = true end
    for _, node in ipairs(data.sweepable or {}) do Campaign.Sweepable[node] = true end
  end
end)
