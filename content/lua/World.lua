-- The way to the world map and away from it. Its scene is that of the login: the map is put in only when the player comes for it.
-- "World/Map.lua" is the land and its camera, "Places.lua" what stands on it, "Army.lua" the march, and "Screens/World.lua" the screen.

World = {}

local SCENE = 3

local isWanted = false

-- Shows the map as the server knows it; then opened().
function World.Open(opened)
  local levels = GameHost.LuaHelper.GetLevelManager()
  isWanted = true
  Screens.Hide()
  levels:preLoadLoadingUiObj()
  levels:LoadLevel(SCENE, function()
    isWanted = false
    if Server.IsEntered then require("Screens.World").Enter(opened) else Screens.Show "Connecting" end
  end, false, false)
end

-- The scene is being loaded for the map, and not for the login.
function World.IsWanted()
  return isWanted
end
