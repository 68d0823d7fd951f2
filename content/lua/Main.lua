-- The game's scripts. The host runs this file at the start and calls the functions below by name.

require "Text"
require "Sound"
require "Server"
require "Player"
require "Pictures"
require "Screens"
require "Cover"
require "World"
require "Challenges"

function Main()
  -- Until the launch is over: what runs only once is done sooner than compiled.
  jit.off()
  Sound.Begin()
  Screens.LoadPackages()
  require("Updates").RefreshLanguage()
end

-- After the host has dropped all scripts and loaded them anew. What the old ones have opened hears nobody any more.
function restart()
  for _, view in pairs(Engine.Game.Current.Ui.Children) do view:Dispose() end
  Main()
  for step = 1, GetLaunchStepCount() do
    DoLaunchStep(step)
  end
  GlobalFunc.LoadingLoginUI()
end

-- What the launch does one by one, so that its bar can move
local launchSteps = {
  function() require "Tables.All" end,
  function() BaseWeaponDataMgr.HandInCombos() end,
  function() BaseHeroDataMgr.HandInEnergy() end,
  function() require "Battle" end,
  function() require("Battle.Fields").HandInFrames() end,
  function() require("Battle.StrengthGaps").HandIn() end,
  function() require "Campaign" end,
  jit.on,
}

function GetLaunchStepCount()
  return #launchSteps
end

function DoLaunchStep(step)
  launchSteps[step]()
end

function OnLowMemoryWarning()
  collectgarbage()
end

-- With "./play --debug" Enter runs this file again and calls these two: a place for whatever is being tried out.
function Fun_OpenToolFrame() end
function Fun_EventEnter() end

GlobalFunc = GlobalFunc or {}

-- The scene of the login stands.
function GlobalFunc.LoadingLoginUI()
  if World.IsWanted() then
    World.Fill()
  elseif Server.IsEntered then
    City.Enter()
  elseif require("Screens.Opening").IsDue() then
    require("FirstStart").Begin()
  else
    Screens.Show "Connecting"
  end
end

require "BattleScreens"
require "City"

SceneManager = SceneManager or {}

-- A scene is loaded, and its managers are done.
function SceneManager:EndLoadingHandler()
  Cover.Leave()
end
