-- The battlefields. Each has a ground, the template of the same name in "resources/Map/battlefield/bgx", and obstacles: templates of
-- "resources/Map/battlefield/object", as { name, x, z, turn, size }. The player's army starts in the west, where x is negative.

local Fields = {}

Fields.All = {
  -- Without obstacles
  meadow = {},
  embers = {},
  -- Places of the floor Greenvale. Their scenery stands outside the battle area.
  farmland = {}, woodland = {}, bridge = {}, mine = {}, hollow = {}, camp = {},
  -- Ruins of a town between the armies, with three ways through
  ruins = {
    { "ruin", 0, 10.5, 50 }, { "ruin", 0, -10.5, 310 },
    { "pillar", -3, 25 }, { "pillar", 3.5, 27, 40, 0.8 }, { "pillar", 3, -24, 10, 0.9 }, { "pillar", -3.5, -26, 70, 0.7 },
  },
  -- Crags narrow the centre to a pass, and another crag divides that.
  pass = {
    { "crag", 0, 0, 20, 0.8 },
    { "crag", 1, 24, 100, 1.7 }, { "crag", -5, 30, 200, 2.1 }, { "crag", 8, 31, 310, 1.5 },
    { "crag", -1, -24, 250, 1.3 }, { "crag", 3, -29, 40, 1.2 },
  },
}

-- Size of the walkable area in world units. The battle finds soldiers only within 64 units of the centre, and the terrain rises outside
-- this area.
local WIDTH, DEPTH = 116, 62

-- Slots of the line-up: number per rank, distance between them, and distance of the first rank from the centre
local RANK, GAP, FRONT = 4, 10.5, 15

local function config()
  return GameHost.LuaHelper.GetConfigManager()
end

-- Creates a record of a host class with these values. "at" = { x, z } and "turn" set its position and rotation; other values that are
-- tables are skipped.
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

-- A record for an object on the map. "size" is a factor, 1 by default.
local function propAt(name, x, z, turn, size)
  size = size or 1
  return Fields.Record(GameHost.BattleMap_Kid, { name = name, x = x, z = z, ry = turn, sx = size, sy = size, sz = size })
end

-- Registers the positions of the slots, 1 to 12 for one camp and 13 to 24 for the other. Each camp's positions are relative to the
-- direction in which it faces.
function Fields.RegisterSlots()
  local layout = Fields.Record(GameHost.MilitaryDeployment, { embattle_id = 1 })
  for number = 1, 2 * Player.SLOTS do
    local slot = (number - 1) % Player.SLOTS
    local at = { (slot % RANK - (RANK - 1) / 2) * GAP, -FRONT - math.floor(slot / RANK) * GAP }
    layout.MilitaryDeployment_KidDic:Add(number, Fields.Record(GameHost.MilitaryDeployment_Kid, { at = at }))
  end
  config():AddBattleBaseTdot(layout)
end

-- Registers a battlefield with the traps and buildings of one battle, under the battle's id.
function Fields.Register(id, name, traps, buildings)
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
