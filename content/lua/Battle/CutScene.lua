-- The cut-scene at the end of a boss. Its clip calls Strike and End. Game time is stopped meanwhile; otherwise the host would clear the
-- winners off the field before the result is shown.

CutScene = {}

local NAME = "BossFalls"

-- Height of every boss on the stage, and the maximum reach of his limbs, which keeps one who rears up inside the frame
local ACTOR_HEIGHT, ACTOR_REACH = 4.1, 5.7

local stage, actor, eyeOfBattle, whenOver

-- Tells the host that the map has one.
function CutScene.HandIn(map)
  local record = GameHost.BattleCGData.New()
  record.mapID, record.CGPrefab, record.CGPrefabPath = map, NAME, "Animation/CutScenes/" .. NAME
  GameHost.LuaHelper.GetConfigManager():AddBattleCGData(record)
end

-- The body of the boss, if he died at the end of the battle: the host removes bodies after 2 seconds.
local function bodyOnField(leader)
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    if troop.BossTroop then
      for _, unit in pairs(troop.UnitsMap) do
        if unit.m_modeId == leader and unit:UnitIsDead() then return unit.Owner end
      end
    end
  end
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

-- Plays it, then calls over(). Returns false if the battle has no boss, or he died long before its end.
function CutScene.Play(battle, over)
  local boss, director = Battle.BossOf(battle), Battle.Director()
  local leader = boss and CorpsRows[boss.kind].soldier2
  local body = boss and bodyOnField(leader)
  if not body then return false end
  GameHost.LuaHelper.GetBattlePrefabManager():PreLoadBattleGCPrefab()
  if not director:PlayCG() then return false end
  stage, eyeOfBattle, whenOver = director.Owner:Child(NAME .. "(Clone)"), Engine.Camera.Main, over
  eyeOfBattle.Enabled, Engine.Time.Scale = false, 0
  -- Otherwise he would fall once more beside the winners after the cut-scene.
  body.Active = false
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

-- Ends the cut-scene at any point, and restores the battle's camera and game time. Does nothing if none plays.
function CutScene.Leave()
  if not whenOver then return end
  whenOver = nil
  Engine.Time.Scale, eyeOfBattle.Enabled = 1, true
  stage:Get(GameHost.LuaHelper.GetType "CGAnimatonController"):OnCGAnimationEndDestorySelf()
  Battle.Director():SetPause(false)
end
