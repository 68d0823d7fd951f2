-- Who stands where in the next battle: twelve places in three ranks. Touch a corps and then a place; a corps that is touched
-- where it stands leaves the line-up.

local LineUp = {}

local chosen

local function showPlace(index, item)
  local corps = Player.CorpsAt(index + 1)
  item:Controller("taken").SelectedPage = corps and "yes" or "no"
  if corps then
    local kind = BaseCorpsDataMgr.FunGetById(corps.BaseId)
    item:Child("icon").Icon = Pictures.Corps(kind)
    item.Text = kind.name
    item:Child("power").Text = Text.Number(corps.power)
  end
end

-- Two corps change places when the chosen one has a place already.
local function touchPlace(view, place)
  local before = Player.CorpsAt(place)
  local from = chosen and Player.PlaceOf(chosen)
  if from then
    Player.SetCorpsAt(from, before)
  end
  Player.SetCorpsAt(place, chosen)
  chosen = nil
  Player.SaveLineUp()
  LineUp.Update(view)
end

function LineUp.Open(view)
  chosen = nil
  local places, list = view:Child("places"), view:Child("corps")
  places.ItemShown = showPlace
  places.ItemClicked = function(index) touchPlace(view, index + 1) end
  places.ItemCount = Player.PLACES
  list.ItemClicked = function(index)
    chosen = Player.AllCorps()[index + 1]
    LineUp.Update(view)
  end
end

function LineUp.Update(view)
  local places, list = view:Child("places"), view:Child("corps")
  local all, strength = Player.AllCorps(), 0
  for _, corps in ipairs(all) do
    strength = strength + (Player.PlaceOf(corps) and corps.power or 0)
  end
  list.ItemShown = function(index, card) Pictures.ShowCorps(card, all[index + 1].BaseId) end
  list.ItemCount = #all
  places:Refresh()
  places.SelectedIndex = -1
  if chosen then
    view:Child("hint").Text = Text("lineUp.choosePlace", BaseCorpsDataMgr.FunGetById(chosen.BaseId).name)
  else
    list.SelectedIndex = -1
    view:Child("hint").Text = Text("lineUp.hint", Text.Number(strength))
  end
end

return LineUp
