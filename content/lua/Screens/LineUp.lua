-- Who stands where in the next battle: twelve places in three ranks. Touch a corps and then a place; a corps that is touched in
-- its place leaves it.

local LineUp = {}

local PLACES = 12

local chosen

local function corpsManager()
  return GameHost.LuaHelper.GetCorpsDataManager()
end

-- The player's corps, the strongest first
local function ownCorps()
  local manager, corps = corpsManager(), {}
  for i = 0, manager:getDictionaryCorpsDataCount() - 1 do
    corps[#corps + 1] = manager:getCorpsDataByIndex(i)
  end
  table.sort(corps, function(a, b) return a.power > b.power end)
  return corps
end

local function showPlace(index, item)
  local corps = Player.CorpsAt(index + 1)
  item:Controller("taken").SelectedPage = corps and "yes" or "no"
  if corps then
    item:Child("icon").Icon = Player.CorpsPicture(BaseCorpsDataMgr.FunGetById(corps.BaseId))
    item.Text = Text("corps." .. corps.BaseId .. ".name")
    item:Child("power").Text = Text.Number(corps.power)
  end
end

local function placeOf(corps)
  for place = 1, PLACES do
    local there = Player.CorpsAt(place)
    if there and there.CorpsId == corps.CorpsId then
      return place
    end
  end
end

-- Two corps change places when the chosen one has a place already.
local function touchPlace(view, place)
  local before = Player.CorpsAt(place)
  local from = chosen and placeOf(chosen)
  if from then
    Player.SetCorpsAt(from, before)
  end
  Player.SetCorpsAt(place, chosen)
  chosen = nil
  LineUp.Update(view)
end

function LineUp.Open(view)
  chosen = nil
  local places = view:Child("places")
  places.ItemShown = showPlace
  places.ItemClicked = function(index) touchPlace(view, index + 1) end
  places.ItemCount = PLACES
  local list = view:Child("corps")
  list.ItemShown = function(index, card) Player.ShowCorps(card, ownCorps()[index + 1].BaseId) end
  list.ItemClicked = function(index)
    chosen = ownCorps()[index + 1]
    LineUp.Update(view)
  end
end

function LineUp.Update(view)
  local corps, strength = ownCorps(), 0
  for place = 1, PLACES do
    local there = Player.CorpsAt(place)
    strength = strength + (there and there.power or 0)
  end
  local list, places = view:Child("corps"), view:Child("places")
  list.ItemCount = #corps
  if not chosen then
    list.SelectedIndex = -1
  end
  places.SelectedIndex = -1
  list:Refresh()
  places:Refresh()
  view:Child("hint").Text = chosen and Text("lineUp.choosePlace", Text("corps." .. chosen.BaseId .. ".name"))
    or Text("lineUp.hint", Text.Number(strength))
end

return LineUp
