-- All corps of the game: what they can do, recruiting them, and training those that the player has.

local Corps = {}

local LEVEL_UP, RECRUIT = 105, 109

local chosen = 1

local function chosenKind()
  return BaseCorpsDataMgr.FunGetById(BaseCorpsDataMgr.Ids[chosen])
end

local function showNumbers(view, kind, corps)
  local soldier = CorpsDataMgr.GetNumbers(kind.soldier1, corps and corps.Lv or 1, corps and corps.Star or 0)
  local numbers = {
    { name = "health", icon = "heart", value = soldier.hp },
    { name = "attack", icon = "sword", value = soldier.atk },
    { name = "defence", icon = "shield", value = soldier.def },
    { name = "soldiers", icon = "corps", value = kind.value1 + kind.value2 },
  }
  local list = view:Child("numbers")
  list.ItemShown = function(index, row)
    local number = numbers[index + 1]
    row.Icon = Pictures.Icon(number.icon)
    row:Child("name").Text = Text("corps." .. number.name)
    row.Text = Text.Number(number.value)
  end
  list.ItemCount = #numbers
end

local function showSkills(view, kind, corps)
  local skills = BaseSoldierDataMgr.GetSkills(kind.soldier2)
  local list = view:Child("skills")
  list.ItemShown = function(index, row)
    local skill = skills[index + 1]
    local texts = SkillMovieDataMgr.FunGetNameBySkillId(skill.id)
    local level = corps and corps:GetSkillLv(skill.place) or 0
    row.Icon = skill.place == 0 and Pictures.Kind(kind) or Pictures.Icon(skill.isPassive and "book" or "fire")
    row.Text = texts.name
    row:Child("about").Text = texts.des
    row:Child("level").Text = level > 0 and Text("corps.level", level) or ""
    row:Controller("learned").SelectedPage = level > 0 and "yes" or "no"
  end
  list.ItemCount = #skills
end

local function showGrowth(view, corps)
  local rules = Player.Rules.corps
  local cost = corps and rules.coinsPerLevel * corps.Lv or rules.recruit
  view:Child("cost").Text = Text(corps and "corps.cost" or "corps.recruitCost", Text.Number(cost))
  local button = view:Child("levelUp")
  button.Text = Text(corps and "corps.levelUp" or "corps.recruit")
  button.Enabled = Player.Role().Coin >= cost
end

local function grow()
  local kind = chosenKind()
  local corps = Player.Corps(kind.id)
  local function answered(ok)
    if not ok then
      Screens.Notice(Text "server.refused", "refuse")
    elseif corps then
      Screens.Notice(Text("corps.trained", kind.name), "reward")
    else
      require("Screens.Recruit").Welcome(kind.id, "Corps")
    end
  end
  if corps then
    Server.Ask(LEVEL_UP, answered, "corpsId", corps.CorpsId)
  else
    Server.Ask(RECRUIT, answered, "baseId", kind.id)
  end
end

function Corps.Open(view)
  local list = view:Child("corps")
  list.ItemShown = function(index, card) Pictures.ShowCorps(card, BaseCorpsDataMgr.Ids[index + 1]) end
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
  -- One of the soldiers himself, standing at ease
  Pictures.ShowFigure(view:Child("figure"), BaseSoldierDataMgr.FunGetById(kind.soldier1).path, 190, 205)
  view:Child("name").Text = kind.name
  view:Child("kind").Text = Text("kind." .. kind.type) .. " · " .. Text("race." .. kind.race)
  view:Child("about").Text = kind.des
  showNumbers(view, kind, corps)
  showSkills(view, kind, corps)
  showGrowth(view, corps)
end

return Corps
