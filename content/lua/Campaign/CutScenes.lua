-- The little scenes on a floor. The host takes places and sizes in hundredths.

local CutScenes = {}

-- Steps a second; a faster camera would jump over its goal.
local GLIDE = 15

-- The camera does not glide further.
local MAX_DISTANCE = 45

local ACTOR, EFFECT, ALL = 1, 1, 0

local playing

local function hundredths(value)
  return math.floor(value * 100)
end

local function clear(map)
  map:MapModel_Clear(ALL)
  map:MapEffect_Clear(ALL)
  map:CameraFollow_Open()
end

-- Runs a scene in place of any other. It ends with the floor, at its next wait.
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

local function glide(map, wait, node)
  local army, camera = map:GetRolePosition(), map.cameraTrans.Position
  local east, north = node.At.X - army.x, node.At.Y - army.z
  local distance = math.sqrt(east ^ 2 + north ^ 2)
  if distance > MAX_DISTANCE then return end
  local x, z = hundredths(camera.x + east), hundredths(camera.z + north)
  map:CameraFollow_Close()
  map:CameraFollow_Move(hundredths(GLIDE), 0, 0, x, z)
  wait(distance / GLIDE)
  map:CameraFollow_Move(1, 0, 0, x, z) -- too slow to move, in case it has missed its goal
end

-- Shows where a new duty leads.
function CutScenes.LookAt(node)
  play(function(map, wait)
    glide(map, wait, node)
    wait(0.9)
  end)
end

-- After a boss: a scout runs ahead to the gate that has opened, and cheers there.
function CutScenes.OpenGate(gate, scout)
  play(function(map, wait)
    local army = map:GetRolePosition()
    wait(1.5)
    map:MapNode_Create(ACTOR, scout, hundredths(army.x), 0, hundredths(army.z), 100, 0)
    map:MapNode_Move(ACTOR, hundredths(gate.At.X + 3), 0, hundredths(gate.At.Y - 4))
    glide(map, wait, gate)
    wait(0.9)
    map:MapEffect_Create(EFFECT, "Animation/copy/FX_dnf_UseYanhua", hundredths(gate.At.X), 0, hundredths(gate.At.Y), 100)
    map:MapNode_Action(ACTOR, "Victory")
    wait(2.2)
  end)
end

-- A figure rises at an altar; then risen().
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
