-- The heroes. One of them leads the army and casts his skill in battle.

local Heroes = {}

local LEAD = 351

local function showCard(index, card)
  local hero = BaseHeroDataMgr.FunGetById(BaseHeroDataMgr.Ids[index + 1])
  local skill = SkillMovieDataMgr.FunGetNameBySkillId(hero.battleSkill)
  Pictures.ShowFigure(card:Child("figure"), "Model/Monster/" .. hero.figure, 106, 200)
  card.Text = hero.name
  card:Child("about").Text = hero.des
  card:Child("skill").Text = skill.name
  card:Child("skillAbout").Text = skill.des
  card:Controller("leads").SelectedPage = GameHost.LuaHelper.GetGodsDataManager().CurGodId == hero.id and "yes" or "no"
  card:Child("lead").Clicked = function()
    Server.Ask(LEAD, nil, "heroId", hero.id)
  end
end

function Heroes.Open(view)
  local list = view:Child("heroes")
  list.ItemShown = showCard
  list.ItemCount = #BaseHeroDataMgr.Ids
end

function Heroes.Update(view)
  view:Child("heroes"):Refresh()
end

return Heroes
