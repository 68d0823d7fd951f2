-- The game's scripts. The host runs this file at the start and calls the functions below by name.

require "Text"
require "Server"
require "Player"
require "Screens"
local configuration = require "Configuration"

function Main()
  Screens.LoadPackages()
end

-- After the host has dropped all scripts and loaded them anew
function restart()
  Main()
  GlobalFunc.LoadingLoginUI()
end

-- The launch loads the tables one by one, so that the loading bar can move.
function GetLaunchStepCount()
  return #configuration
end

function DoLaunchStep(step)
  require(configuration[step])
end

function OnApplicationPause(paused)
end

function OnLowMemoryWarning()
  collectgarbage()
end

GlobalFunc = GlobalFunc or {}

-- The game's first scene stands.
function GlobalFunc.LoadingLoginUI()
  Screens.Show "Connecting"
end
