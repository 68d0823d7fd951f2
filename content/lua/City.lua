-- The city, which is home. City.Enter() leads there from anywhere; "Screens/Home.lua" is what lies over it.

City = {}

local HostEvents = require "HostEvents"
local Buildings = require "City.Buildings"
local Townsfolk = require "City.Townsfolk"
local CityCamera = require "City.CityCamera"

local SCENE = 4

-- The building that the camera is gliding to, or stands before
local visited

local function build()
  return Engine.SceneObject.Find("Town/Buildings"):Get(Build)
end

-- Shows the city, and then calls arrived(). With "showsBar" it is loaded behind the loading screen.
function City.Enter(onArrived, showsBar)
  local function loaded()
    if not showsBar then
      GlobalFunc:LoadingMainCityUi()
    end
    return onArrived and onArrived()
  end
  GameHost.LuaHelper.GetLevelManager():LoadLevel(SCENE, loaded, showsBar == true, false)
end

-- Lets the camera glide to a building, and opens it there.
function City.Visit(building)
  visited = building
  CityCamera.Stop()
  Sound.Play "open"
  build():SetCurrentBuilding(building.name)
  -- The finger that lifts in this frame would end the glide.
  StartCoroutine(function()
    WaitEndOfFrame()
    if visited then
      build():zoomCamera(building.zoom)
    end
  end)
end

-- Moves the camera to a building that is outside the screen.
function City.Reveal(name)
  CityCamera.Reveal(Engine.SceneObject.Find("Town/Buildings/" .. name .. "/Sign").Position)
end

local function arrive()
  if visited then
    visited.open()
  end
end

-- Another screen has opened.
function City.EndVisit()
  visited = nil
end

-- A finger has landed, which ends a glide in the host; so does the stay before a building that has not opened.
function City.Interrupt()
  if visited then
    visited = nil
    CityCamera.Restore()
  end
end

-- The scene stands.
function GlobalFunc:LoadingMainCityUi()
  build().mainCamera = CityCamera.Begin()
  Townsfolk.Begin()
  HostEvents.On("ZOOM_FINISHED", arrive)
  HostEvents.On("CLICK_MAIN_CITY", function(touched)
    if CityCamera.ConsumeTap() then
      City.Visit(Buildings[touched.id])
    end
  end)
  Screens.Show(Server.IsEntered and "Home" or "Connecting")
end
