-- The kinds of terrain on the world map, numbered as in the builder. "field" is the battlefield there, if it is not the default.

local KINDS = {
  [0] = { name = "water", isWater = true },
  { name = "meadow" },
  { name = "forest" },
  { name = "mountain", field = "pass" },
  { name = "desert", field = "ruins" },
  { name = "snow", field = "pass" },
  { name = "marsh" },
}

-- Returns the terrain at a point { x, z }.
return function(point)
  return KINDS[SlgCamAreaCheckBehaviour.GetGroundCellType(math.floor(point.x), math.floor(point.z))] or KINDS[0]
end
