-- The city, where the player starts and returns to. City.Enter() loads it from anywhere; the screen over it is "Screens/Home.lua".

City = {}

local HostEvents = require "HostEvents"
local Buildings = require "City.Buildings"
local Townsfolk = require "City.Townsfolk"
local CityCamera = require "City.CityCamera"

local SCENE = 4

-- The building that the camera is moving to or has reached; nil if none
local visited

-- The host's BuildManager, which moves the camera to buildings
local function buildManager()
  return Engine.SceneObject.Find("Town/Buildings"):Get(Build)
end

-- Loads the city, then calls onArrived() if it is given. With "showsBar" it loads behind the loading screen with a progress bar.
function City.Enter(onArrived, showsBar)
  local function loaded()
    if not showsBar then
      GlobalFunc:LoadingMainCityUi()
    end
    return onArrived and onArrived()
  end
  GameHost.LuaHelper.GetLevelManager():LoadLevel(SCENE, loaded, showsBar == true, false)
end

-- Moves the camera to a building, then opens its screen.
function City.Visit(building)
  visited = building
  CityCamera.Stop()
  Sound.Play "open"
  buildManager():SetCurrentBuilding(building.name)
  -- Wait until this frame's touches are processed: the end of a touch stops the camera.
  StartCoroutine(function()
    WaitEndOfFrame()
    if visited then
      buildManager():zoomCamera(building.zoom)
    end
  end)
end

-- Scrolls to a building if it is outside the screen. "name" is that of its scene object.
function City.Reveal(name)
  CityCamera.Reveal(Engine.SceneObject.Find("Town/Buildings/" .. name .. "/Sign").Position)
end

-- Ends the visit without moving the camera. Call when the city's screen closes, so that a camera movement in progress opens no building.
function City.EndVisit()
  visited = nil
end

-- Ends a visit whose building has not opened yet. Called when a touch begins, as the host then stops the camera movement.
function City.CancelVisit()
  if visited then
    visited = nil
    CityCamera.Restore()
  end
end

-- Called when the camera has reached the visited building: opens its screen.
local function openVisited()
  if visited and visited.open() == false then
    City.CancelVisit()
  end
end

-- Called when the city scene is loaded.
function GlobalFunc:LoadingMainCityUi()
  buildManager().mainCamera = CityCamera.Begin()
  Townsfolk.Begin()
  HostEvents.On("ZOOM_FINISHED", openVisited)
  HostEvents.On("CLICK_MAIN_CITY", function(touched)
    if CityCamera.ConsumeTap() then
      City.Visit(Buildings[touched.id])
    end
  end)
  Screens.Show(Server.IsEntered and "Home" or "Connecting")
end
