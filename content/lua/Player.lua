-- The player's possessions and line-up, for the screens. The data come from the host's data managers, which the server keeps up to date.

Player = {
  -- Prices and limits, as sent by the server
  Rules = {},
}

-- Ids of messages that the host does not process
local LINE_UP, RULES = 160, 161

local GUEST = "Guest"

-- The host's role data: name, level, coins, gold …
function Player.Role()
  return GameHost.LuaHelper.GetRoleDataManager():getRoleData()
end

-- Returns the player's name; for a guest, the word for that in the current language.
function Player.Name()
  return Player.Role().Name == GUEST and Text "home.guest" or Player.Role().Name
end

-- Whether the game has the kind of this corps: a newer server may have others, which the game cannot show.
local function isKnown(corps)
  return corps and rawget(CorpsRows, corps.BaseId)
end

-- Returns all corps of the player, the strongest first; of equals, the newest.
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

-- Returns the player's corps of a kind, or nil.
function Player.Corps(kind)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  for index = 0, manager:getDictionaryCorpsDataCount() - 1 do
    local corps = manager:getCorpsDataByIndex(index)
    if corps.BaseId == kind then
      return corps
    end
  end
end

-- Returns the player's weapon of a kind, or nil.
function Player.Weapon(kind)
  return GameHost.LuaHelper.GetWeaponDataManager():getListWeaponDataByBaseId(kind)
end

Player.WEAPON_SLOTS = 4

local function isForgedFirst(a, b)
  return a.WeaponId < b.WeaponId
end

-- Returns the weapons that go into battle: the four of the highest level; of equals, those forged first. They are sorted by age, so their
-- order does not change when one overtakes another in level.
function Player.EquippedWeapons()
  local weapons = {}
  for _, weapon in pairs(GameHost.LuaHelper.GetWeaponDataManager():getListWeaponData()) do
    weapons[#weapons + 1] = weapon.unLocked and weapon or nil
  end
  table.sort(weapons, function(a, b) return a.Lv > b.Lv or a.Lv == b.Lv and isForgedFirst(a, b) end)
  local equipped = { unpack(weapons, 1, Player.WEAPON_SLOTS) }
  table.sort(equipped, isForgedFirst)
  return equipped
end

-- The line-up: corps in slots 1 to 12, four to a rank from the front

Player.SLOTS = 12

local ACTIVE_LINE_UP = 0

-- Returns the corps in a slot, or nil.
function Player.CorpsAt(slot)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  return manager:getCorpsDataById(manager:GetEmbatDataTid(ACTIVE_LINE_UP, string.format("embattleFrame_%02d", slot)))
end

-- Returns whether the line-up has any corps.
function Player.HasArmy()
  for slot = 1, Player.SLOTS do
    if Player.CorpsAt(slot) then
      return true
    end
  end
end

-- Returns the slot of a corps, or nil if it is not in the line-up.
function Player.SlotOf(corps)
  for slot = 1, Player.SLOTS do
    local slotOfCorps = Player.CorpsAt(slot)
    if slotOfCorps and slotOfCorps.CorpsId == corps.CorpsId then
      return slot
    end
  end
end

-- Puts a corps into a slot, or empties the slot if the corps is nil. Call SaveLineUp afterwards.
function Player.SetCorpsAt(slot, corps)
  GameHost.LuaHelper.GetCorpsDataManager():AddEmbattleData(ACTIVE_LINE_UP, slot, corps and corps.CorpsId or 0)
end

-- Sends the line-up to the server, which stores it.
function Player.SaveLineUp()
  local slots = {}
  for slot = 1, Player.SLOTS do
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
