-- Who stands where in the next battle: twelve places in three ranks. A corps is dragged to a place, or touched and then its place;
-- it leaves the line-up when it is dragged back among the cards, or when its place is touched twice. All who stand in it can be
-- trained at once.

local Strength = require "Strength"
local Training = require "Training"

local LineUp = {}

-- How far a finger moves before it drags; less than a list needs to scroll.
local DRAG_START = 10

-- The corps that waits for its place, whether it hangs on the finger, and the one on which a finger has landed
local chosen, isDragged, touched

-- The cards. Those who had no place when the screen opened come first, and none moves while it is open.
local cards

local function kindOf(corps)
  return BaseCorpsDataMgr.FunGetById(corps.BaseId)
end

local function isOn(item, point)
  local corner = item:ToRoot { x = 0, y = 0 }
  return point.x >= corner.x and point.x < corner.x + item.Width and point.y >= corner.y and point.y < corner.y + item.Height
end

local function choose(view, corps)
  chosen = corps
  LineUp.Update(view)
end

-- Gives the chosen corps a place, or none. Who stood there takes the place that it had.
local function assign(view, slot)
  local from = Player.PlaceOf(chosen)
  if from then
    Player.SetCorpsAt(from, slot and Player.CorpsAt(slot))
  end
  if slot then
    Player.SetCorpsAt(slot, chosen)
  end
  Player.SaveLineUp()
  choose(view, nil)
end

local function onSlotTouched(view, slot)
  if chosen then
    assign(view, Player.PlaceOf(chosen) ~= slot and slot or nil)
  else
    choose(view, Player.CorpsAt(slot))
  end
end

local function carry(view, touch)
  local carried = view:Child "carried"
  carried.Visible = isDragged
  carried:SetPosition(touch.Position.x - carried.Width / 2, touch.Position.y - carried.Height / 2)
end

local function drop(view, touch)
  if not isDragged then
    return
  end
  isDragged = false
  carry(view, touch)
  for _, item in pairs(view:Child("places").Children) do
    if isOn(item, touch.Position) then
      return assign(view, item.Tag)
    end
  end
  local strip = view:Child "corps"
  if isOn(strip, touch.Position) and not isOn(strip, touch.Start) then assign(view, nil) else choose(view, nil) end
end

-- A card that is moved along its strip scrolls it, if there is more to see, until the finger leaves the strip.
local function scrolls(strip, touch, across, up)
  return strip.Scroll.ContentLength > strip.Width and up < across / 4 and isOn(strip, touch.Position)
end

local function pickUp(view, touch, strip)
  local across, up = math.abs(touch.Position.x - touch.Start.x), math.abs(touch.Position.y - touch.Start.y)
  if not touched or isDragged or math.max(across, up) < DRAG_START or strip and scrolls(strip, touch, across, up) then
    return
  end
  local corps = touched
  touch:Claim(view)
  isDragged = true
  Pictures.ShowCorps(view:Child "carried", corps.BaseId)
  choose(view, corps)
  carry(view, touch)
end

local function makeDraggable(view, item, corps, strip)
  item.TouchBegan = function() touched = corps end
  item.TouchMoved = function(touch) pickUp(view, touch, strip) end
end

local function showSlot(view, slot, item)
  local corps = Player.CorpsAt(slot)
  item.Tag = slot
  item:Controller("taken").SelectedPage = corps and "yes" or "no"
  makeDraggable(view, item, corps)
  if corps then
    item.Icon, item.Text = Pictures.Corps(kindOf(corps)), kindOf(corps).name
    item:Child("strength").Text = Text.Number(Strength.OfCorps(corps))
    item:Child("kind").Icon = Pictures.Kind(kindOf(corps))
  end
end

local function showTraining(view, placedCorps)
  local cost = Training.Cost(placedCorps, 1)
  view:Child("training").Visible = cost ~= nil
  view:Child("cost").Text = Text("offer.coins", Text.Number(cost or 0))
  Training.Offer(view:Child("train"), placedCorps, 1, Text "lineUp.trained")
end

local function showCards()
  local waiting, placedCorps = {}, {}
  for _, corps in ipairs(Player.AllCorps()) do
    table.insert(Player.PlaceOf(corps) and placedCorps or waiting, corps)
  end
  for _, corps in ipairs(placedCorps) do
    waiting[#waiting + 1] = corps
  end
  return waiting
end

function LineUp.Open(view)
  cards, chosen, isDragged, touched = showCards(), nil, false, nil
  Pictures.ShowCounters(view:Child "counters")
  local slots, strip = view:Child("places"), view:Child("corps")
  slots.ItemShown = function(index, item) showSlot(view, index + 1, item) end
  slots.ItemClicked = function(index) onSlotTouched(view, index + 1) end
  slots.ItemCount = Player.PLACES
  -- A strip that scrolls keeps the touch from its cards.
  strip.TouchMoved = function(touch) pickUp(view, touch, strip) end
  strip.TouchEnded = function() touched = nil end
  view.TouchMoved = function(touch) carry(view, touch) end
  view.TouchEnded = function(touch) drop(view, touch) end
end

function LineUp.Update(view)
  local slots, list = view:Child("places"), view:Child("corps")
  local placedCorps = {}
  list.SelectedIndex = -1
  for i, corps in ipairs(cards) do
    if Player.PlaceOf(corps) then placedCorps[#placedCorps + 1] = corps end
    if chosen and chosen.CorpsId == corps.CorpsId then list.SelectedIndex = i - 1 end
  end
  list.ItemShown = function(index, card)
    Pictures.ShowCorps(card, cards[index + 1].BaseId)
    makeDraggable(view, card, cards[index + 1], list)
  end
  list.ItemClicked = function(index) choose(view, cards[index + 1]) end
  list.ItemCount = #cards
  slots:Refresh()
  showTraining(view, placedCorps)
  local from = chosen and Player.PlaceOf(chosen)
  slots.SelectedIndex = (from or 0) - 1
  view:Child("hint").Text = chosen and Text(from and not isDragged and "lineUp.move" or "lineUp.choosePlace", kindOf(chosen).name)
    or Text("lineUp.hint", Text.Number(Strength.OfPlayer()))
end

return LineUp
