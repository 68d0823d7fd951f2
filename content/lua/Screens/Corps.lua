-- All corps of the game: what they can do, and training those that the player has.

local Corps = {}

local LEVEL_UP, RECRUIT = 105, 109
local NUMBERS = {
  { name = "health", icon = "heart", value = function(soldier) return soldier.hp end },
  { name = "attack", icon = "sword", value = function(soldier) return soldier.atk end },
  { name = "defence", icon = "shield", value = function(soldier) return soldier.def end },
  { name = "soldiers", icon = "corps", value = function(_, kind) return kind.value1 end },
}

local chosen = 1

local function chosenKind()
  return BaseCorpsDataMgr.FunGetById(BaseCorpsDataMgr.Ids[chosen])
end

local function showCard(index, card)
  Player.ShowCorps(card, BaseCorpsDataMgr.Ids[index + 1])
end

local function showNumbers(view, kind, corps)
  local soldier = CorpsDataMgr.GetSoldierData(corps and corps.CorpsId or 0, kind.soldier1, kind.star, 1)
  local list = view:Child("numbers")
  list.ItemShown = function(index, row)
    local number = NUMBERS[index + 1]
    row.Icon = "ui://Common/icons/" .. number.icon
    row:Child("name").Text = Text("corps." .. number.name)
    row.Text = Text.Number(number.value(soldier, kind))
  end
  list.ItemCount = #NUMBERS
  list:Refresh()
end

local function showSkills(view, kind, corps)
  local skills = BaseSoldierDataMgr.GetSkills(kind.soldier1)
  local list = view:Child("skills")
  list.ItemShown = function(index, row)
    local skill = skills[index + 1]
    local level = corps and corps:GetSkillLv(skill.place) or 0
    row.Icon = "ui://Common/icons/" .. skill.icon
    row.Text = Text("skill." .. skill.id .. ".name")
    row:Child("about").Text = Text("skill." .. skill.id .. ".about")
    row:Child("level").Text = level > 0 and Text("corps.level", level) or ""
    row:Controller("learned").SelectedPage = level > 0 and "yes" or "no"
  end
  list.ItemCount = #skills
  list:Refresh()
end

local function showGrowth(view, corps)
  local cost = corps and CorpsDataMgr.GetLevelUpCost(corps) or CorpsDataMgr.GetRecruitCost(chosenKind())
  view:Child("cost").Text = Text(corps and "corps.cost" or "corps.recruitCost", Text.Number(cost))
  local button = view:Child("levelUp")
  button.Text = Text(corps and "corps.levelUp" or "corps.recruit")
  button.Enabled = Player.Role().Coin >= cost
end

local function grow()
  local kind = chosenKind()
  local corps = Player.Corps(kind.id)
  local function answered(ok)
    Screens.Notice(ok and Text("corps.grown", Text("corps." .. kind.id .. ".name")) or Text("server.refused"))
  end
  if corps then
    Server.Ask(LEVEL_UP, answered, "corpsId", corps.CorpsId)
  else
    Server.Ask(RECRUIT, answered, "baseId", kind.id)
  end
end

function Corps.Open(view)
  local list = view:Child("corps")
  list.ItemShown = showCard
  list.ItemClicked = function(index)
    chosen = index + 1
    Corps.Update(view)
  end
  list.ItemCount = #BaseCorpsDataMgr.Ids
  list.SelectedIndex = chosen - 1
  view:Child("levelUp").Clicked = grow
end

function Corps.Update(view)
  local kind = chosenKind()
  local corps = Player.Corps(kind.id)
  view:Child("corps"):Refresh()
  view:Child("portrait").Icon = Player.CorpsPicture(kind)
  view:Child("name").Text = Text("corps." .. kind.id .. ".name")
  view:Child("kind").Text = Text("kind." .. kind.type) .. " · " .. Text("race." .. kind.race)
  view:Child("about").Text = Text("corps." .. kind.id .. ".about")
  showNumbers(view, kind, corps)
  showSkills(view, kind, corps)
  showGrowth(view, corps)
end

return Corps
