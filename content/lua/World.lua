-- The way to the world map and away from it. Its scene is that of the login: the map is put in only when the player comes for it.
-- "World/Map.lua" is the land and its camera, "Places.lua" what stands on it, "Army.lua" the march, and "Screens/World.lua" the screen.

World = {}

local SCENE = 3

-- Seconds for the bar, and the timeout after which the map is shown even if it is incomplete
local BAR_SECONDS, TIMEOUT = 0.6, 10

local isWanted, whenOpened = false, nil

local function levels()
  return GameHost.LuaHelper.GetLevelManager()
end

-- Shows the map as the server knows it. opened() is called before the map becomes visible, and may move the camera.
function World.Open(opened)
  isWanted, whenOpened = true, opened
  Cover.Show()
  levels():LoadLevel(SCENE, nil, true, false)
end

-- The scene is being loaded for the map, and not for the login.
function World.IsWanted()
  return isWanted
end

-- False if the server refuses to describe the map.
local function waitForMap()
  local isAccepted, deadline = nil, Engine.Time.RealNow + TIMEOUT
  xpcall(require("Screens.World").Enter, ReportFailure, whenOpened, function(ok) isAccepted = ok end)
  while isAccepted == nil and Server.IsEntered and Engine.Time.RealNow < deadline do WaitFor(Engine.Wait.NextFrame) end
  return isAccepted ~= false
end

-- Fills the scene, which the host has just placed, and ends the load when the map and the monsters in view are complete.
function World.Fill()
  isWanted = false
  levels():SetToProgress(100, BAR_SECONDS, 0)
  StartCoroutine(function()
    WaitFor(Engine.Wait.NextFrame)
    local isRefused = Server.IsEntered and not waitForMap()
    levels():UnDoLoading()
    if isRefused then
      City.Enter(function() Screens.Notice(Text "server.refused", "refuse") end)
    elseif not Server.IsEntered then
      Screens.Show "Connecting"
    end
  end)
end
