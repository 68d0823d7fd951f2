-- The cut-scene at the end of a boss. Its clip calls Strike and End. The game's time stands still meanwhile: otherwise the host would clear
-- the field before the winners are seen on it.

CutScene = {}

local NAME = "BossFalls"

-- The boss is shown this high, unless his limbs would reach farther than this when he rears up.
local ACTOR_HEIGHT, ACTOR_REACH = 4.1, 5.7

local stage, actor, eyeOfBattle, whenOver

-- Tells the host that the map has one.
function CutScene.HandIn(map)
  local record = GameHost.BattleCGData.New()
  record.mapID, record.CGPrefab, record.CGPrefabPath = map, NAME, "Animation/CutScenes/" .. NAME
  GameHost.LuaHelper.GetConfigManager():AddBattleCGData(record)
end

-- Whether the boss has fallen just now. The host takes the fallen off the field after 2 seconds.
local function liesOnField(leader)
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    if troop.BossTroop then
      for _, unit in pairs(troop.UnitsMap) do
        if unit.m_modeId == leader and unit:UnitIsDead() then return true end
      end
    end
  end
  return false
end

local function putOnStage(id)
  local leader = BaseSoldierDataMgr.FunGetById(id)
  actor = ResManager.ResourceLoad.LoadPrefab(leader.path)
  actor.Parent = stage:Child "Crag/Actor"
  local size = math.min(ACTOR_HEIGHT * leader.scale / leader.height, ACTOR_REACH / actor:Get(Engine.ModelRenderer).Radius)
  actor.LocalScale = { x = size, y = size, z = size }
  actor:Get(GameHost.LuaHelper.GetType "UnitMaterialsController"):ChangeCampMaterials()
  actor:Get(Engine.Animator).InRealTime = true
  actor:Get(Engine.Animator):Play "Victory"
end

-- Plays it when the fall of the boss has ended the battle, and then calls over(). Otherwise false.
function CutScene.Play(battle, over)
  local boss, director = Battle.BossOf(battle), Battle.Director()
  local leader = boss and CorpsRows[boss.kind].soldier2
  if not boss or not liesOnField(leader) then return false end
  GameHost.LuaHelper.GetBattlePrefabManager():PreLoadBattleGCPrefab()
  if not director:PlayCG() then return false end
  stage, eyeOfBattle, whenOver = director.Owner:Child(NAME .. "(Clone)"), Engine.Camera.Main, over
  eyeOfBattle.Enabled, Engine.Time.Scale = false, 0
  Screens.Hide()
  if xpcall(putOnStage, ReportFailure, leader) then
    SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/roar", true)
  else
    CutScene.End()
  end
  return true
end

function CutScene.Strike()
  actor:Get(Engine.Animator):Play "Dead"
  stage:Child("blow"):Get(Engine.ParticleSystem):Play()
  SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/boom", true)
end

function CutScene.End()
  local over = whenOver
  CutScene.Leave()
  if over then over() end
end

-- Ends it, also before its time: the field is seen again, and its time runs on. Harmless while none plays.
function CutScene.Leave()
  if not whenOver then return end
  whenOver = nil
  Engine.Time.Scale, eyeOfBattle.Enabled = 1, true
  stage:Get(GameHost.LuaHelper.GetType "CGAnimatonController"):OnCGAnimationEndDestorySelf()
  Battle.Director():SetPause(false)
end
