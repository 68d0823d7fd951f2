-- The land of the world map, the camera over it, and the making of things on it. Points are { x, z }, in squares.

local Map = {}

local TERRAIN_LAYERS = bit.lshift(1, 8)

-- Half the height of the picture
local DEFAULT_SIZE, MIN_SIZE, MAX_DISTANCE = 7, 4, 11

-- The middle of the picture stays so far from the edge of the world.
local MARGIN = 14

-- How fast the map loses the speed of a fling, in widths of the screen per second²
local BRAKE = 2.5

-- The host loads one block of the land in a frame. That is enough until the picture moves farther than this between two frames.
local STRIDE = 1

-- What is farther than this from the middle of the picture is made only when the camera comes nearer.
local NEAR = 45

local MAX_RADIUS = 1.1
local LINE_LIFT = 6

local root, camera, streamer, whenMoved, lastCentre
local size = DEFAULT_SIZE

function Map.Objects()
  return GameHost.LuaHelper.GetSlgObjectManager()
end

-- A point as the host takes it
function Map.Vector(point, height)
  return { x = point.x, y = height or 0, z = point.z }
end

function Map.Distance(from, to)
  return math.sqrt((to.x - from.x) ^ 2 + (to.z - from.z) ^ 2)
end

local function notifyMoved(isDragged)
  local centre = camera:GetCenterPoint()
  if not lastCentre or Map.Distance(lastCentre, centre) > STRIDE then
    streamer:UpdateImmediately()
  end
  lastCentre = centre
  Map.Objects():SetCenterVec(centre.x, centre.z)
  whenMoved(centre, isDragged)
end

-- Calls moved(centre, isDragged) whenever the camera has moved.
function Map.Open(moved)
  root, whenMoved, lastCentre = Map.Objects():CreateObject "World/Map", moved, nil
  local eye = root:Child "Main Camera"
  camera, streamer = eye:Get(SlgTouchController), eye:Get(SlgCamAreaCheckBehaviour)
  local layout = streamer:GetSceneData()
  local far = { x = layout.size.x * layout.cellSize.x - MARGIN, y = layout.size.y * layout.cellSize.y - MARGIN }
  camera:SetVisibleVec({ x = MARGIN, y = MARGIN }, far)
  camera._dragAttenuationScreen = BRAKE
  camera:SetCameraSize(size, MIN_SIZE, MAX_DISTANCE)
  camera:SetCameraListener(function() notifyMoved(true) end, function(_, newSize) size = newSize end)
  SlgObjectManager.LOADZONE = NEAR
end

-- The map takes no more touches, and what was asked for and is not there yet does not turn up in the next scene.
function Map.Close()
  if Exists(camera) then
    camera.Enabled = false
  end
  Map.Objects():RemoveAllAsync()
end

-- Brings a point into the middle of the picture.
function Map.Show(point)
  local centre, eye = camera:GetCenterPoint(), camera.Owner.Position
  camera:SetCameraPosition { x = eye.x + point.x - centre.x, y = eye.y, z = eye.z + point.z - centre.z }
  notifyMoved(false)
end

-- Where a point is seen, in the measure of the screens
function Map.OnScreen(point)
  return SlgMathUtil.World2UiObjPoint(Engine.Camera.Main, Map.Vector(point), nil)
end

-- Whether an object at a point would be in view, at least partly
function Map.IsInView(point)
  local MARGIN, PITCH = 2, math.rad(45)
  local centre, aspect = camera:GetCenterPoint(), Engine.Screen.Width / Engine.Screen.Height
  return math.abs(point.x - centre.x) < size * aspect + MARGIN and math.abs(point.z - centre.z) < size / math.sin(PITCH) + MARGIN
end

-- Makes a template of "resources/World" at a point.
function Map.PlaceObject(template, point, height)
  local made = Map.Objects():CreateObject("World/" .. template)
  made.Parent, made.Position = root, Map.Vector(point, height)
  return made
end

-- The same as soon as the camera is near; then appeared(object).
function Map.PlaceWhenNear(template, key, point, onAppeared)
  Map.Objects():CreateObjectAsync("World/" .. template, key, point.x, point.z, function(made)
    made.Name, made.Parent, made.Position = key, root, Map.Vector(point)
    onAppeared(made)
  end)
end

-- Harmless for nothing
function Map.Remove(object)
  if Exists(object) then
    Map.Objects():ReleaseObject(object)
  end
end

-- Puts a figure of "Model/Monster" below an object, dressed like its child "Colours"; place is { x, z, size }.
function Map.AddFigure(parent, name, position)
  local figure = Map.Objects():CreateObject("Model/Monster/" .. name)
  figure.Parent, figure.LocalPosition = parent, Map.Vector(position)
  figure.LocalScale = { x = position.size, y = position.size, z = position.size }
  figure:Get(Engine.ModelRenderer).SharedMaterial = parent:Child("Colours"):Get(Engine.ModelRenderer).SharedMaterial
  return figure
end

local function soldierOf(kind)
  return BaseSoldierDataMgr.FunGetById(BaseCorpsDataMgr.FunGetById(kind).soldier1)
end

-- Has the soldiers of these kinds of corps read in the background, so that the map does not stutter for them; then fetched().
function Map.Fetch(kinds, onFetched)
  local paths = System.Collections.List_string.New()
  for _, kind in ipairs(kinds) do
    paths:Add("Model/Monster/" .. soldierOf(kind).figure)
  end
  ResManager.ResourceLoad.PreloadResource(paths, false, "world", onFetched)
end

-- As AddFigure, for a soldier of a kind of corps. Giants are shrunk to fit in.
function Map.AddSoldier(parent, kind, position)
  local soldier = soldierOf(kind)
  local size = position.size / math.max(1, soldier.radius / MAX_RADIUS)
  return Map.AddFigure(parent, soldier.figure, { x = position.x, z = position.z, size = size })
end

-- Lays a line from one point to another. It is brought towards the camera, which looks down at 45 degrees: so it stays where it is in
-- the picture, and no hill hides it.
function Map.Stretch(line, from, to)
  local function onSurface(point) return { x = point.x, y = LINE_LIFT, z = point.z - LINE_LIFT } end
  line:Get(GameHost.MoveLine):SetLine(onSurface(from), onSurface(to))
end

-- Hides what grows around a point.
function Map.Clear(point)
  for x = -2, 1 do
    for z = -3, 1 do
      streamer:HideObjInPosition(point.x + x, point.z + z)
    end
  end
end

-- 0 where the land is not loaded
function Map.HeightAt(point)
  local isLand, hit = Engine.Game.Current.Physics:CastLine(Map.Vector(point, 20), Map.Vector(point, -5), TERRAIN_LAYERS)
  return isLand and hit.Point.y or 0
end

return Map
