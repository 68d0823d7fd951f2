-- Which picture shows what, and the cards that several screens use.

Pictures = {}

local ICONS = "ui://Common/icons/"
local KINDS = {
  [Kinds.Army_Type.Army_Aggressivity] = "sword",
  [Kinds.Army_Type.Army_Defensive] = "shield",
  [Kinds.Army_Type.Army_Surprise] = "horseshoe",
  [Kinds.Army_Type.Army_Shoot] = "bow",
  [Kinds.Army_Type.Army_Magic] = "staff",
}
local WEAPONS = { "sword", "bow", "orb", "horn", "shield", "fire" }

-- The colours of the player's side and of the enemy's
local SIDES = { "#2f74e0", "#d8402c" }

-- Gives a figure the player's colour, or that of another camp.
function Pictures.ApplyCampColors(figure, camp)
  figure:Get(Engine.ModelRenderer).Material:SetColor("_TeamColor", Engine.Color.Parse(SIDES[camp or 1]))
end

-- Puts a figure, such as "Model/Monster/footman", into a holder, if it is not there yet. The player may turn it.
function Pictures.ShowFigure(holder, path, size, turn, camp)
  if holder.Model and holder.Model.Name == path then
    return
  end
  -- The holder multiplies by the scale of the interface, and the interface does so again.
  size = size / Engine.Game.Current.Ui.ContentScale
  holder:SetModel(path, { x = size, y = size, z = size }, { x = 0, y = turn, z = 0 }, false, 0)
  holder.Model.Name, holder.CanRotation = path, true
  Pictures.ApplyCampColors(holder.Model, camp)
end

function Pictures.Icon(name)
  return ICONS .. name
end

-- The portrait of a figure of the folder "Monster", in the player's colour unless the camp is the enemy's
function Pictures.Figure(figure, camp)
  return "clientpic://other/portraits/" .. (camp == Battle.Camp.Enemy and "enemy/" or "") .. figure .. ".png"
end

-- The portrait of a kind of corps: that of its soldiers
function Pictures.Corps(kind, camp)
  return Pictures.Figure(BaseSoldierDataMgr.FunGetById(kind.soldier1).figure, camp)
end

function Pictures.Hero(id)
  local hero = BaseHeroDataMgr.FunGetById(id)
  return hero and Pictures.Figure(hero.figure) or Pictures.Icon "person"
end

function Pictures.Weapon(id)
  return Pictures.Icon(WEAPONS[id])
end

function Pictures.Kind(kind)
  return Pictures.Icon(KINDS[kind.type])
end

-- Fills a list of "Beats" with the kinds of army that counter each other. The last one is the first again.
function Pictures.ShowCounters(list)
  local ring = Counters.Ring
  list.ItemShown = function(index, item)
    item.Icon, item.Text = Pictures.Kind(ring[index % #ring + 1]), index < #ring and Text "counter.beats" or ""
  end
  list.ItemCount = #ring + 1
end

-- Fills the list "corps" of a card with an enemy's kinds, and its counters with what a victory brings.
function Pictures.ShowEnemy(card, kinds, reward)
  local list = card:Child("corps")
  card:Child("coin").Text = Text.Number(reward.coin)
  card:Child("gold").Text = Text.Number(reward.gold)
  list.ItemShown = function(i, slot)
    local kind = kinds[i + 1]
    slot.Icon, slot.Alpha = kind and Pictures.Corps(BaseCorpsDataMgr.FunGetById(kind), Battle.Camp.Enemy) or "", kind and 1 or 0.2
  end
  list.ItemCount = Player.PLACES
end

-- Fills a card "CorpsCard".
function Pictures.ShowCorps(card, id)
  local kind, corps = BaseCorpsDataMgr.FunGetById(id), Player.Corps(id)
  card.Icon = Pictures.Corps(kind)
  card.Text = kind.name
  card:Child("kind").Icon = Pictures.Kind(kind)
  card:Child("level").Text = corps and Text("corps.level", corps.Lv) or ""
  card:Controller("own").SelectedPage = not corps and "no" or Player.PlaceOf(corps) and "placed" or "yes"
end
