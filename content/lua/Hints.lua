-- The arrow for players who have reached the campaign. It leads to what "Advice.lua" names: in the city to a building and then to a button
-- on its screen, and elsewhere to the way home: on a floor, and where the army has just been beaten. The arrow on the ground of a floor, to
-- a node, is that of "Screens/Floor.lua".

local Hints = {}

local Advice = require "Advice"
local Defeats = require "Defeats"
local HintPointer = require "HintPointer"

-- By advice: the building to point at. With "screen", the arrow then points "at" a child of that screen, with its text "over" another one.
local PLACES = {
  shields = { building = "lineUp" }, lineUp = { building = "lineUp" },
  train = { building = "lineUp", screen = "LineUp", at = "train", over = "hint" },
  forge = { building = "weapons" }, sharpen = { building = "weapons" }, recruit = { building = "recruit" },
  arena = { building = "arena" }, earn = { building = "boss" }, world = { building = "world" },
  treasure = { building = "campaign" }, task = { building = "campaign" }, prey = { building = "campaign" },
  bless = { building = "campaign" }, campaign = { building = "campaign" }, hand = { building = "campaign" },
}

-- The screen for which the arrow was last updated; nil if the advice may have changed since
local lastView

-- Where the arrow points on that screen: { at, over, text }; empty if there is none
local pointer = {}

-- The army's position on the floor at that time. The arrow disappears when the player has walked on.
local start

-- Returns whether a challenge or the world map is open in which the army has just been beaten, while the advice leads to another building.
local function leadsAwayFrom(view, building)
  if view.Name == "World" then return Defeats.IsLastBy "monster" and building ~= "world" end
  return view.Name == "Challenge" and Defeats.IsLastBy(Challenges.Current) and building ~= Challenges.Current
end

local function findPointer(view)
  local name, node = Advice.Next()
  local place, text = PLACES[name], "hint." .. (name or "")
  if not place then return {} end
  if view.Name == "Home" then return { at = place.building, text = text } end
  if view.Name == "Floor" then return node and {} or { at = "back", over = "heading", text = text } end
  if leadsAwayFrom(view, place.building) then return { at = "header/back", over = "header/title", text = text } end
  return view.Name == place.screen and { at = place.at, over = place.over, text = text .. ".here" } or {}
end

local function update(view)
  local before = pointer
  lastView, pointer = view, findPointer(view)
  start = view.Name == "Floor" and Campaign.Map():GetRolePosition() or nil
  if view.Name == "Home" and pointer.at and pointer.at ~= before.at then City.Reveal(pointer.at) end
end

local function hasWalkedOn()
  local position = start and not Campaign.IsEntering() and Campaign.Map():GetRolePosition()
  return position and (position.x ~= start.x or position.z ~= start.z)
end

local function showPointer()
  local view = Screens.CurrentView()
  if not view then return end
  if view ~= lastView then update(view) end
  local isShown = pointer.at and not hasWalkedOn()
  HintPointer.PointAt(view, isShown and view:Child(pointer.at) or nil, pointer.text, pointer.over and view:Child(pointer.over))
end

-- Updates the arrow in the next frame. Each message of the server does this too, but it sends none when it has stored a line-up.
function Hints.Refresh()
  lastView = nil
end

-- Starts the hints for this run of the game.
function Hints.Begin()
  UpdateBeat:Add(showPointer)
  Server.AddListener(Hints.Refresh)
end

return Hints
