-- Short cut-scenes on a floor. The host takes positions and sizes in hundredths.

local CutScenes = {}

-- Speed of the camera, in world units per second. A faster camera would overshoot its target.
local CAMERA_SPEED = 15

-- Maximum distance from the army to a target that the camera shows
local MAX_DISTANCE = 45

local ACTOR, EFFECT, ALL = 1, 1, 0

-- Coroutine of the scene in progress
local playing

local function hundredths(value)
  return math.floor(value * 100)
end

-- Removes the figures and effects of a scene, and lets the camera follow the army again.
local function clear(map)
  map:MapModel_Clear(ALL)
  map:MapEffect_Clear(ALL)
  map:CameraFollow_Open()
end

-- Plays a scene and stops any other. scene(map, wait) runs as a coroutine; wait(seconds) does not return once the floor is closed.
local function play(scene)
  local map = Campaign.Map()
  if playing then StopWaiting(playing) end
  clear(map)
  playing = StartCoroutine(function()
    scene(map, function(seconds)
      WaitSeconds(seconds)
      if not Exists(map) then coroutine.yield() end
    end)
    clear(map)
  end)
end

-- Moves the camera as far as the army would have to go to the node, and waits until it is there.
local function moveCamera(map, wait, node)
  local army, camera = map:GetRolePosition(), map.cameraTrans.Position
  local east, north = node.At.X - army.x, node.At.Y - army.z
  local distance = math.sqrt(east ^ 2 + north ^ 2)
  if distance > MAX_DISTANCE then return end
  local x, z = hundredths(camera.x + east), hundredths(camera.z + north)
  map:CameraFollow_Close()
  map:CameraFollow_Move(hundredths(CAMERA_SPEED), 0, 0, x, z)
  wait(distance / CAMERA_SPEED)
  map:CameraFollow_Move(1, 0, 0, x, z) -- so slow that it stops the camera, which may have missed its target
end

-- Shows the node to which a new duty leads.
function CutScenes.LookAt(node)
  play(function(map, wait)
    moveCamera(map, wait, node)
    wait(0.9)
  end)
end

-- Shows the gate that has opened after the victory over a boss: a scout runs there and cheers. "scout" is the path of its model.
function CutScenes.OpenGate(gate, scout)
  play(function(map, wait)
    local army = map:GetRolePosition()
    wait(1.5)
    map:MapNode_Create(ACTOR, scout, hundredths(army.x), 0, hundredths(army.z), 100, 0)
    map:MapNode_Move(ACTOR, hundredths(gate.At.X + 3), 0, hundredths(gate.At.Y - 4))
    moveCamera(map, wait, gate)
    wait(0.9)
    map:MapEffect_Create(EFFECT, "Animation/copy/FX_dnf_UseYanhua", hundredths(gate.At.X), 0, hundredths(gate.At.Y), 100)
    map:MapNode_Action(ACTOR, "Victory")
    wait(2.2)
  end)
end

-- Shows a monster appearing at an altar, then calls risen(). "figure" is the path of its model.
function CutScenes.Summon(altar, figure, risen)
  play(function(map, wait)
    local x, z = hundredths(altar.At.X), hundredths(altar.At.Y)
    map:MapEffect_Create(EFFECT, "Animation/effect/Apparition", x, 0, z, 150)
    map:MapNode_Create(ACTOR, figure, x, 200, z, 100, 180)
    map:MapNode_Action(ACTOR, "Roars")
    SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/roar", true)
    wait(1.8)
    risen()
  end)
end

return CutScenes
