-- The cut-scene at the end of a boss. Its clip calls Strike and End.

CutScene = {}

local NAME = "BossFalls"

-- The boss is shown this high, whatever he is.
local ACTOR_HEIGHT = 4.2

local stage, actor, eyeOfBattle, whenOver

-- Tells the host that the map has one.
function CutScene.HandIn(map)
  local record = GameHost.BattleCGData.New()
  record.mapID, record.CGPrefab, record.CGPrefabPath = map, NAME, "Animation/CutScenes/" .. NAME
  GameHost.LuaHelper.GetConfigManager():AddBattleCGData(record)
end

local function putOnStage(boss)
  local leader = BaseSoldierDataMgr.FunGetById(CorpsRows[boss.kind].soldier2)
  actor = ResManager.ResourceLoad.LoadPrefab(leader.path)
  actor.Parent = stage:Child "Crag/Actor"
  local size = ACTOR_HEIGHT / leader.height
  actor.LocalScale = { x = size, y = size, z = size }
  actor:Get(GameHost.LuaHelper.GetType "UnitMaterialsController"):ChangeCampMaterials()
  actor:Get(Engine.Animator).InRealTime = true
  actor:Get(Engine.Animator):Play "Victory"
end

-- Plays it, and then calls over(). False when the battle has no boss.
function CutScene.Play(battle, over)
  local boss, director = Battle.BossOf(battle), Battle.Director()
  GameHost.LuaHelper.GetBattlePrefabManager():PreLoadBattleGCPrefab()
  if not boss or not director:PlayCG() then return false end
  stage, eyeOfBattle, whenOver = director.Owner:Child(NAME .. "(Clone)"), Engine.Camera.Main, over
  eyeOfBattle.Enabled = false
  Screens.Hide()
  putOnStage(boss)
  SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/roar", true)
  return true
end

function CutScene.Strike()
  actor:Get(Engine.Animator):Play "Dead"
  stage:Child("blow"):Get(Engine.ParticleSystem):Play()
  SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/boom", true)
end

function CutScene.End()
  CutScene.Leave()
  Battle.Director():SetPause(false)
  whenOver()
end

-- Shows the field again. When the battle begins anew in the middle of it, the host ends the rest.
function CutScene.Leave()
  if Exists(eyeOfBattle) then eyeOfBattle.Enabled = true end
end
