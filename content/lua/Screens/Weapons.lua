-- The weapons: forging and upgrading them, which of them are used in battle, and the combos that pairs of them unlock.

local Purchases = require "Purchases"

local Weapons = {}

local LEVEL_UP = 155

-- Position of the weapon that the screen shows
local chosen

local function chosenWeapon()
  return BaseWeaponDataMgr.FunGetById(BaseWeaponDataMgr.Ids[chosen])
end

local function isEquipped(id)
  for _, weapon in ipairs(Player.EquippedWeapons()) do
    if weapon.BaseId == id then return true end
  end
  return false
end

local function showCard(index, card)
  local kind = BaseWeaponDataMgr.FunGetById(BaseWeaponDataMgr.Ids[index + 1])
  local weapon = Player.Weapon(kind.id)
  card.Icon = Pictures.Weapon(kind.id)
  card.Text = kind.name
  card:Child("level").Text = weapon and Text("corps.level", weapon.Lv) or ""
  card:Controller("own").SelectedPage = not weapon and "no" or isEquipped(kind.id) and "placed" or "yes"
end

-- A text that says whether a weapon is used in battle, or would be if it were forged
local function statusText(kind, weapon)
  if not weapon then
    return Text(#Player.EquippedWeapons() < Player.WEAPON_SLOTS and "weapons.missing" or "weapons.wouldStay", Player.WEAPON_SLOTS)
  end
  return Text(isEquipped(kind.id) and "weapons.marches" or "weapons.stays", weapon.Lv, Player.WEAPON_SLOTS)
end

-- The level of a combo: the lower star of its two weapons, or 1 if one of them is missing.
local function comboLevel(combo)
  local firstWeapon, secondWeapon = Player.Weapon(combo.weapon1), Player.Weapon(combo.weapon2)
  return firstWeapon and secondWeapon and math.min(firstWeapon.Star, secondWeapon.Star) or 1
end

local function showCombo(index, row)
  local combo = WeaponCombos[index + 1]
  local isActive = isEquipped(combo.weapon1) and isEquipped(combo.weapon2)
  local skill = SkillMovieDataMgr.TextsAt(combo.comboskill, comboLevel(combo))
  row.Text, row:Child("about").Text = skill.name, skill.des
  row:Child("first").Icon = Pictures.Weapon(combo.weapon1)
  row:Child("second").Icon = Pictures.Weapon(combo.weapon2)
  row:Controller("active").SelectedPage = isActive and "yes" or "no"
end

-- Returns the position of the weapon to forge next: a missing one while the army has room for it, or else the weakest that marches.
local function findNext()
  local hasRoom, best, lowest = #Player.EquippedWeapons() < Player.WEAPON_SLOTS, 1, math.huge
  for index, id in ipairs(BaseWeaponDataMgr.Ids) do
    local weapon = Player.Weapon(id)
    local level = not weapon and hasRoom and 0 or isEquipped(id) and weapon.Lv or math.huge
    if level < lowest then best, lowest = index, level end
  end
  return best
end

local function choose(view, index)
  chosen = index
  view:Child("weapons").SelectedIndex = index - 1
  Weapons.Update(view)
end

-- Forges the chosen weapon, or raises its level. After a new one the next is chosen if the army has room for it.
local function forge(view)
  local kind = chosenWeapon()
  local isNew = not Player.Weapon(kind.id)
  Screens.Request(LEVEL_UP, function()
    Screens.Notice(Text("weapons.forged", kind.name), "reward")
    if isNew and #Player.EquippedWeapons() < Player.WEAPON_SLOTS then choose(view, findNext()) end
  end, "baseId", kind.id)
end

function Weapons.Open(view)
  chosen = findNext()
  local list, combos = view:Child("weapons"), view:Child("combos")
  list.ItemShown = showCard
  list.ItemClicked = function(index) choose(view, index + 1) end
  list.ItemCount = #BaseWeaponDataMgr.Ids
  list.SelectedIndex = chosen - 1
  view:Child("together").Text = Text("weapons.combos", BaseWeaponDataMgr.COMBO_SECONDS)
  combos.ItemShown = showCombo
  combos.ItemCount = #WeaponCombos
end

function Weapons.Update(view)
  local kind = chosenWeapon()
  local weapon = Player.Weapon(kind.id)
  local level = weapon and weapon.Lv or 0
  local cost = Purchases.WeaponPrice(level)
  local skill = SkillMovieDataMgr.TextsAt(kind.skill, math.max(level, 1), weapon and cost and level + 1 or nil)
  view:Child("weapons"):Refresh()
  view:Child("combos"):Refresh()
  view:Child("icon").Icon = Pictures.Weapon(kind.id)
  view:Child("name").Text = kind.name
  view:Child("level").Text = statusText(kind, weapon)
  view:Child("about").Text = kind.des
  view:Child("skill").Text = skill.name
  view:Child("skillAbout").Text = skill.des
  view:Child("cost").Text = cost and Text("weapons.cost", Text.Number(cost)) or Text "offer.highest"
  Screens.SetUpPurchase(view:Child("levelUp"), cost, function() forge(view) end)
end

return Weapons
