-- What the player has, for the screens: the host's data managers keep it in step with the server.

Player = {
  -- What things cost, as the server says
  Rules = {},
}

-- Messages that only the scripts understand
local LINE_UP, RULES = 160, 161

local GUEST = "Guest"

function Player.Role()
  return GameHost.LuaHelper.GetRoleDataManager():getRoleData()
end

-- A guest has no name of his own, so he is called one in his language.
function Player.Name()
  return Player.Role().Name == GUEST and Text "home.guest" or Player.Role().Name
end

-- A server that is newer than this game may give corps that nobody here could show or lead into battle.
local function isKnown(corps)
  return corps and rawget(CorpsRows, corps.BaseId)
end

-- All corps of the player, the strongest first, and of equals the newest
function Player.AllCorps()
  local manager, all, strengths = GameHost.LuaHelper.GetCorpsDataManager(), {}, {}
  for index = 0, manager:getDictionaryCorpsDataCount() - 1 do
    local corps = manager:getCorpsDataByIndex(index)
    if isKnown(corps) then
      all[#all + 1], strengths[corps.CorpsId] = corps, require("Strength").OfCorps(corps)
    end
  end
  table.sort(all, function(a, b)
    local strength, other = strengths[a.CorpsId], strengths[b.CorpsId]
    return strength > other or strength == other and a.CorpsId > b.CorpsId
  end)
  return all
end

-- The player's corps of this kind, or nil
function Player.Corps(kind)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  for index = 0, manager:getDictionaryCorpsDataCount() - 1 do
    local corps = manager:getCorpsDataByIndex(index)
    if corps.BaseId == kind then
      return corps
    end
  end
end

-- The player's weapon of this kind, or nil
function Player.Weapon(kind)
  return GameHost.LuaHelper.GetWeaponDataManager():getListWeaponDataByBaseId(kind)
end

Player.WEAPON_PLACES = 4

local function isForgedFirst(a, b)
  return a.WeaponId < b.WeaponId
end

-- Those that go into battle: the ones of the highest level, and of equals those that were forged first. They keep their order when one
-- overtakes another.
function Player.MarchingWeapons()
  local weapons = {}
  for _, weapon in pairs(GameHost.LuaHelper.GetWeaponDataManager():getListWeaponData()) do
    weapons[#weapons + 1] = weapon.unLocked and weapon or nil
  end
  table.sort(weapons, function(a, b) return a.Lv > b.Lv or a.Lv == b.Lv and isForgedFirst(a, b) end)
  local marching = { unpack(weapons, 1, Player.WEAPON_PLACES) }
  table.sort(marching, isForgedFirst)
  return marching
end

-- The line-up: which corps stands in which of the twelve places

Player.PLACES = 12

local USED = 0

function Player.CorpsAt(slot)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  return manager:getCorpsDataById(manager:GetEmbatDataTid(USED, string.format("embattleFrame_%02d", slot)))
end

-- Whether anybody stands in the line-up
function Player.HasArmy()
  for slot = 1, Player.PLACES do
    if Player.CorpsAt(slot) then
      return true
    end
  end
end

-- The place of a corps, or nil
function Player.PlaceOf(corps)
  for slot = 1, Player.PLACES do
    local slotOfCorps = Player.CorpsAt(slot)
    if slotOfCorps and slotOfCorps.CorpsId == corps.CorpsId then
      return slot
    end
  end
end

-- Puts a corps, or nobody, into a place.
function Player.SetCorpsAt(slot, corps)
  GameHost.LuaHelper.GetCorpsDataManager():AddEmbattleData(USED, slot, corps and corps.CorpsId or 0)
end

-- Lets the server keep the line-up.
function Player.SaveLineUp()
  local slots = {}
  for slot = 1, Player.PLACES do
    local corps = Player.CorpsAt(slot)
    slots[slot] = corps and corps.CorpsId or 0
  end
  Server.Send(LINE_UP, "places", slots)
end

Server.AddListener(function(id, code, data)
  if id == RULES then
    Player.Rules = data
  elseif id == LINE_UP and code == 1 then
    for slot, corpsId in ipairs(data.places) do
      local corps = GameHost.LuaHelper.GetCorpsDataManager():getCorpsDataById(corpsId)
      Player.SetCorpsAt(slot, isKnown(corps) and corps)
    end
  end
end)
