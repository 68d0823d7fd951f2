-- How the player looks at the city: one finger drags it, the wheel or two fingers zoom.

local CityCamera = {}

local OWN_VIEW = 0
local PITCH, NEAR, FAR = 40, 3, 150

-- Degrees that the camera's lens opens, and what a pixel between two fingers changes about that
local MIN_FIELD_OF_VIEW, MAX_FIELD_OF_VIEW, PER_PIXEL = 16, 44, 0.035

-- A finger that strays farther, in pixels, drags and does not tap.
local MAX_TAP_DISTANCE = 14

-- A point counts as visible at this distance from the sides of the screen, and between these fractions of its height.
local SIDE, TOP, BOTTOM = 130, 0.25, 0.83

-- Rate at which the camera approaches its target, per second
local GLIDE_RATE = 4

local PHASES = { [Engine.TouchPhase.Began] = 1, [Engine.TouchPhase.Moved] = 2, [Engine.TouchPhase.Ended] = 3 }

-- They outlast the scene: the player finds the city as he left it.
local place, lens = { x = 20.2, y = 20, z = -14.8 }, 39

local camera, manager, dragging
local tapStart, spread

-- A point of the city to bring into view, and then the camera position that shows it
local toReveal, glideTarget

local function distance(a, b)
  return math.sqrt((a.x - b.x) ^ 2 + (a.y - b.y) ^ 2)
end

-- Sets the view up in a city that was just loaded, and gives its camera.
function CityCamera.Begin()
  local city = Engine.SceneObject.Find "MainCity"
  local eye = city:Child "Main Camera"
  manager, camera, dragging = city:Get(BuildManager), eye:Get(Engine.Camera), eye:Get(MainCityTouchController)
  dragging._dragAccelerateScreen, dragging._dragAttenuationScreen = 30, 2.5
  dragging:SetCameraMoveBegin(City.Interrupt)
  dragging:SetCameraMoveCall(CityCamera.SavePosition)
  manager.cameraPos[OWN_VIEW] = place
  manager.cameraRotation[OWN_VIEW] = { x = PITCH, y = 0, z = 0 }
  manager.cameraValue[OWN_VIEW] = { x = lens, y = NEAR, z = FAR }
  return camera
end

-- Notes where the player has dragged the camera.
function CityCamera.SavePosition()
  manager:SaveCamera()
  place = camera.Owner.Position
end

-- Stops the camera, whether it glides after a drag or to reveal something.
function CityCamera.Stop()
  dragging.stopCameraMove, toReveal, glideTarget = true, nil, nil
end

-- Back from a visit to a building.
function CityCamera.Restore()
  manager.cameraValue[OWN_VIEW] = { x = lens, y = NEAR, z = FAR }
  manager:ChangeCamera(OWN_VIEW)
end

-- Where a point of the city is seen in a part of the interface
function CityCamera.IsVisible(point, within)
  return SlgMathUtil.World2UiObjPoint(camera, point, within)
end

-- Brings a point of the city into view as soon as no finger is on the screen.
function CityCamera.Reveal(point)
  toReveal, glideTarget = point, nil
end

local function groundUnder(x, y)
  local scale = Engine.Game.Current.Ui.ContentScale
  return dragging:probeGround(camera:RayThrough { x = x * scale, y = Engine.Screen.Height - y * scale })
end

-- The camera position from which the point is visible; nil if it is visible now.
local function positionToShow(point)
  local root = Engine.Game.Current.Ui
  local seen = CityCamera.IsVisible(point, root)
  local x = math.max(SIDE, math.min(seen.x, root.Width - SIDE))
  local y = math.max(TOP * root.Height, math.min(seen.y, BOTTOM * root.Height))
  if x == seen.x and y == seen.y then return end
  local from, to, position = groundUnder(x, y), groundUnder(seen.x, seen.y), camera.Owner.Position
  return {
    x = math.max(dragging.borderRight, math.min(position.x + to.x - from.x, dragging.borderLeft)),
    y = position.y,
    z = math.max(dragging.borderBottom, math.min(position.z + to.z - from.z, dragging.borderTop)),
  }
end

local function reveal()
  if toReveal then
    local point = toReveal
    CityCamera.Stop()
    glideTarget = positionToShow(point)
  end
  if glideTarget then
    local position, fraction = camera.Owner.Position, 1 - math.exp(-GLIDE_RATE * Engine.Time.RealDelta)
    local x, z = glideTarget.x - position.x, glideTarget.z - position.z
    if math.abs(x) + math.abs(z) < 0.02 then glideTarget, fraction = nil, 1 end
    camera.Owner.Position = { x = position.x + x * fraction, y = position.y, z = position.z + z * fraction }
    CityCamera.SavePosition()
  end
end

-- Whether the last finger landed on the city itself and stayed there; true only once for each.
function CityCamera.ConsumeTap()
  local isTap = tapStart ~= nil
  tapStart = nil
  return isTap
end

local function pinch(first, second)
  local now = distance(first.Position, second.Position)
  if spread and second.Phase ~= Engine.TouchPhase.Began then
    lens = math.max(MIN_FIELD_OF_VIEW, math.min(MAX_FIELD_OF_VIEW, lens - (now - spread) * PER_PIXEL))
  end
  spread, tapStart = now, nil
end

local function handleTouch(touch)
  local at = touch.Position
  dragging:DealTouchEvent(touch.Finger, { x = at.x, y = Engine.Screen.Height - at.y }, PHASES[touch.Phase] or 0)
  if touch.Phase == Engine.TouchPhase.Began then
    tapStart = not Engine.Game.Current.Ui:UnderScreen(at) and at or nil
  elseif tapStart and distance(at, tapStart) > MAX_TAP_DISTANCE then
    tapStart = nil
  end
end

-- In every frame in which the city is seen.
function CityCamera.Frame()
  local touches = Engine.Input.Touches
  for i = 0, touches.Count - 1 do
    if not touches[i].IsWheel then
      handleTouch(touches[i])
    end
  end
  if touches.Count == 0 then reveal() else glideTarget = nil end
  if touches.Count == 2 and not Engine.Game.Current.Ui.HasModal then
    pinch(touches[0], touches[1])
  end
  camera.FieldOfView = camera.FieldOfView + (lens - camera.FieldOfView) * math.min(1, 12 * Engine.Time.RealDelta)
end

return CityCamera
