-- The world map: its terrain, its camera, and the objects on it. Points are { x, z }, in squares.

local Map = {}

local TERRAIN_LAYERS = bit.lshift(1, 8)

-- Half the height of the visible area: initially, and its range
local DEFAULT_SIZE, MIN_SIZE, MAX_SIZE = 7, 4, 11

-- Angle at which the camera looks down
local PITCH = math.rad(45)

-- Distance that places in view should keep from its sides, and from its upper and lower end, where the screen has its header and buttons
local SIDE_MARGIN, END_MARGIN = 1.5, 4

-- Minimum distance from the centre of the view to the edge of the world
local MARGIN = 14

-- Deceleration after a drag, in screen widths per second²
local BRAKE = 2.5

-- The host loads one block of terrain per frame. That is not enough if the view moves farther than this between two frames.
local MAX_VIEW_STEP = 1

-- Objects farther than this from the centre of the view are created only when the camera comes nearer.
local CREATION_DISTANCE = 45

-- Maximum radius of a soldier at normal size, and the height of lines above the ground
local MAX_RADIUS = 1.1
local LINE_LIFT = 6

local root, camera, streamer, whenMoved, lastCentre
local size = DEFAULT_SIZE

-- The host's SlgObjectManager, which creates and pools objects on the map
function Map.Objects()
  return GameHost.LuaHelper.GetSlgObjectManager()
end

-- Converts a point to a vector of the host.
function Map.Vector(point, height)
  return { x = point.x, y = height or 0, z = point.z }
end

function Map.Distance(from, to)
  return math.sqrt((to.x - from.x) ^ 2 + (to.z - from.z) ^ 2)
end

local function notifyMoved(isDragged)
  local centre = camera:GetCenterPoint()
  if not lastCentre or Map.Distance(lastCentre, centre) > MAX_VIEW_STEP then
    streamer:UpdateImmediately()
  end
  lastCentre = centre
  Map.Objects():SetCenterVec(centre.x, centre.z)
  whenMoved(centre, isDragged)
end

-- Opens the map. Calls moved(centre, isDragged) whenever the camera has moved.
function Map.Open(moved)
  root, whenMoved, lastCentre = Map.Objects():CreateObject "World/Map", moved, nil
  local eye = root:Child "Main Camera"
  camera, streamer = eye:Get(SlgTouchController), eye:Get(SlgCamAreaCheckBehaviour)
  local layout = streamer:GetSceneData()
  local far = { x = layout.size.x * layout.cellSize.x - MARGIN, y = layout.size.y * layout.cellSize.y - MARGIN }
  camera:SetVisibleVec({ x = MARGIN, y = MARGIN }, far)
  camera._dragAttenuationScreen = BRAKE
  camera:SetCameraSize(size, MIN_SIZE, MAX_SIZE)
  camera:SetCameraListener(function() notifyMoved(true) end, function(_, newSize) size = newSize end)
  SlgObjectManager.LOADZONE = CREATION_DISTANCE
end

-- Disables input on the map and cancels the creation of objects, which would otherwise appear in the next scene.
function Map.Close()
  if Exists(camera) then
    camera.Enabled = false
  end
  ResManager.ResourceLoad.StopPreloadByName "world"
  Map.Objects():RemoveAllAsync()
end

-- Centres the view on a point.
function Map.CentreOn(point)
  local centre, eye = camera:GetCenterPoint(), camera.Owner.Position
  camera:SetCameraPosition { x = eye.x + point.x - centre.x, y = eye.y, z = eye.z + point.z - centre.z }
  notifyMoved(false)
end

-- Returns half the height of the view that shows two points this far from its centre, with their surroundings and clear of the screen's
-- header and footer.
local function sizeToShow(x, z)
  local aspect = Engine.Screen.Width / Engine.Screen.Height
  return math.max((math.abs(x) + SIDE_MARGIN) / aspect, (math.abs(z) + END_MARGIN) * math.sin(PITCH))
end

-- Centres the view on a point. If none of the others is in view there, moves it halfway to one of them and zooms out as far as necessary.
function Map.CentreNear(point, others)
  local nearest, smallest = nil, MAX_SIZE
  for _, other in ipairs(others) do
    local x, z = other.x - point.x, other.z - point.z
    if sizeToShow(x, z) <= size then return Map.CentreOn(point) end
    if sizeToShow(x / 2, z / 2) < smallest then
      nearest, smallest = other, sizeToShow(x / 2, z / 2)
    end
  end
  if not nearest then return Map.CentreOn(point) end
  camera:SetCameraSize(math.max(size, smallest))
  Map.CentreOn { x = (point.x + nearest.x) / 2, z = (point.z + nearest.z) / 2 }
end

-- Returns the position of a point on the screen, in the coordinates of the interface.
function Map.ToScreen(point)
  return SlgMathUtil.World2UiObjPoint(Engine.Camera.Main, Map.Vector(point), nil)
end

-- Returns whether an object at a point would be at least partly visible.
function Map.IsInView(point)
  local MARGIN = 2
  local centre, aspect = camera:GetCenterPoint(), Engine.Screen.Width / Engine.Screen.Height
  return math.abs(point.x - centre.x) < size * aspect + MARGIN and math.abs(point.z - centre.z) < size / math.sin(PITCH) + MARGIN
end

-- Creates an object from a template of "resources/World" at a point.
function Map.PlaceObject(template, point, height)
  local made = Map.Objects():CreateObject("World/" .. template)
  made.Parent, made.Position = root, Map.Vector(point, height)
  return made
end

-- Like Map.PlaceObject, but creates the object only when the camera is near, then calls onAppeared(object). "key" becomes its name.
function Map.PlaceWhenNear(template, key, point, onAppeared)
  Map.Objects():CreateObjectAsync("World/" .. template, key, point.x, point.z, function(made)
    made.Name, made.Parent, made.Position = key, root, Map.Vector(point)
    onAppeared(made)
  end)
end

-- Returns an object to the pool. Does nothing for nil.
function Map.Remove(object)
  if Exists(object) then
    Map.Objects():ReleaseObject(object)
  end
end

-- Adds a figure of "Model/Monster" to an object, with the material of the object's child "Colours". "position" is { x, z, size }.
function Map.AddFigure(parent, name, position)
  local figure = Map.Objects():CreateObject("Model/Monster/" .. name)
  figure.Parent, figure.LocalPosition = parent, Map.Vector(position)
  figure.LocalScale = { x = position.size, y = position.size, z = position.size }
  figure:Get(Engine.ModelRenderer).SharedMaterial = parent:Child("Colours"):Get(Engine.ModelRenderer).SharedMaterial
  return figure
end

-- The common soldier of a kind of corps
local function soldierOf(kind)
  return BaseSoldierDataMgr.FunGetById(BaseCorpsDataMgr.FunGetById(kind).soldier1)
end

-- Loads the models of these kinds of corps in the background, which avoids stuttering when they are added; then calls onLoaded().
function Map.PreloadModels(kinds, onLoaded)
  local paths = System.Collections.List_string.New()
  for _, kind in ipairs(kinds) do
    paths:Add("Model/Monster/" .. soldierOf(kind).figure)
  end
  ResManager.ResourceLoad.PreloadResource(paths, false, "world", onLoaded)
end

-- Like Map.AddFigure, for a soldier of a kind of corps. Giants are scaled down to fit.
function Map.AddSoldier(parent, kind, position)
  local soldier = soldierOf(kind)
  local size = position.size / math.max(1, soldier.radius / MAX_RADIUS)
  return Map.AddFigure(parent, soldier.figure, { x = position.x, z = position.z, size = size })
end

-- Draws a line from one point to another. It is raised towards the camera, which looks down at 45 degrees, so that no hill hides it and its
-- position on the screen stays the same.
function Map.DrawLine(line, from, to)
  local function onSurface(point) return { x = point.x, y = LINE_LIFT, z = point.z - LINE_LIFT } end
  line:Get(GameHost.MoveLine):SetLine(onSurface(from), onSurface(to))
end

-- Hides the plants in the squares around a point.
function Map.HidePlants(point)
  for x = -2, 1 do
    for z = -3, 1 do
      streamer:HideObjInPosition(point.x + x, point.z + z)
    end
  end
end

-- Returns the height of the terrain; 0 where it is not loaded.
function Map.HeightAt(point)
  local isLand, hit = Engine.Game.Current.Physics:CastLine(Map.Vector(point, 20), Map.Vector(point, -5), TERRAIN_LAYERS)
  return isLand and hit.Point.y or 0
end

return Map
