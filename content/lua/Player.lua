-- What the player has, for the screens: the host's data managers keep it in step with the server.

Player = {}

function Player.Role()
  return GameHost.LuaHelper.GetRoleDataManager():getRoleData()
end

-- The player's corps of this kind, or nil
function Player.Corps(kind)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  for i = 0, manager:getDictionaryCorpsDataCount() - 1 do
    local corps = manager:getCorpsDataByIndex(i)
    if corps.BaseId == kind then
      return corps
    end
  end
end

-- The player's weapon of this kind, or nil
function Player.Weapon(kind)
  return GameHost.LuaHelper.GetWeaponDataManager():getListWeaponDataByBaseId(kind)
end

function Player.CorpsPicture(kind)
  return "clientpic://other/corps/" .. kind.picture .. ".png"
end

function Player.HeroPicture(id)
  local hero = BaseHeroDataMgr.FunGetById(id)
  return hero and "clientpic://other/heroes/" .. hero.model .. ".png" or "ui://Common/icons/person"
end

-- The line-up: which corps stands in which of the twelve places

local LINE_UP = 160
local USED = 0
local PLACES = 12

function Player.CorpsAt(place)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  return manager:getCorpsDataById(manager:GetEmbatDataTid(USED, string.format("embattleFrame_%02d", place)))
end

-- Puts a corps into a place, or nobody, and tells the server.
function Player.SetCorpsAt(place, corps)
  GameHost.LuaHelper.GetCorpsDataManager():AddEmbattleData(USED, place, corps and corps.CorpsId or 0)
  local places = {}
  for i = 1, PLACES do
    local there = Player.CorpsAt(i)
    places[i] = there and there.CorpsId or 0
  end
  Server.Ask(LINE_UP, nil, "places", places)
end

Server.Listen(function(id, code, data)
  if id == LINE_UP and data then
    for place, corpsId in ipairs(data.places) do
      GameHost.LuaHelper.GetCorpsDataManager():AddEmbattleData(USED, place, corpsId)
    end
  end
end)

local KIND_ICONS = { "sword", "shield", "fast", "bow", "staff" }

-- Fills a card of the package's "CorpsCard".
function Player.ShowCorps(card, id)
  local kind, corps = BaseCorpsDataMgr.FunGetById(id), Player.Corps(id)
  card.Icon = Player.CorpsPicture(kind)
  card.Text = Text("corps." .. id .. ".name")
  card:Child("kind").Icon = "ui://Common/icons/" .. KIND_ICONS[kind.type]
  card:Child("level").Text = corps and Text("corps.level", corps.Lv) or ""
  card:Controller("own").SelectedPage = corps and "yes" or "no"
end
