-- The weapons that go into battle with the army, and what some of them unlock together.

local Weapons = {}

local LEVEL_UP = 155

local chosen = 1

local function chosenId()
  return BaseWeaponDataMgr.Ids[chosen]
end

local function pictureOf(id)
  return "clientpic://other/weapons/" .. id .. ".png"
end

local function showCard(index, card)
  local id = BaseWeaponDataMgr.Ids[index + 1]
  local weapon = Player.Weapon(id)
  card.Icon = pictureOf(id)
  card.Text = Text("weapon." .. id .. ".name")
  card:Child("level").Text = weapon and Text("corps.level", weapon.Lv) or ""
  card:Controller("own").SelectedPage = weapon and "yes" or "no"
end

local function showCombo(index, row)
  local combo = BaseWeaponDataMgr.Combos[index + 1]
  row.Text = Text("combo." .. combo.id .. ".name")
  row:Child("first").Icon = pictureOf(combo.weapon1)
  row:Child("second").Icon = pictureOf(combo.weapon2)
  row:Controller("active").SelectedPage = Player.Weapon(combo.weapon1) and Player.Weapon(combo.weapon2) and "yes" or "no"
end

function Weapons.Open(view)
  local list = view:Child("weapons")
  list.ItemShown = showCard
  list.ItemClicked = function(index)
    chosen = index + 1
    Weapons.Update(view)
  end
  list.ItemCount = #BaseWeaponDataMgr.Ids
  list.SelectedIndex = chosen - 1
  local combos = view:Child("combos")
  combos.ItemShown = showCombo
  combos.ItemCount = #BaseWeaponDataMgr.Combos
  view:Child("levelUp").Clicked = function()
    Server.Ask(LEVEL_UP, function(ok)
      Screens.Notice(ok and Text("weapons.forged", Text("weapon." .. chosenId() .. ".name")) or Text("server.refused"))
    end, "baseId", chosenId())
  end
end

function Weapons.Update(view)
  local id = chosenId()
  local weapon = Player.Weapon(id)
  local row = BaseWeaponDataMgr.FunGetById(id)
  view:Child("weapons"):Refresh()
  view:Child("combos"):Refresh()
  view:Child("icon").Icon = pictureOf(id)
  view:Child("name").Text = Text("weapon." .. id .. ".name")
  view:Child("level").Text = weapon and Text("weapons.level", weapon.Lv) or Text("weapons.missing")
  view:Child("skill").Text = Text("skill." .. row.skill .. ".name")
  view:Child("about").Text = Text("weapon." .. id .. ".about")
  local cost = BaseWeaponDataMgr.GetLevelUpCost(weapon)
  view:Child("cost").Text = Text("corps.cost", Text.Number(cost))
  view:Child("levelUp").Enabled = Player.Role().Coin >= cost
end

return Weapons
