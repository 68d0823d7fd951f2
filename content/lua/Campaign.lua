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
require "Campaign.Answers"
local Duties = require "Campaign.Duties"
local Meetings = require "Campaign.Meetings"

local FLOOR_SCENE = 2

-- Music of the floors for which the host's sombre track is too dark
local MUSIC = { [1] = "slgMapBGM" }

-- The other armies on a floor
local FEWEST_WANDERERS, MOST_WANDERERS = 3, 5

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

function Campaign.Leave(arrived)
  entry = nil
  Screens.Hide()
  City.Enter(arrived)
end

local function load(arrived)
  assert(Campaign.Floor(), "The server has sent the army to a floor that is not here.")
  local robots = GameHost.CopyRobotManager
  robots.MinRobotCount, robots.MaxRobotCount, robots.HeroIdList = FEWEST_WANDERERS, MOST_WANDERERS, BaseHeroDataMgr.Ids
  entry = "loading"
  Cover.Show()
  Runs.Ask()
  GameHost.LuaHelper.GetLevelManager():LoadLevel(FLOOR_SCENE, arrived, true, false)
end

-- Turns the next step of an entry into an answer: a refusal leads home, and so does a step that fails, or nobody could enter again.
-- Who has turned to another screen meanwhile stays there.
local function ifAgreed(step)
  local askedFrom = Screens.Shown()
  return function(ok)
    if Screens.Shown() ~= askedFrom then
      entry = nil
      return
    end
    if ok and xpcall(step, ReportFailure) then return end
    Campaign.Leave()
    Screens.Notice(Text "campaign.closed", "refuse")
  end
end

local function askForFloor(arrived, ...)
  entry = "asked"
  Server.Ask(Message.Enter, ifAgreed(function() load(arrived) end), ...)
end

-- Connects anew if that is needed, and hears how far the player has come; then go().
local function prepare(go)
  if entry and Server.IsEntered then return end
  entry = "asked"
  local askForProgress = ifAgreed(function() Server.Ask(Message.Progress, ifAgreed(go)) end)
  if Server.IsEntered then askForProgress(true) else Server.Enter(askForProgress) end
end

-- When the army stands on its floor, arrived() is called.
function Campaign.Enter(arrived)
  prepare(function() askForFloor(arrived) end)
end

-- To what is left to do: on the floors, or else in the wilds, which never run out of monsters.
function Campaign.GoOn()
  prepare(function()
    if Duties.AreLeft() then return askForFloor() end
    entry = nil
    World.Open(function()
      require("Screens.World").SeekWorthy()
      Screens.Notice(Text "campaign.over", "open")
    end)
  end)
end

function Campaign.PassThrough(gate)
  askForFloor(nil, "nodeId", gate.Id)
end

-- The host has built the floor.
function GlobalFunc:LoadingCopyUi()
  entry = nil
  Sound.ChangeMusic(MUSIC[Campaign.Floor().Number] or Sound.Track())
  Screens.Show "Floor"
  Meetings.ShowVictories()
end

Server.Listen(function(id, code, data)
  if Server.IsLost(id) and entry == "asked" and not Campaign.Map() then
    entry = nil
  elseif id == Message.Progress and code == 1 then
    GameHost.LuaHelper.GetAlarmClockManager():SetStartTime(data.now)
  elseif id == Message.Deeds then
    Campaign.Done, Campaign.IsBlessed = {}, data.isBlessed
    for _, node in ipairs(data.done) do Campaign.Done[node] = true end
  end
end)
