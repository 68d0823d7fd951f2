-- What helps a player who has found the way into the campaign: a few hints, nearly all of them once. The arrow points at a building of
-- the city, and may go on to a button behind it.

local Hints = {}

local Advice = require "Advice"
local HintPointer = require "HintPointer"
local Training = require "Training"

-- How far a hint has come. Only a defeat makes one wanted.
local WANTED, GIVEN = 1, 2

local function hasWaitingPerson()
  local waiting, slots = 0, Player.PLACES
  for _, corps in ipairs(Player.AllCorps()) do
    if Player.PlaceOf(corps) then slots = slots - 1 else waiting = waiting + 1 end
  end
  return waiting > 0 and slots > 0
end

local function canRecruit()
  return Player.Role().Coin >= Player.Rules.draw.prices["1"]
end

local function isPoor()
  return not Training.IsAffordable()
end

-- For losers: whether a defeat makes a hint wanted that has come so far.
local function isNew(progress)
  return progress < WANTED
end

local function hasNoAdvice()
  return not Battle.Current.afterDefeat
end

-- The first that is due comes first. It is given as soon as the player is on its "screen", where it may point "at" something more.
local HINTS = {
  { name = "train", building = "lineUp", screen = "LineUp", at = "train", isDue = Training.IsAffordable, isWanted = isNew },
  { name = "recruit", building = "recruit", screen = "Recruit", isDue = canRecruit },
  { name = "lineUp", building = "lineUp", screen = "LineUp", isDue = hasWaitingPerson },
  { name = "earn", building = "boss", screen = "Challenge", isDue = isPoor, isWanted = hasNoAdvice },
}

-- The screen that was seen last, what to point at there, and the player's coins when it opened: who has spent some has understood.
local known, at, text, coins

local function keyOf(hint)
  return "hint." .. hint.name
end

local function isDue(hint)
  local progress = Engine.Preferences.GetInt(keyOf(hint))
  return progress < GIVEN and (progress == WANTED or not hint.isWanted) and hint.isDue()
end

local function recordDefeat()
  for _, hint in ipairs(HINTS) do
    if hint.isWanted and hint.isWanted(Engine.Preferences.GetInt(keyOf(hint))) then Engine.Preferences.Set(keyOf(hint), WANTED) end
  end
end

local function updateHints(view)
  known, at, coins = view, nil, Player.Role().Coin
  local isDefeat = view.Name == "Result" and view:Controller("outcome").SelectedPage == "defeat"
  if isDefeat and not Advice.IsFormationWrong(Battle.Current) then recordDefeat() end
  for _, hint in ipairs(HINTS) do
    if (view.Name == "Home" or view.Name == hint.screen) and isDue(hint) then
      at, text = hint.building, keyOf(hint)
      if view.Name == hint.screen then
        at, text = hint.at, text .. ".here"
        Engine.Preferences.Set(keyOf(hint), GIVEN)
      else
        City.Reveal(at)
      end
      return
    end
  end
end

local function point()
  local view = Screens.Shown()
  if view and view ~= known then updateHints(view) end
  if view and at then HintPointer.At(view, Player.Role().Coin >= coins and view:Child(at) or nil, text) end
end

function Hints.Begin()
  UpdateBeat:Add(point)
end

return Hints
