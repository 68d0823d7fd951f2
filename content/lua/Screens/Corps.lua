-- All corps of the game: shows what they can do, recruits them, and trains those that the player has.

local Training = require "Training"

local Corps = {}

local RECRUIT = 109

-- The training buttons, and the number of levels that each adds
local DRILLS = { levelUp = 1, drill = 5 }

-- The star rank of a newly recruited corps
local FIRST_STAR = 1

local DEFAULT_SIZE, MAX_HEIGHT, MAX_RADIUS, FACING = 190, 620, 150, 205

-- The tabs above the list: all corps, the player's own, and one tab for each army type
local FILTERS = { { text = "corps.all" }, { text = "corps.own", isOwn = true } }
for type = Kinds.Army_Type.Army_Aggressivity, Kinds.Army_Type.Army_Magic do
  FILTERS[#FILTERS + 1] = { type = type }
end

local chosen, filter = BaseCorpsDataMgr.Ids[1], 1

local function chosenKind()
  return BaseCorpsDataMgr.FunGetById(chosen)
end

-- Shows the idle soldier, scaled down if he is too tall or too wide for the space, as giants and riders are.
local function showSoldier(view, soldier)
  local size = math.min(DEFAULT_SIZE, MAX_HEIGHT / soldier.height, MAX_RADIUS / soldier.radius)
  Pictures.ShowFigure(view:Child("figure"), soldier.path, size, FACING)
end

local function showCounters(view, kind)
  local countered, counter = Counters.Of(kind.type)
  local rows = countered and { { name = "beats", type = countered }, { name = "fears", type = counter } } or {}
  local list = view:Child("counters")
  list.ItemShown = function(index, row)
    local other = rows[index + 1]
    row.Icon, row.Text = Pictures.ArmyType(other), Text("kind." .. other.type)
    row:Child("name").Text = Text("counter." .. other.name)
  end
  list.ItemCount = #rows
end

local function showNumbers(view, kind, corps)
  local soldier = CorpsDataMgr.GetCombatValues(kind.soldier1, corps and corps.Lv or 1, corps and corps.Star or FIRST_STAR)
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
    local level = corps and corps:GetSkillLv(skill.slot) or 0
    local canLevelUp = level > 0 and corps.Lv < Player.Rules.corps.highest
    local texts = SkillMovieDataMgr.TextsAt(skill.id, math.max(level, 1), canLevelUp and level + 1 or nil)
    row.Icon = skill.slot == 0 and Pictures.ArmyType(kind) or Pictures.Icon(skill.isPassive and "book" or "fire")
    row.Text = texts.name
    row:Child("about").Text = texts.des
    row:Child("level").Text = level > 0 and texts.showsLevel and Text("corps.level", level) or ""
    row:Controller("learned").SelectedPage = level > 0 and "yes" or "no"
  end
  list.ItemCount = #skills
end

local function recruit(kind)
  Screens.Request(RECRUIT, function() require("Screens.Recruit").ShowRecruited(kind.id, "Corps") end, "baseId", kind.id)
end

local function showRecruiting(view, kind)
  local cost = Player.Rules.corps.recruit
  view:Child("recruitCost").Text = Text("corps.recruitCost", Text.Number(cost))
  Screens.SetUpPurchase(view:Child("recruit"), cost, function() recruit(kind) end)
end

local function showTraining(view, kind, corps)
  for name, levels in pairs(DRILLS) do
    local cost = Training.Cost({ corps }, levels)
    view:Child(name).Text = Text("corps." .. name, levels)
    view:Child(name .. "Cost").Text = cost and Text("offer.coins", Text.Number(cost)) or Text "offer.highest"
    Training.SetUpButton(view:Child(name), { corps }, levels, Text("corps.trained", kind.name))
  end
end

local function idsOf(tab)
  local ids = {}
  for _, id in ipairs(BaseCorpsDataMgr.Ids) do
    if (not tab.type or CorpsRows[id].type == tab.type) and (not tab.isOwn or Player.Corps(id)) then
      ids[#ids + 1] = id
    end
  end
  return ids
end

-- Lists the corps that match the filter. If the chosen corps is not among them, the first of them is chosen.
local function showList(view)
  local list, ids, slot = view:Child("corps"), idsOf(FILTERS[filter]), 1
  for i, id in ipairs(ids) do
    if id == chosen then slot = i end
  end
  chosen = ids[slot] or chosen
  list.ItemShown = function(index, card) Pictures.ShowCorps(card, ids[index + 1]) end
  list.ItemClicked = function(index)
    chosen = ids[index + 1]
    Corps.Update(view)
  end
  list.ItemCount, list.SelectedIndex = #ids, slot - 1
  list:ScrollTo(slot - 1, false)
end

function Corps.Open(view)
  local tabs = view:Child("filters")
  tabs.ItemShown = function(index, item)
    local tab = FILTERS[index + 1]
    item.Text, item.Icon = tab.text and Text(tab.text) or "", tab.type and Pictures.ArmyType(tab) or ""
  end
  tabs.ItemClicked = function(index)
    filter = index + 1
    showList(view)
    Corps.Update(view)
  end
  tabs.ItemCount, tabs.SelectedIndex = #FILTERS, filter - 1
  showList(view)
end

function Corps.Update(view)
  local kind = chosenKind()
  local corps = Player.Corps(kind.id)
  view:Child("corps"):Refresh()
  showSoldier(view, BaseSoldierDataMgr.FunGetById(kind.soldier1))
  view:Child("name").Text = kind.name
  view:Child("kind").Text = Text("kind." .. kind.type) .. " · " .. Text("race." .. kind.race)
  view:Child("about").Text = kind.des
  showCounters(view, kind)
  showNumbers(view, kind, corps)
  showSkills(view, kind, corps)
  view:Child("recruiting").Visible, view:Child("training").Visible = corps == nil, corps ~= nil
  if corps then showTraining(view, kind, corps) else showRecruiting(view, kind) end
end

return Corps
