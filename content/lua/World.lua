-- Opens the world map. Its scene is also used for the login, so the map is only built when World.Open has requested it. "World/Map.lua" is
-- the terrain and the camera, "Places.lua" the towns and monsters, "Army.lua" the player's army, and "Screens/World.lua" the screen.

World = {}

local SCENE = 3

-- Duration of the progress bar, and the timeout after which the map is shown even if it is incomplete, in seconds
local BAR_SECONDS, TIMEOUT = 0.6, 10

local isRequested, whenOpened = false, nil

local function levelManager()
  return GameHost.LuaHelper.GetLevelManager()
end

-- Loads the world map. Calls opened() before the map becomes visible; it may move the camera.
function World.Open(opened)
  isRequested, whenOpened = true, opened
  LoadingScreen.Show()
  levelManager():LoadLevel(SCENE, nil, true, false)
end

-- Returns whether the scene is being loaded for the world map, not for the login.
function World.IsRequested()
  return isRequested
end

-- Builds the map and waits until it is complete. Returns false if its script fails or the server rejects the request for it.
local function waitForMap()
  local isAccepted, deadline = nil, Engine.Time.RealNow + TIMEOUT
  local function enter()
    require("Screens.World").Enter(whenOpened, function(ok) isAccepted = ok end)
  end
  if not xpcall(enter, ReportFailure) then return false end
  while isAccepted == nil and Server.IsEntered and Engine.Time.RealNow < deadline do WaitFor(Engine.Wait.NextFrame) end
  return isAccepted ~= false
end

-- Called when the scene is loaded: builds the map, and ends the loading screen when the map and the monsters in view are complete.
function World.Build()
  isRequested = false
  levelManager():SetToProgress(100, BAR_SECONDS, 0)
  StartCoroutine(function()
    WaitFor(Engine.Wait.NextFrame)
    local isRefused = Server.IsEntered and not waitForMap()
    levelManager():UnDoLoading()
    if isRefused then
      City.Enter(function() Screens.Notice(Text "server.refused", "refuse") end)
    elseif not Server.IsEntered then
      Screens.Show "Connecting"
    end
  end)
end
