-- The buildings of the city. "name" is that of the scene object in "scenes/City.scene", "icon" is shown next to the building's name, and
-- open() is called when the player has touched it; it returns false if that has failed.

local function screen(name)
  return function() return Screens.Show(name) end
end

local function challenge(name)
  return function() return Challenges.Open(name) end
end

local Buildings = {
  { name = "chengbao", icon = "crown", open = screen "Heroes", zoom = 6 },
  { name = "corps", icon = "corps", open = screen "Corps" },
  { name = "recruit", icon = "plus", open = screen "Recruit" },
  { name = "weapons", icon = "sword", open = screen "Weapons" },
  { name = "lineUp", icon = "flag", open = screen "LineUp" },
  { name = "campaign", icon = "battle", open = function() Campaign.Enter() end },
  { name = "world", icon = "map", open = function() World.Open() end },
  { name = "arena", icon = "trophy", open = challenge "arena" },
  { name = "tower", icon = "star", open = challenge "tower" },
  { name = "boss", icon = "skull", open = challenge "boss" },
  { name = "defence", icon = "shield", open = challenge "gate" },
}

for id, building in ipairs(Buildings) do
  building.id, building.zoom = id, building.zoom or 9
  Buildings[building.name] = building
end

-- Functions that the host calls

BaseBuildingDataMgr = {}

function BaseBuildingDataMgr.FungetLength()
  return { lenght = #Buildings }
end

function BaseBuildingDataMgr.FunGetByIndex(id)
  return { objectName = Buildings[id].name, id = id, type = id, zoom = Buildings[id].zoom }
end

return Buildings
