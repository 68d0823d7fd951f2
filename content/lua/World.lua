-- The way to the world map and away from it. Its scene is that of the login: the map is put in only when the player comes for it.
-- "World/Map.lua" is the land and its camera, "Places.lua" what stands on it, "Army.lua" the march, and "Screens/World.lua" the screen.

World = {}

local SCENE = 3

-- Seconds that the bar takes, and after which the map is shown even if something is missing on it
local USUAL_SECONDS, MOST_SECONDS = 0.6, 10

local isWanted, whenOpened = false, nil

local function levels()
  return GameHost.LuaHelper.GetLevelManager()
end

-- Shows the map as the server knows it. Before that, opened() may still turn it elsewhere.
function World.Open(opened)
  isWanted, whenOpened = true, opened
  Cover.Show()
  levels():LoadLevel(SCENE, nil, true, false)
end

-- The scene is being loaded for the map, and not for the login.
function World.IsWanted()
  return isWanted
end

local function waitForMap()
  local isLaid, latest = nil, Engine.Time.RealNow + MOST_SECONDS
  require("Screens.World").Enter(whenOpened, function(ok) isLaid = ok end)
  while isLaid == nil and Server.IsEntered and Engine.Time.RealNow < latest do WaitFor(Engine.Wait.NextFrame) end
  return isLaid ~= false
end

-- The scene stands, but it is empty. The loading screen stays until the map is laid and the monsters near the army stand on it.
function World.Lay()
  isWanted = false
  levels():SetToProgress(100, USUAL_SECONDS, 0)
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
