-- Entry point of the game's scripts. The host runs this file at the start and calls the global functions below by name.

require "Text"
require "Sound"
require "Server"
require "Player"
require "Pictures"
require "Screens"
require "LoadingScreen"
require "World"
require "Challenges"

-- Called by the host when it has run this file.
function Main()
  -- Interpreting code that runs only once is faster than compiling it. The last launch step turns the compiler on.
  jit.off()
  Sound.Begin()
  Screens.LoadPackages()
  require("Updates").RefreshLanguage()
end

-- Called in place of Main after the host has reloaded all scripts. The callbacks of the old interface are dead, so it is removed.
function restart()
  for _, view in pairs(Engine.Game.Current.Ui.Children) do view:Dispose() end
  Main()
  for step = 1, GetLaunchStepCount() do
    DoLaunchStep(step)
  end
  GlobalFunc.LoadingLoginUI()
end

-- Steps of the launch. The host runs several in a frame and updates the progress bar in between.
local launchSteps = {
  function() require "Tables.All" end,
  function() BaseWeaponDataMgr.RegisterCombos() end,
  function() BaseHeroDataMgr.RegisterEnergyRules() end,
  function() require "Battle" end,
  function() require("Battle.Fields").RegisterSlots() end,
  function() require("Battle.StrengthGaps").Register() end,
  function() require "Campaign" end,
  jit.on,
}

function GetLaunchStepCount()
  return #launchSteps
end

function DoLaunchStep(step)
  launchSteps[step]()
end

-- Called when the system is short of memory.
function OnLowMemoryWarning()
  collectgarbage()
end

-- With "./play --debug" the Enter key runs this file again and calls these two functions. Put temporary test code here.
function Fun_OpenToolFrame() end
function Fun_EventEnter() end

GlobalFunc = GlobalFunc or {}

-- Called when the scene is loaded that the login and the world map share.
function GlobalFunc.LoadingLoginUI()
  if World.IsRequested() then
    World.Build()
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

-- Called when a scene is loaded and its managers are initialised.
function SceneManager:EndLoadingHandler()
  LoadingScreen.Leave()
end
