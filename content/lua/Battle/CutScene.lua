-- The cut-scene after the victory over a boss: he falls on the battlefield's ground, with nobody else in view. Its clip calls
-- CutScene.Strike and CutScene.End; a click or Escape ends it early. Game time is stopped meanwhile, because otherwise the host would
-- remove the winners from the field before the result is shown.

CutScene = {}

local Bosses = require "Battle.Bosses"

local NAME = "BossFalls"

-- Size of the boss on the stage: its height, and the maximum radius of its model, so that a boss that rears up stays inside the frame
local ACTOR_HEIGHT, ACTOR_REACH = 4.1, 5.7

-- Positions of the stage and of the ground's centre: far from the armies, which must not be in view, and near the scenery at the ground's
-- northern edge. The host puts the stage high up, but only ground at height 0 has shadows.
local STAGE, GROUND = { x = 2000, y = 0, z = 0 }, { x = 2000, y = 0, z = -24 }

-- Seconds before the player can end the cut-scene, since many still click when the last blow falls, and the maximum that a frame counts
-- towards them: during a long one he sees nothing new
local UNSKIPPABLE_SECONDS, MAX_FRAME = 1.5, 0.1

local stage, ground, actor, battleCamera, whenOver

-- The coroutine that waits until the player ends the cut-scene
local skipping

-- Registers the cut-scene for a map with the host.
function CutScene.Register(map)
  local record = GameHost.BattleCGData.New()
  record.mapID, record.CGPrefab, record.CGPrefabPath = map, NAME, "Animation/CutScenes/" .. NAME
  GameHost.LuaHelper.GetConfigManager():AddBattleCGData(record)
end

-- Shows the boss on the stage of the cut-scene. "id" is its soldier id.
local function putOnStage(id)
  local leader = BaseSoldierDataMgr.FunGetById(id)
  actor = ResManager.ResourceLoad.LoadPrefab(leader.path)
  actor.Parent = stage:Child "Actor"
  local size = math.min(ACTOR_HEIGHT * leader.scale / leader.height, ACTOR_REACH / actor:Get(Engine.ModelRenderer).Radius)
  actor.LocalScale = { x = size, y = size, z = size }
  actor:Get(GameHost.LuaHelper.GetType "UnitMaterialsController"):ChangeCampMaterials()
  actor:Get(Engine.Animator).InRealTime = true
  actor:Get(Engine.Animator):Play "Victory"
end

-- Whether the player has put a finger or the mouse button down in this frame. The mouse wheel acts as two fingers.
local function isClicked()
  local touches = Engine.Input.Touches
  for i = 0, touches.Count - 1 do
    if touches[i].Phase == Engine.TouchPhase.Began and not touches[i].IsWheel then return true end
  end
  return false
end

-- Ends the cut-scene at a click, or when Escape is released: the result screen would react to that. What the player has held since the
-- fight does not count.
local function endWhenSkipped()
  local input, escape, seconds = Engine.Input, Engine.Key.Escape, 0
  repeat
    WaitFor(Engine.Wait.NextFrame)
    seconds = seconds + math.min(Engine.Time.RealDelta, MAX_FRAME)
  until seconds >= UNSKIPPABLE_SECONDS and not input.IsHeld(escape)
  repeat WaitFor(Engine.Wait.NextFrame) until isClicked() or input.WasReleased(escape)
  CutScene.End()
end

-- Plays the cut-scene, then calls over(). Returns false without playing if the battle has no boss, or he has survived it.
function CutScene.Play(battle, over)
  local boss, director = Battle.BossOf(battle), Battle.Director()
  local body = boss and Bosses.OnField()[boss.kind]
  if not boss or body and not body:UnitIsDead() then return false end
  GameHost.LuaHelper.GetBattlePrefabManager():PreLoadBattleGCPrefab()
  if not director:PlayCG() then return false end
  stage, ground = director.Owner:Child(NAME .. "(Clone)"), director.Owner:Child "battlefield/terrain/terrain01"
  stage.Position, ground.Position = STAGE, GROUND
  stage:Child("embers").Active = battle.field == "embers"
  battleCamera, whenOver = Engine.Camera.Main, over
  battleCamera.Enabled, Engine.Time.Scale = false, 0
  -- Otherwise the death animation would play again next to the winners after the cut-scene.
  if body then body.Owner.Active = false end
  Screens.Hide()
  -- The winners have begun to cheer, which would drown the roar.
  SoundController.Instance:SoundAllPause(true)
  if xpcall(putOnStage, ReportFailure, CorpsRows[boss.kind].soldier2) then
    SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/roar", true)
    skipping = StartCoroutine(endWhenSkipped)
  else
    CutScene.End()
  end
  return true
end

-- Called by the clip at the blow that kills the boss: shows the boss dying.
function CutScene.Strike()
  actor:Get(Engine.Animator):Play "Dead"
  stage:Child("blow"):Get(Engine.ParticleSystem):Play()
  SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/boom", true)
end

-- Called at the end of the clip: stops the cut-scene, then calls over().
function CutScene.End()
  local over = whenOver
  CutScene.Stop()
  if over then over() end
end

-- Stops the cut-scene and its sounds, and restores the battle's ground, camera and game time. Does nothing if none is playing.
function CutScene.Stop()
  if not whenOver then return end
  whenOver = nil
  StopWaiting(skipping)
  SoundController.Instance:StopAllUISound()
  Engine.Time.Scale, battleCamera.Enabled = 1, true
  ground.LocalPosition = { x = 0, y = 0, z = 0 }
  stage:Get(GameHost.LuaHelper.GetType "CGAnimatonController"):OnCGAnimationEndDestorySelf()
  Battle.Director():SetPause(false)
end
