-- The heroes. One of them leads the army and casts its skill in battle.

local Heroes = {}

local LEAD = 351

local function showCard(index, card)
  local id = BaseHeroDataMgr.Ids[index + 1]
  local skill = BaseHeroSkillDataMgr.FunGetById(BaseHeroDataMgr.FunGetById(id).skill)
  local gods = GameHost.LuaHelper.GetGodsDataManager()
  card.Icon = Player.HeroPicture(id)
  card.Text = Text("hero." .. id .. ".name")
  card:Child("skill").Text = Text("skill." .. skill.affectBattle .. ".name")
  card:Child("about").Text = Text("hero." .. id .. ".about")
  card:Controller("leads").SelectedPage = gods.CurGodId == id and "yes" or "no"
  card:Child("lead").Clicked = function()
    Server.Ask(LEAD, nil, "heroId", id)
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
