-- Hints for players who have reached the campaign, most of them shown only once. The arrow points at a building of the city, and for some
-- hints at a button on that building's screen next.

local Hints = {}

local Advice = require "Advice"
local HintPointer = require "HintPointer"
local Training = require "Training"

-- Progress of a hint, stored as a preference. A hint with "isWanted" is only shown after a defeat for which that function
-- returned true.
local WANTED, GIVEN = 1, 2

-- Whether the player has a corps that is not in the line-up, and a free slot there
local function hasIdleCorps()
  local idle, slots = 0, Player.SLOTS
  for _, corps in ipairs(Player.AllCorps()) do
    if Player.SlotOf(corps) then slots = slots - 1 else idle = idle + 1 end
  end
  return idle > 0 and slots > 0
end

local function canRecruit()
  return Player.Role().Coin >= Player.Rules.draw.prices["1"]
end

local function isPoor()
  return not Training.IsAffordable()
end

-- An "isWanted" function: only the first defeat makes the hint wanted.
local function isNew(progress)
  return progress < WANTED
end

-- An "isWanted" function: every defeat makes the hint wanted, unless the battle has its own advice.
local function hasNoAdvice()
  return not Battle.Current.afterDefeat
end

-- By priority: the first hint that is due is shown. It counts as given when the player opens its "screen", where it can point "at" a child.
local HINTS = {
  { name = "train", building = "lineUp", screen = "LineUp", at = "train", isDue = Training.IsAffordable, isWanted = isNew },
  { name = "recruit", building = "recruit", screen = "Recruit", isDue = canRecruit },
  { name = "lineUp", building = "lineUp", screen = "LineUp", isDue = hasIdleCorps },
  { name = "earn", building = "boss", screen = "Challenge", isDue = isPoor, isWanted = hasNoAdvice },
}

-- The last screen, the name of the child to point at there with the text's key, and the player's coins when the screen opened. The arrow
-- disappears when the player has spent some.
local lastView, at, text, coins

local function keyOf(hint)
  return "hint." .. hint.name
end

local function isDue(hint)
  local progress = Engine.Preferences.GetInt(keyOf(hint))
  return progress < GIVEN and (progress == WANTED or not hint.isWanted) and hint.isDue()
end

-- Makes hints wanted after a defeat.
local function recordDefeat()
  for _, hint in ipairs(HINTS) do
    if hint.isWanted and hint.isWanted(Engine.Preferences.GetInt(keyOf(hint))) then Engine.Preferences.Set(keyOf(hint), WANTED) end
  end
end

-- Chooses the hint for a screen that has just opened.
local function chooseHint(view)
  lastView, at, coins = view, nil, Player.Role().Coin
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

local function updatePointer()
  local view = Screens.CurrentView()
  if view and view ~= lastView then chooseHint(view) end
  if view and at then HintPointer.PointAt(view, Player.Role().Coin >= coins and view:Child(at) or nil, text) end
end

-- Starts the hints for this run of the game.
function Hints.Begin()
  UpdateBeat:Add(updatePointer)
end

return Hints
