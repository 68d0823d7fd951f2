-- Creates the places on the world map that the server reports: the player's city, the towns and the monsters' lairs

local Places = {}

local Map = require "World.Map"
local Monsters = require "World.Monsters"

-- Positions and sizes of the soldiers that walk about in a lair, one for each of the first three corps. Each wanders up to half a square
-- from there in both directions, so their areas lie a figure's width apart.
local STROLLERS = { { x = 0, z = 0.95, size = 0.5 }, { x = -1, z = -0.8, size = 0.34 }, { x = 1, z = -0.8, size = 0.34 } }
local STROLLING_PACE = 0.45

-- Sets the text and style of a place's sign, and returns the sign.
local function showSign(place, kind, text)
  local sign = place:Child("Sign"):Get(Engine.WorldUiPanel).Content
  sign:Controller("kind").SelectedPage = kind
  sign.Text = text
  return sign
end

-- Makes a place react to touches. The touch area includes the sign in front of it.
local function addTouchArea(place, width, height, touched)
  Map.Objects():BindCollision2GO(place, { x = width, y = height, z = width + 0.8 }, { x = 0, y = height / 2, z = -0.4 }, touched)
end

local function addStrollers(lair, band)
  for i, position in ipairs(STROLLERS) do
    local figure = Map.AddSoldier(lair, band[i] or band[#band], position)
    figure.LocalEulerAngles = { x = 0, y = 120 + 30 * i, z = 0 }
    figure:Get(Engine.Animator).Speed = STROLLING_PACE
    figure:Add(SlgMonsterMove)
  end
end

-- The name of a lair's scene object
local function keyOf(monster)
  return "monster " .. monster.id
end

-- Returns the kinds of corps whose soldiers walk about in the lair.
local function strollersOf(monster)
  local band = Monsters.Band(monster)
  return { unpack(band, 1, math.min(#band, #STROLLERS)) }
end

local function showLair(lair, monster, touched)
  local sign = showSign(lair, "monster", Monsters.Name(monster))
  sign:Child("level").Text = tostring(monster.level)
  sign:Child("danger").Color = Monsters.Color(monster)
  addTouchArea(lair, 2.8, 1.2, function() touched.Monster(monster) end)
end

-- Iterates over places from the farthest to the nearest: the host creates the object that was requested last first.
local function farthestFirst(places, centre)
  table.sort(places, function(a, b) return Map.Distance(a, centre) > Map.Distance(b, centre) end)
  return ipairs(places)
end

-- Adds the monsters in view, then calls shown(). The others follow when the camera comes near. All models are in the same asset bundle, and
-- the host reports a preload as complete only when no other is in progress for that bundle,
-- so the monsters in view must not wait for the rest.
local function placeMonsters(monsters, centre, touched, shown)
  local inView, others, kinds = {}, {}, {}
  for _, monster in farthestFirst(monsters, centre) do
    Map.HidePlants(monster)
    if Map.IsInView(monster) then
      inView[#inView + 1] = monster
      for _, kind in ipairs(strollersOf(monster)) do kinds[#kinds + 1] = kind end
    else
      others[#others + 1] = monster
    end
  end
  Map.PreloadModels(kinds, function()
    for _, monster in ipairs(inView) do
      local lair = Map.PlaceObject("lair", monster)
      lair.Name = keyOf(monster)
      showLair(lair, monster, touched)
      addStrollers(lair, Monsters.Band(monster))
    end
    for _, monster in ipairs(others) do
      Map.PlaceWhenNear("lair", keyOf(monster), monster, function(lair)
        showLair(lair, monster, touched)
        Map.PreloadModels(strollersOf(monster), function()
          if Exists(lair) then addStrollers(lair, Monsters.Band(monster)) end
        end)
      end)
    end
    shown()
  end)
end

-- Creates all places, and calls shown() when the monsters in view are complete.
-- A touch calls touched.Home(), touched.Town(name) or touched.Monster(monster).
function Places.ShowAll(state, touched, shown)
  for _, town in ipairs(state.towns) do
    local name = Text("town." .. town.name)
    Map.PlaceWhenNear("town", town.name, town, function(place)
      showSign(place, "town", name)
      addTouchArea(place, 3.6, 1.5, function() touched.Town(name) end)
    end)
  end
  placeMonsters(state.monsters, state.army, touched, shown)
  local home = Map.PlaceObject("home", state.home)
  showSign(home, "home", Text("world.city", Player.Name()))
  addTouchArea(home, 2.8, 3, touched.Home)
end

return Places
