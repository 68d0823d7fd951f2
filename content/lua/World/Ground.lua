-- The kinds of ground on the world map, in the order in which the builder numbers them, and the fields on which one fights there.

local KINDS = {
  [0] = { name = "water", isWater = true },
  { name = "meadow" },
  { name = "forest" },
  { name = "mountain", field = "pass" },
  { name = "desert", field = "ruins" },
  { name = "snow", field = "pass" },
  { name = "marsh" },
}

-- The kind at a point { x, z }
return function(point)
  return KINDS[SlgCamAreaCheckBehaviour.GetGroundCellType(math.floor(point.x), math.floor(point.z))] or KINDS[0]
end
