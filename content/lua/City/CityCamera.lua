-- Controls the city's camera: one finger drags it, the mouse wheel or two fingers zoom.

local CityCamera = {}

-- Index of the player's own view in the host's list of cameras; then its pitch in degrees and its clipping distances
local OWN_VIEW = 0
local PITCH, NEAR, FAR = 40, 3, 150

-- Range of the field of view in degrees, and its change for each pixel by which two fingers move apart
local MIN_FIELD_OF_VIEW, MAX_FIELD_OF_VIEW, ZOOM_PER_PIXEL = 16, 44, 0.035

-- Maximum distance in pixels that a finger can move in a tap. Beyond that it drags.
local MAX_TAP_DISTANCE = 14

-- Where a point counts as visible: the minimum distance from the sides of the screen, and the range of its height as fractions
local SIDE, TOP, BOTTOM = 130, 0.25, 0.83

-- Rate at which the camera approaches its target, per second
local GLIDE_RATE = 4

local PHASES = { [Engine.TouchPhase.Began] = 1, [Engine.TouchPhase.Moved] = 2, [Engine.TouchPhase.Ended] = 3 }

-- Position and field of view. They are kept when the scene is closed, so that the player finds the same view again.
local savedPosition, fieldOfView = { x = 20.2, y = 20, z = -14.8 }, 39

local camera, manager, touchController
-- Where the current tap began, or nil, and the last distance between two fingers
local tapStart, fingerDistance

-- A point that the camera must show, and the camera position from which it is visible
local toReveal, glideTarget

local function distance(a, b)
  return math.sqrt((a.x - b.x) ^ 2 + (a.y - b.y) ^ 2)
end

-- Sets up the camera in a city that was just loaded, and returns it.
function CityCamera.Begin()
  local city = Engine.SceneObject.Find "MainCity"
  local eye = city:Child "Main Camera"
  manager, camera, touchController = city:Get(BuildManager), eye:Get(Engine.Camera), eye:Get(MainCityTouchController)
  touchController._dragAccelerateScreen, touchController._dragAttenuationScreen = 30, 2.5
  touchController:SetCameraMoveBegin(City.CancelVisit)
  touchController:SetCameraMoveCall(CityCamera.SavePosition)
  manager.cameraPos[OWN_VIEW] = savedPosition
  manager.cameraRotation[OWN_VIEW] = { x = PITCH, y = 0, z = 0 }
  manager.cameraValue[OWN_VIEW] = { x = fieldOfView, y = NEAR, z = FAR }
  return camera
end

-- Saves the camera's position, so that the host and the next visit use it.
function CityCamera.SavePosition()
  manager:SaveCamera()
  savedPosition = camera.Owner.Position
end

-- Stops any movement of the camera.
function CityCamera.Stop()
  touchController.stopCameraMove, toReveal, glideTarget = true, nil, nil
end

-- Returns to the player's own view after a visit to a building.
function CityCamera.Restore()
  manager.cameraValue[OWN_VIEW] = { x = fieldOfView, y = NEAR, z = FAR }
  manager:ChangeCamera(OWN_VIEW)
end

-- Returns the position of a point of the city on the screen, in the coordinates of the component "within".
function CityCamera.ToScreen(point, within)
  return SlgMathUtil.World2UiObjPoint(camera, point, within)
end

-- Scrolls to a point of the city as soon as no finger is on the screen.
function CityCamera.Reveal(point)
  toReveal, glideTarget = point, nil
end

-- The point on the ground at a position of the interface
local function groundUnder(x, y)
  local scale = Engine.Game.Current.Ui.ContentScale
  return touchController:probeGround(camera:RayThrough { x = x * scale, y = Engine.Screen.Height - y * scale })
end

-- Returns the camera position from which the point is visible; nil if it is visible now.
local function positionToShow(point)
  local root = Engine.Game.Current.Ui
  local onScreen = CityCamera.ToScreen(point, root)
  local x = math.max(SIDE, math.min(onScreen.x, root.Width - SIDE))
  local y = math.max(TOP * root.Height, math.min(onScreen.y, BOTTOM * root.Height))
  if x == onScreen.x and y == onScreen.y then return end
  local from, to, position = groundUnder(x, y), groundUnder(onScreen.x, onScreen.y), camera.Owner.Position
  return {
    x = math.max(touchController.borderRight, math.min(position.x + to.x - from.x, touchController.borderLeft)),
    y = position.y,
    z = math.max(touchController.borderBottom, math.min(position.z + to.z - from.z, touchController.borderTop)),
  }
end

-- Moves the camera towards the point that it must show, if there is one.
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

-- Returns whether the last touch was a tap on the city, not on the interface and without dragging. Returns true only once for each tap.
function CityCamera.ConsumeTap()
  local isTap = tapStart ~= nil
  tapStart = nil
  return isTap
end

local function pinch(first, second)
  local now = distance(first.Position, second.Position)
  if fingerDistance and second.Phase ~= Engine.TouchPhase.Began then
    fieldOfView = math.max(MIN_FIELD_OF_VIEW, math.min(MAX_FIELD_OF_VIEW, fieldOfView - (now - fingerDistance) * ZOOM_PER_PIXEL))
  end
  fingerDistance, tapStart = now, nil
end

local function handleTouch(touch)
  local at = touch.Position
  touchController:DealTouchEvent(touch.Finger, { x = at.x, y = Engine.Screen.Height - at.y }, PHASES[touch.Phase] or 0)
  if touch.Phase == Engine.TouchPhase.Began then
    tapStart = not Engine.Game.Current.Ui:HitTestScreen(at) and at or nil
  elseif tapStart and distance(at, tapStart) > MAX_TAP_DISTANCE then
    tapStart = nil
  end
end

-- Call in every frame in which the city is visible.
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
  camera.FieldOfView = camera.FieldOfView + (fieldOfView - camera.FieldOfView) * math.min(1, 12 * Engine.Time.RealDelta)
end

return CityCamera
