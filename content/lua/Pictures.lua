-- Addresses of icons and portraits, and functions that fill the cards used by several screens.

Pictures = {}

local ICONS = "ui://Common/icons/"
local TYPE_ICONS = {
  [Kinds.Army_Type.Army_Aggressivity] = "sword",
  [Kinds.Army_Type.Army_Defensive] = "shield",
  [Kinds.Army_Type.Army_Surprise] = "horseshoe",
  [Kinds.Army_Type.Army_Shoot] = "bow",
  [Kinds.Army_Type.Army_Magic] = "staff",
}

-- Team colours by camp
local CAMP_COLORS = { "#2f74e0", "#d8402c" }

-- Colours a figure in the team colour of a camp, the player's by default.
function Pictures.ApplyCampColors(figure, camp)
  figure:Get(Engine.ModelRenderer).Material:SetColor("_TeamColor", Engine.Color.Parse(CAMP_COLORS[camp or 1]))
end

-- Shows a figure, such as "Model/Monster/footman", in an Ex3DHolder, where the player can turn it. Does nothing if the holder already
-- has it. "turn" is its rotation in degrees.
function Pictures.ShowFigure(holder, path, size, turn, camp)
  if holder.Model and holder.Model.Name == path then
    return
  end
  -- The interface scale applies twice: in the holder's own scale and when the interface is drawn.
  size = size / Engine.Game.Current.Ui.ContentScale
  holder:SetModel(path, { x = size, y = size, z = size }, { x = 0, y = turn, z = 0 }, false, 0)
  holder.Model.Name, holder.CanRotation = path, true
  Pictures.ApplyCampColors(holder.Model, camp)
end

-- The address of an icon of the package "Common"
function Pictures.Icon(name)
  return ICONS .. name
end

-- The portrait of a figure of the folder "Monster", in the colours of a camp, the player's by default
function Pictures.Figure(figure, camp)
  return "clientpic://other/portraits/" .. (camp == Battle.Camp.Enemy and "enemy/" or "") .. figure .. ".png"
end

-- The portrait of a corps: that of its soldiers. "kind" is the corps's row.
function Pictures.Corps(kind, camp)
  return Pictures.Figure(BaseSoldierDataMgr.FunGetById(kind.soldier1).figure, camp)
end

function Pictures.Hero(id)
  local hero = BaseHeroDataMgr.FunGetById(id)
  return hero and Pictures.Figure(hero.figure) or Pictures.Icon "person"
end

function Pictures.Weapon(id)
  return Pictures.Icon(BaseWeaponDataMgr.FunGetById(id).icon)
end

-- The icon of the army type of a corps, such as a shield for defence
function Pictures.ArmyType(kind)
  return Pictures.Icon(TYPE_ICONS[kind.type])
end

-- Fills a list of "CounterLink" with the army types in the order in which each counters the next. The first is repeated at the end.
function Pictures.ShowCounters(list)
  local ring = Counters.Ring
  list.ItemShown = function(index, item)
    item.Icon, item.Text = Pictures.ArmyType(ring[index % #ring + 1]), index < #ring and Text "counter.beats" or ""
  end
  list.ItemCount = #ring + 1
end

-- Fills an enemy's card: the list "corps" with the portraits of these kinds of corps, and the counters with the reward of a victory.
function Pictures.ShowEnemy(card, kinds, reward)
  local list = card:Child("corps")
  card:Child("coin").Text = Text.Number(reward.coin)
  card:Child("gold").Text = Text.Number(reward.gold)
  list.ItemShown = function(i, slot)
    local kind = kinds[i + 1]
    slot.Icon, slot.Alpha = kind and Pictures.Corps(BaseCorpsDataMgr.FunGetById(kind), Battle.Camp.Enemy) or "", kind and 1 or 0.2
  end
  list.ItemCount = Player.SLOTS
end

-- Fills a "CorpsCard" for a kind of corps, with the level if the player owns it.
function Pictures.ShowCorps(card, id)
  local kind, corps = BaseCorpsDataMgr.FunGetById(id), Player.Corps(id)
  card.Icon = Pictures.Corps(kind)
  card.Text = kind.name
  card:Child("kind").Icon = Pictures.ArmyType(kind)
  card:Child("level").Text = corps and Text("corps.level", corps.Lv) or ""
  card:Controller("own").SelectedPage = not corps and "no" or Player.SlotOf(corps) and "placed" or "yes"
end
