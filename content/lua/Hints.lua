-- Hints for players who have reached the campaign. The arrow points at a building of the city, for some hints at a button on that
-- building's screen next, and on a floor at the way home. Some hints follow a defeat, and lead to what "Advice.lua" has named.

local Hints = {}

local Advice = require "Advice"
local HintPointer = require "HintPointer"
local Plans = require "Campaign.Plans"
local Training = require "Training"

-- Progress of a hint, stored as a preference. Hints with "after" or "isWanted" start as NEW and are only shown once they are WANTED.
local NEW, WANTED, GIVEN = 0, 1, 2

-- Preferences key of the enemy who has defeated the player last, unless the player has beaten him since: the "reward" of that battle
local LAST_VICTOR = "lastVictor"

-- Number of the floor after which the first hint leads to the forge
local FLOOR_BEFORE_FORGE = 2

-- Returns the numbers of corps outside the line-up and of free slots there.
local function countIdle()
  local idle, slots = 0, Player.SLOTS
  for _, corps in ipairs(Player.AllCorps()) do
    if Player.SlotOf(corps) then slots = slots - 1 else idle = idle + 1 end
  end
  return idle, slots
end

local function hasIdleCorps()
  local idle, slots = countIdle()
  return idle > 0 and slots > 0
end

local function canRecruit()
  return Player.Role().Coin >= Player.Rules.draw.prices["1"]
end

-- Whether the player can pay for another corps, and the line-up has a slot for it
local function canFillSlot()
  local idle, slots = countIdle()
  return idle < slots and canRecruit()
end

local function isPoor()
  return not Training.IsAffordable()
end

-- Whether another weapon is the best that the player can buy now to beat the last victor
local function wouldWeaponHelp()
  local victor = Plans.Node(tonumber(Engine.Preferences.GetText(LAST_VICTOR)))
  return Advice.IsWeaponBest(victor and victor.Floor)
end

-- Whether the boss of the floor before the forge is known to be beaten; the server only reports this in the campaign.
local function hasWonFloor()
  return Campaign.Done[Plans.Find(Plans.Floor(FLOOR_BEFORE_FORGE), "Boss").Id]
end

-- By priority: the first hint that is due is shown. It counts as given when the player opens its "screen", where it can point "at" a child,
-- with its text "over" another one. With "after", each defeat with one of these advices makes it wanted again; see Advice.After. Other
-- hints are given only once, and those with "isWanted" not before that function has returned true. On a floor, the arrow "leadsHome".
local HINTS = {
  { name = "shields", building = "lineUp", screen = "LineUp", isDue = Advice.AreShieldsBehind, after = { "result.shields" } },
  {
    name = "forge", building = "weapons", screen = "Weapons", isDue = wouldWeaponHelp, leadsHome = true,
    after = { "result.forge", "result.prey", "result.earn" },
  },
  {
    name = "train", building = "lineUp", screen = "LineUp", at = "train", over = "hint", isDue = Training.IsAffordable,
    leadsHome = true,
    after = {
      "result.forge", "result.hand", "result.prey", "result.train", "result.earn", "arena.defeat", "boss.defeat", "gate.defeat",
    },
  },
  { name = "fillSlots", text = "hint.lineUp", building = "lineUp", screen = "LineUp", isDue = hasIdleCorps, after = { "result.train" } },
  {
    name = "recruitMore", text = "hint.recruit", building = "recruit", screen = "Recruit", isDue = canFillSlot,
    after = { "result.train" },
  },
  {
    name = "earn", building = "boss", screen = "Challenge", isDue = isPoor, leadsHome = true,
    after = { "result.forge", "result.train", "result.earn", "arena.defeat" },
  },
  {
    name = "firstForge", text = "hint.forge", building = "weapons", screen = "Weapons", isDue = Advice.CanForge, leadsHome = true,
    isWanted = hasWonFloor,
  },
  { name = "recruit", building = "recruit", screen = "Recruit", isDue = canRecruit },
  { name = "lineUp", building = "lineUp", screen = "LineUp", isDue = hasIdleCorps },
}

-- The last screen, and the player's coins when it opened. The arrow disappears when the player has spent some.
local lastView, coins

-- The arrow on the last screen, or nil: the names of the children to point "at" and to put the text "over", and the "text"'s key. With
-- "isPossible", the arrow is hidden while that function returns false.
local pointer

-- The army's position on the floor when the screen opened. The arrow disappears when the player has walked on.
local start

local function keyOf(hint)
  return "hint." .. hint.name
end

local function setProgress(hint, progress)
  Engine.Preferences.Set(keyOf(hint), progress)
end

-- Whether the hint leads to this screen. The four challenges share one; a hint leads to that of its building.
local function leadsTo(hint, view)
  return view.Name == hint.screen and (view.Name ~= "Challenge" or Challenges.Current == hint.building)
end

local function isDue(hint)
  local progress = Engine.Preferences.GetInt(keyOf(hint))
  if progress == NEW and hint.isWanted and hint.isWanted() then
    progress = WANTED
    setProgress(hint, WANTED)
  end
  local waits = hint.after or hint.isWanted
  return progress == (waits and WANTED or NEW) and hint.isDue()
end

-- Makes the hints wanted to which the advice after this defeat leads, and no others.
local function recordDefeat(battle)
  local advice = Advice.After(battle)
  Engine.Preferences.Set(LAST_VICTOR, tostring(battle.reward))
  for _, hint in ipairs(HINTS) do
    if hint.after then setProgress(hint, NEW) end
    for _, key in ipairs(hint.after or {}) do
      if key == advice then setProgress(hint, WANTED) end
    end
  end
end

-- Ends the hints that follow a defeat by this enemy. If the enemy is not known, because an earlier version did not store him, any victory
-- ends them.
local function recordVictory(battle)
  local enemy = tostring(battle.reward)
  if Engine.Preferences.GetText(LAST_VICTOR, enemy) ~= enemy then return end
  Engine.Preferences.Remove(LAST_VICTOR)
  for _, hint in ipairs(HINTS) do
    if hint.after then setProgress(hint, NEW) end
  end
end

-- Called as soon as a battle is decided, because the player can leave before its result is shown. The introduction's battle, which has no
-- reward, leads to no hints.
function Hints.RecordResult(battle, isWon)
  if not battle.reward then return end
  if isWon then recordVictory(battle) else recordDefeat(battle) end
end

-- Returns the pointer of a hint on this screen, or nil if it has none there.
local function show(hint, view)
  local text = hint.text or keyOf(hint)
  if view.Name == "Home" then
    City.Reveal(hint.building)
    return { at = hint.building, text = text }
  elseif view.Name == "Floor" then
    start = Campaign.Map():GetRolePosition()
    return hint.leadsHome and { at = "back", over = "heading", text = text } or nil
  end
  setProgress(hint, GIVEN)
  return hint.at and { at = hint.at, over = hint.over, text = text .. ".here", isPossible = hint.isDue } or nil
end

-- Chooses the hint for a screen that has just opened.
local function chooseHint(view)
  lastView = view
  pointer = nil
  coins = Player.Role().Coin
  for _, hint in ipairs(HINTS) do
    if (view.Name == "Home" or view.Name == "Floor" or leadsTo(hint, view)) and isDue(hint) then
      pointer = show(hint, view)
      return
    end
  end
end

-- Whether the player has followed the hint, or goes on without it.
local function isOver(view)
  if Player.Role().Coin < coins or pointer.isPossible and not pointer.isPossible() then return true end
  local position = view.Name == "Floor" and not Campaign.IsEntering() and Campaign.Map():GetRolePosition()
  return position and (position.x ~= start.x or position.z ~= start.z) or false
end

local function updatePointer()
  local view = Screens.CurrentView()
  if view and view ~= lastView then chooseHint(view) end
  if view and pointer then
    local over = pointer.over and view:Child(pointer.over)
    HintPointer.PointAt(view, not isOver(view) and view:Child(pointer.at) or nil, pointer.text, over)
  end
end

-- Starts the hints for this run of the game.
function Hints.Begin()
  UpdateBeat:Add(updatePointer)
end

return Hints
