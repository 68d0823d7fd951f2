-- The heroes. The player chooses the one who leads the army and casts his skill in battle.

local Heroes = {}

local LEAD = 351
local FACING, CHEERING = 200, 14

local chosen

local function leader()
  return GameHost.LuaHelper.GetGodsDataManager().CurGodId
end

local function makeLeader(view)
  Screens.Request(LEAD, function()
    Sound.Play "reward"
    view:Child("figure"):PlayAnimation(CHEERING, false)
    view:Child("figure"):SetRotationTween({ x = 0, y = FACING, z = 0 }, 0.3, nil)
  end, "heroId", chosen)
end

local function showCard(index, card)
  local id = BaseHeroDataMgr.Ids[index + 1]
  card.Text, card.Icon = BaseHeroDataMgr.FunGetById(id).name, Pictures.Hero(id)
  card:Controller("chosen").SelectedPage = id == chosen and "yes" or "no"
  card:Controller("leads").SelectedPage = id == leader() and "yes" or "no"
end

function Heroes.Open(view)
  chosen = leader()
  local list = view:Child("heroes")
  list.ItemShown = showCard
  list.ItemClicked = function(index)
    chosen = BaseHeroDataMgr.Ids[index + 1]
    Heroes.Update(view)
  end
  list.ItemCount = #BaseHeroDataMgr.Ids
  view:Child("lead").Clicked = function() makeLeader(view) end
end

function Heroes.Update(view)
  local hero = BaseHeroDataMgr.FunGetById(chosen)
  local skill = SkillMovieDataMgr.FunGetNameBySkillId(hero.bSkill)
  Pictures.ShowFigure(view:Child("figure"), "Model/Monster/" .. hero.figure, 175, FACING)
  view:Child("name").Text = hero.name
  view:Child("about").Text = hero.des
  view:Child("skill").Text = skill.name
  view:Child("skillAbout").Text = skill.des
  view:Controller("leads").SelectedPage = chosen == leader() and "yes" or "no"
  view:Child("heroes"):Refresh()
end

return Heroes
