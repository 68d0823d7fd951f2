-- Writing down a battle, starting it, and coming back from it:
--
--   local BATTLE = Battle { field = "meadow", enemy = { [2] = 101, [3] = 401 } }
--   Battle.Start(BATTLE, function(result) ... end)
--
-- "Battle/Validation.lua" says what else a battle may have. One that is written wrongly stops the build, or fails when a function writes
-- it. (It should not return it at once: Lua forgets the line then.) The host is told of a battle once, so one that is fought again and
-- again should be the same table each time.

Battle = {
  -- The one that is being fought, or nil
  Current = nil,

  -- What the host does differently is told at its BattleTypes.
  Kind = Strict("Battle.Kind.", { Field = 1, Arena = 2, Tower = 4, Boss = 8, Defence = 9, Given = 11, Rivals = 14 }),
  Camp = Strict("Battle.Camp.", { Own = 1, Enemy = 2 }),
  -- What a side may have to achieve
  Goal = Strict("Battle.Goal.", {
    BeatAll = 1, HoldOut = 2, FellTarget = 3, RazeBuildings = 4, LoseBuildings = 5, LoseAll = 6, BeatTroops = 7, BeatRelief = 8,
  }),
}

local check = require "Battle.Validation"
local define = require "Battle.Define"
local Music = require "Battle.Music"
local Preloads = require "Battle.Preloads"
require "Battle.HostQueries"

local BATTLE_SCENE = 1
local NO_SIDE_CHANGES = 0
local HAS_FOUGHT = 2

local onFinished

local function levels()
  return GameHost.LuaHelper.GetLevelManager()
end

local function showFailure()
  Screens.Notice(Text "battle.failed", "refuse")
end

setmetatable(Battle, { __call = function(_, battle) return check(battle, Caller()) end })

-- Loads the battle. When the player is back from it, finished(result) is called: the result is nil if it was not fought to its end.
function Battle.Start(battle, finished)
  assert(not Battle.Current, "another battle is being fought")
  local from = Caller()
  if not xpcall(function() define(check(battle, from)) end, ReportFailure) then
    showFailure()
    return finished and finished(nil)
  end
  Battle.Current, onFinished = battle, finished
  Music.LeavePlace()
  Cover.Show()
  Preloads.HandIn()
  levels():LoadLevel(BATTLE_SCENE, nil, true, false)
end

-- The host's director of the battle; nil outside its scene.
function Battle.Director()
  local root = Engine.SceneObject.Find "EnvironmentRoot/BattleRoot"
  return root and root:Get(GameHost.BattleManager)
end

-- Back to the deployment of the first wave.
function Battle.Restart()
  Music.Restart()
  Sound.PauseMusic(false)
  CutScene.Leave()
  Screens.Show "Regrouping"
  Battle.Director():onSceneReLoading(BATTLE_SCENE)
end

-- The same armies meet again, so the host may keep what it has made for them.
function GlobalFunc.GetReLoadChangeCamp()
  return NO_SIDE_CHANGES
end

-- Leads back to where the battle was started from: home, unless it has a function back(arrived) of its own.
function Battle.Leave(result)
  local battle, finished = Battle.Current, onFinished
  if not battle then
    return
  end
  Battle.Current, onFinished = nil, nil
  CutScene.Leave()
  -- From the next start on the host loads ahead what "resources/config/ResPath.json" lists.
  Engine.Preferences.Set("specialBattleIsOver", HAS_FOUGHT)
  -- The field stays visible until it is covered, but neither a fight nor a load may continue on it.
  local director = Battle.Director()
  director:SetPause(true)
  director:StopAllRoutines()
  Cover.Show(function() return Exists(director) and director:ShutOut() end)
  local function onArrived()
    return finished and finished(result)
  end
  local back = battle.back or City.Enter
  back(onArrived)
end

-- The host has given the battle up, and has logged why.
function GlobalFunc.BattleFailed()
  Battle.Leave(nil)
  showFailure()
end

-- Does something that the battle cannot go on without. If it fails, the player is led back.
function Battle.Try(step)
  if not xpcall(step, ReportFailure) then
    GlobalFunc.BattleFailed()
  end
end
