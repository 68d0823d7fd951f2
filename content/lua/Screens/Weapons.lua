-- The weapons, which of them go into battle with the army, and what some of them unlock together.

local Weapons = {}

local LEVEL_UP = 155

local chosen = 1

local function chosenWeapon()
  return BaseWeaponDataMgr.FunGetById(BaseWeaponDataMgr.Ids[chosen])
end

local function marches(id)
  for _, weapon in ipairs(Player.MarchingWeapons()) do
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
  card:Controller("own").SelectedPage = not weapon and "no" or marches(kind.id) and "placed" or "yes"
end

-- Whether a weapon goes into battle, or would if it were forged
local function standingOf(kind, weapon)
  if not weapon then
    return Text(#Player.MarchingWeapons() < Player.WEAPON_PLACES and "weapons.missing" or "weapons.wouldStay", Player.WEAPON_PLACES)
  end
  return Text(marches(kind.id) and "weapons.marches" or "weapons.stays", weapon.Lv, Player.WEAPON_PLACES)
end

-- A combo has the lower star of its weapons, and begins with the first.
local function starOf(combo)
  local firstWeapon, secondWeapon = Player.Weapon(combo.weapon1), Player.Weapon(combo.weapon2)
  return firstWeapon and secondWeapon and math.min(firstWeapon.Star, secondWeapon.Star) or 1
end

local function showCombo(index, row)
  local combo = WeaponCombos[index + 1]
  local isActive = marches(combo.weapon1) and marches(combo.weapon2)
  local skill = SkillMovieDataMgr.TextsAt(combo.comboskill, starOf(combo))
  row.Text, row:Child("about").Text = skill.name, skill.des
  row:Child("first").Icon = Pictures.Weapon(combo.weapon1)
  row:Child("second").Icon = Pictures.Weapon(combo.weapon2)
  row:Controller("active").SelectedPage = isActive and "yes" or "no"
end

local function forge()
  local kind = chosenWeapon()
  Screens.Request(LEVEL_UP, function() Screens.Notice(Text("weapons.forged", kind.name), "reward") end, "baseId", kind.id)
end

function Weapons.Open(view)
  local list, combos = view:Child("weapons"), view:Child("combos")
  list.ItemShown = showCard
  list.ItemClicked = function(index)
    chosen = index + 1
    Weapons.Update(view)
  end
  list.ItemCount = #BaseWeaponDataMgr.Ids
  list.SelectedIndex = chosen - 1
  view:Child("together").Text = Text("weapons.combos", BaseWeaponDataMgr.COMBO_SECONDS)
  combos.ItemShown = showCombo
  combos.ItemCount = #WeaponCombos
end

function Weapons.Update(view)
  local kind = chosenWeapon()
  local weapon = Player.Weapon(kind.id)
  local rules, level = Player.Rules.weapons, weapon and weapon.Lv or 0
  local canLevelUp = weapon and level < rules.highest
  local skill = SkillMovieDataMgr.TextsAt(kind.skill, math.max(level, 1), canLevelUp and level + 1 or nil)
  local cost = level < rules.highest and (level == 0 and rules.forge or rules.coinsPerLevel * (level + 1)) or nil
  view:Child("weapons"):Refresh()
  view:Child("combos"):Refresh()
  view:Child("icon").Icon = Pictures.Weapon(kind.id)
  view:Child("name").Text = kind.name
  view:Child("level").Text = standingOf(kind, weapon)
  view:Child("about").Text = kind.des
  view:Child("skill").Text = skill.name
  view:Child("skillAbout").Text = skill.des
  view:Child("cost").Text = cost and Text("weapons.cost", Text.Number(cost)) or Text "offer.highest"
  Screens.Offer(view:Child("levelUp"), cost, forge)
end

return Weapons
