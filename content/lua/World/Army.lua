-- The player's army on the world map. Points are { x, z }.

local Army = {}

local Ground = require "World.Ground"
local Map = require "World.Map"

-- Speed in squares per second, and the maximum duration of a march: long distances are covered faster.
local SPEED, MAX_SECONDS = 2.4, 9

-- Positions and sizes of the figures
local HERO = { x = 0, z = 0, size = 0.38 }
local SOLDIERS = {
  { x = -0.42, z = -0.45, size = 0.26 }, { x = 0.42, z = -0.45, size = 0.26 },
  { x = -0.3, z = -1, size = 0.26 }, { x = 0.3, z = -1, size = 0.26 },
}
-- Values of the animator's parameter "state"
local STANDING, RUNNING = 0, 2
local LINE_START = { x = 0, y = 0, z = 0.7 }

local army, figures, mover

local function setPosture(posture)
  for _, figure in ipairs(figures) do
    figure:Get(Engine.Animator):SetInt("state", posture)
  end
end

-- Adjusts the army's height to the terrain, and shows it in a boat on water.
local function keepOnGround()
  local position, ranks = army.Position, army:Child "Ranks"
  local isAfloat = Ground(position).isWater == true
  ranks.Active, army:Child("Boat").Active = not isAfloat, isAfloat
  ranks.LocalPosition = { x = 0, y = math.max(0, Map.HeightAt(position)), z = 0 }
end

-- Places the army at a point: the hero, followed by one soldier for each of the first corps of the line-up.
function Army.SetPosition(point)
  army = Map.PlaceObject("army", point)
  army.Name, army.EulerAngles = "Army", { x = 0, y = 160, z = 0 }
  Map.Objects():BindAttackModelScript(army)
  mover = army:Get(SlgSoldierMoveBehaviour)
  local ranks = army:Child "Ranks"
  figures = { Map.AddFigure(ranks, BaseHeroDataMgr.FunGetById(Player.Role().CurHero).figure, HERO) }
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    if corps and SOLDIERS[#figures] then
      figures[#figures + 1] = Map.AddSoldier(ranks, corps.BaseId, SOLDIERS[#figures])
    end
  end
  keepOnGround()
end

function Army.Position()
  return army.Position
end

-- Returns the duration of a march to a point.
function Army.SecondsTo(point)
  return math.min(Map.Distance(army.Position, point) / SPEED, MAX_SECONDS)
end

-- Marches to a point, while a line leads on to "goal". Calls onStep() in every frame on the way, then onArrived().
function Army.March(point, goal, onStep, onArrived)
  local line = Map.PlaceObject("line", goal)
  local function updateLine() Map.DrawLine(line, army:ToWorld(LINE_START), goal) end
  army:LookAt(Map.Vector(goal))
  updateLine()
  setPosture(RUNNING)
  mover:SetMoveCall(function()
    onStep()
    keepOnGround()
    updateLine()
  end)
  mover:SetArriveCall(function()
    Map.Remove(line)
    setPosture(STANDING)
    onArrived()
  end)
  mover:InitTargetAndTime(army.Position, Map.Vector(point), Army.SecondsTo(point), false)
end

-- Ends the march at once, at its destination.
function Army.SkipWalk()
  mover:ForceArrive()
end

return Army
