-- Defines battles, starts them and returns from them:
--
--   local BATTLE = Battle { field = "meadow", enemy = { [2] = 101, [3] = 401 } }
--   Battle.Start(BATTLE, function(result) ... end)
--
-- "Battle/Validation.lua" lists all fields of a battle. An invalid definition stops the build, or raises an error if it is created at run
-- time. A function that creates a battle should assign it to a local before returning it: after a tail call Lua no longer knows the line
-- for the error message. Each battle table is registered with the host once, at its first start, so reuse the same table for a battle that
-- can be repeated.

Battle = {
  -- The battle in progress, or nil
  Current = nil,
  -- Its result { won, seconds }, or nil as long as it is not decided; see "BattleScreens.lua" for the other fields
  Result = nil,

  -- The host's BattleTypeIds; their comments there say how the rules of each differ.
  Kind = Strict("Battle.Kind.", { Field = 1, Arena = 2, Tower = 4, Boss = 8, Defence = 9, Given = 11, Rivals = 14 }),
  Camp = Strict("Battle.Camp.", { Own = 1, Enemy = 2 }),
  -- Objectives of a side, for the field "victory"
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

local function levelManager()
  return GameHost.LuaHelper.GetLevelManager()
end

local function showFailure()
  Screens.Notice(Text "battle.failed", "refuse")
end

setmetatable(Battle, { __call = function(_, battle) return check(battle, Caller()) end })

-- Loads a battle. After it has ended and the player is back where it was started, calls finished(Battle.Result), which is nil if the battle
-- was not fought to its end. Asserts that no other battle is in progress.
function Battle.Start(battle, finished)
  assert(not Battle.Current, "a battle is already in progress")
  local from = Caller()
  local function prepare()
    define(check(battle, from))
    Preloads.RegisterAll()
  end
  if not xpcall(prepare, ReportFailure) then
    showFailure()
    return finished and finished(nil)
  end
  Battle.Current, Battle.Result = battle, nil
  onFinished = finished
  Music.RememberTrack()
  LoadingScreen.Show()
  levelManager():LoadLevel(BATTLE_SCENE, nil, true, false)
end

-- Returns the host's BattleManager; nil outside the battle scene.
function Battle.Director()
  local root = Engine.SceneObject.Find "EnvironmentRoot/BattleRoot"
  return root and root:Get(GameHost.BattleManager)
end

-- Restarts the current battle at the deployment before the first wave.
function Battle.Restart()
  Battle.Result = nil
  Music.Restart()
  Sound.PauseMusic(false)
  CutScene.Stop()
  Screens.Show "Regrouping"
  Battle.Director():onSceneReLoading(BATTLE_SCENE)
end

-- Called by the host during a restart. Returns the camp whose troops change, so that its pooled objects are discarded; the armies stay the
-- same here.
function GlobalFunc.GetReLoadChangeCamp()
  return NO_SIDE_CHANGES
end

-- Ends the battle and returns to the place from which it was started: the city, unless the battle has a function back(onArrived). Does
-- nothing if no battle is in progress.
function Battle.Leave()
  local battle, finished = Battle.Current, onFinished
  if not battle then
    return
  end
  Battle.Current, onFinished = nil, nil
  CutScene.Stop()
  -- From the next start of the game, the host preloads the resources listed in "resources/config/ResPath.json".
  Engine.Preferences.Set("specialBattleIsOver", HAS_FOUGHT)
  -- The battlefield stays visible until the loading screen covers it, but its fight and any loading in progress must stop now.
  local director = Battle.Director()
  director:SetPause(true)
  director:StopAllRoutines()
  LoadingScreen.Show(function() return Exists(director) and director:ShutOut() end)
  local result = Battle.Result
  local function onArrived()
    return finished and finished(result)
  end
  local back = battle.back or City.Enter
  back(onArrived)
end

-- Called by the host when it has aborted the battle because of an error, which it has logged.
function GlobalFunc.BattleFailed()
  Battle.Leave()
  showFailure()
end

-- Runs a function without which the battle cannot continue. If it raises an error, the battle ends with a notice for the player.
function Battle.TryOrLeave(step)
  if not xpcall(step, ReportFailure) then
    GlobalFunc.BattleFailed()
  end
end
