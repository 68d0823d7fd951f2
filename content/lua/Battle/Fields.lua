-- The battlefields. Each has its ground, a template of "resources/Map/battlefield/bgx", and things that stand in the soldiers' way:
-- templates of "resources/Map/battlefield/object", as { name, x, z, turn, size }. The player comes from the west, where x is below 0.

local Fields = {}

Fields.All = {
  -- Open all over
  meadow = {},
  embers = {},
  -- The places of Greenvale; what they have stands around the battle.
  farmland = {}, woodland = {}, bridge = {}, mine = {}, hollow = {}, camp = {},
  -- What is left of a town lies between the armies, with three ways through it.
  ruins = {
    { "ruin", 0, 10.5, 50 }, { "ruin", 0, -10.5, 310 },
    { "pillar", -3, 25 }, { "pillar", 3.5, 27, 40, 0.8 }, { "pillar", 3, -24, 10, 0.9 }, { "pillar", -3.5, -26, 70, 0.7 },
  },
  -- Crags narrow the middle to a pass, and one splits it.
  pass = {
    { "crag", 0, 0, 20, 0.8 },
    { "crag", 1, 24, 100, 1.7 }, { "crag", -5, 30, 200, 2.1 }, { "crag", 8, 31, 310, 1.5 },
    { "crag", -1, -24, 250, 1.3 }, { "crag", 3, -29, 40, 1.2 },
  },
}

-- Soldiers are found only within 64 steps of the middle, and the ground rises behind this.
local WIDTH, DEPTH = 116, 62

-- The frames: four to a rank, so far apart, the first rank so far from the middle.
local RANK, GAP, FRONT = 4, 10.5, 15

local function config()
  return GameHost.LuaHelper.GetConfigManager()
end

-- A record of the host with these plain values. "at" and "turn" place it on the ground.
function Fields.Record(class, values)
  local record = class.New()
  for key, value in pairs(values) do
    if key == "at" then
      record.x, record.z = value[1], value[2]
    elseif type(value) ~= "table" then
      record[key == "turn" and "ry" or key] = value
    end
  end
  return record
end

local function propAt(name, x, z, turn, size)
  size = size or 1
  return Fields.Record(GameHost.BattleMap_Kid, { name = name, x = x, z = z, ry = turn, sx = size, sy = size, sz = size })
end

-- Both armies stand alike, each as it looks towards the other.
function Fields.HandInFrames()
  local layout = Fields.Record(GameHost.MilitaryDeployment, { embattle_id = 1 })
  for number = 1, 2 * Player.PLACES do
    local slot = (number - 1) % Player.PLACES
    local at = { (slot % RANK - (RANK - 1) / 2) * GAP, -FRONT - math.floor(slot / RANK) * GAP }
    layout.MilitaryDeployment_KidDic:Add(number, Fields.Record(GameHost.MilitaryDeployment_Kid, { at = at }))
  end
  config():AddBattleBaseTdot(layout)
end

-- Tells the host of a field with the traps and buildings of one battle, under that battle's number.
function Fields.HandIn(id, name, traps, buildings)
  local map = Fields.Record(GameHost.BattleMap, { mapid = id })
  map.BattleMap_Kid_Surfaces_Dic:Add(1, propAt(name))
  map.BattleMap_Kid_BoxColliders_Dic:Add(1, Fields.Record(GameHost.BattleMap_Kid, { name = "floor", sx = WIDTH, sy = 1, sz = DEPTH }))
  for i, object in ipairs(Fields.All[name]) do
    map.BattleMap_Kid_Objects_Dic:Add(i, propAt(unpack(object, 1, 5)))
  end
  config():AddBattleTerrain(map)

  local ambush = Fields.Record(GameHost.Ambush, { ambush_id = id })
  for i, trap in ipairs(traps) do
    ambush.Ambush_Kid_Dic:Add(i, Fields.Record(GameHost.Ambush_Kid, trap))
  end
  config():AddBattleAmbush(ambush)

  local town = Fields.Record(GameHost.BuildingsData, { mapid = id })
  for i, building in ipairs(buildings) do
    town.buildingDataInfoDic:Add(i, Fields.Record(GameHost.BuildingDataInfo, building))
  end
  config():AddBattleBuilding(town)
end

return Fields
