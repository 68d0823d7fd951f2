-- The heroes. One of them leads the army and casts his skill in battle.

local Heroes = {}

local LEAD = 351
local CARD = "ui://Home/HeroCard"
local FACING, CHEERING = 200, 14

-- Where the middle of the carousel begins, and how far its cards are apart
local MIDDLE, APART = 153, 170

local chosen

local function leader()
  return GameHost.LuaHelper.GetGodsDataManager().CurGodId
end

local function lead(view)
  Screens.Ask(LEAD, function()
    Sound.Play "reward"
    view:Child("figure"):PlayAnimation(CHEERING, false)
    view:Child("figure"):SetRotationTween({ x = 0, y = FACING, z = 0 }, 0.3, nil)
  end, "heroId", chosen)
end

function Heroes.Open(view)
  chosen = leader()
  local carousel, ids = view:Child("heroes"), BaseHeroDataMgr.Ids
  for place, id in ipairs(ids) do
    local card = carousel:AddItemFromPool(CARD)
    card.Tag, card.Text, card.Icon = place - 1, BaseHeroDataMgr.FunGetById(id).name, Pictures.Hero(id)
    card.Clicked = function()
      chosen = id
      Heroes.Update(view)
    end
  end
  carousel.MoveOffset = MIDDLE - APART * math.floor((#ids - 3) / 2)
  carousel:MoveItem()
  view:Child("lead").Clicked = function() lead(view) end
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
  for place, id in ipairs(BaseHeroDataMgr.Ids) do
    local card = view:Child("heroes").Children[place - 1]
    card:Controller("chosen").SelectedPage = id == chosen and "yes" or "no"
    card:Controller("leads").SelectedPage = id == leader() and "yes" or "no"
  end
end

return Heroes
