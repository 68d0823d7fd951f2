-- The line-up for the next battle: twelve slots in three ranks. A corps is dragged to a slot, or clicked and then the slot. It leaves the
-- line-up when it is dragged back to the cards, or when its slot is clicked twice. All corps in the line-up can be trained at once.

local Hints = require "Hints"
local Strength = require "Strength"
local Training = require "Training"

local LineUp = {}

-- Distance that a touch moves before it becomes a drag; smaller than the distance at which a list starts to scroll
local DRAG_START = 10

-- The selected corps, whether it is being dragged, and the corps on which the current touch began
local chosen, isDragged, touched

-- The corps in the order of their cards: first those that had no slot when the screen opened. The order stays while it is open.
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

-- Moves the selected corps to a slot, or out of the line-up if "slot" is nil. A corps that is in the slot takes the place it leaves.
local function assign(view, slot)
  local from = Player.SlotOf(chosen)
  if from then
    Player.SetCorpsAt(from, slot and Player.CorpsAt(slot))
  end
  if slot then
    Player.SetCorpsAt(slot, chosen)
  end
  Player.SaveLineUp()
  Hints.Refresh()
  choose(view, nil)
end

local function onSlotTouched(view, slot)
  if chosen then
    assign(view, Player.SlotOf(chosen) ~= slot and slot or nil)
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

-- Whether a touch that began on a card scrolls the strip instead of dragging the card: the strip has more to show, and the touch moves
-- along it and has not left it.
local function scrolls(strip, touch, across, up)
  return strip.Scroller.ContentLength > strip.Width and up < across / 4 and isOn(strip, touch.Position)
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
    item:Child("kind").Icon = Pictures.ArmyType(kindOf(corps))
  end
end

local function showTraining(view, placedCorps)
  local cost = Training.Cost(placedCorps, 1)
  view:Child("training").Visible = cost ~= nil
  view:Child("cost").Text = Text("offer.coins", Text.Number(cost or 0))
  Training.SetUpButton(view:Child("train"), placedCorps, 1, Text "lineUp.trained")
end

local function orderCards()
  local idle, placedCorps = {}, {}
  for _, corps in ipairs(Player.AllCorps()) do
    table.insert(Player.SlotOf(corps) and placedCorps or idle, corps)
  end
  for _, corps in ipairs(placedCorps) do
    idle[#idle + 1] = corps
  end
  return idle
end

function LineUp.Open(view)
  cards, chosen, isDragged, touched = orderCards(), nil, false, nil
  Pictures.ShowCounters(view:Child "counters")
  local slots, strip = view:Child("places"), view:Child("corps")
  slots.ItemShown = function(index, item) showSlot(view, index + 1, item) end
  slots.ItemClicked = function(index) onSlotTouched(view, index + 1) end
  slots.ItemCount = Player.SLOTS
  -- A strip that scrolls captures the touch, so that its cards no longer receive it.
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
    if Player.SlotOf(corps) then placedCorps[#placedCorps + 1] = corps end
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
  local from = chosen and Player.SlotOf(chosen)
  slots.SelectedIndex = (from or 0) - 1
  view:Child("hint").Text = chosen and Text(from and not isDragged and "lineUp.move" or "lineUp.choosePlace", kindOf(chosen).name)
    or Text("lineUp.hint", Text.Number(Strength.OfPlayer()))
end

return LineUp
