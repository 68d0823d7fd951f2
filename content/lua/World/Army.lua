-- The player's army on the world map, and its march.

local Army = {}

local Ground = require "World.Ground"
local Map = require "World.Map"

-- Squares in a second; a long way is gone faster.
local SPEED, MAX_SECONDS = 2.4, 9

local HERO = { x = 0, z = 0, size = 0.38 }
local SOLDIERS = {
  { x = -0.42, z = -0.45, size = 0.26 }, { x = 0.42, z = -0.45, size = 0.26 },
  { x = -0.3, z = -1, size = 0.26 }, { x = 0.3, z = -1, size = 0.26 },
}
local STANDING, RUNNING = 0, 2
local BEFORE_THE_HERO = { x = 0, y = 0, z = 0.7 }

local army, figures, mover

local function setPosture(posture)
  for _, figure in ipairs(figures) do
    figure:Get(Engine.Animator):SetInt("state", posture)
  end
end

-- It climbs hills, and takes a boat over water.
local function keepOnGround()
  local position, ranks = army.Position, army:Child "Ranks"
  local isAfloat = Ground(position).isWater == true
  ranks.Active, army:Child("Boat").Active = not isAfloat, isAfloat
  ranks.LocalPosition = { x = 0, y = math.max(0, Map.HeightAt(position)), z = 0 }
end

-- The hero, and behind him a soldier each of the first corps of the line-up
function Army.SetPosition(point)
  army = Map.PlaceObject("army", point)
  army.Name, army.EulerAngles = "Army", { x = 0, y = 160, z = 0 }
  Map.Objects():BindAttackModelScript(army)
  mover = army:Get(SlgSoldierMoveBehaviour)
  local ranks = army:Child "Ranks"
  figures = { Map.AddFigure(ranks, BaseHeroDataMgr.FunGetById(Player.Role().CurHero).figure, HERO) }
  for position = 1, Player.PLACES do
    local corps = Player.CorpsAt(position)
    if corps and SOLDIERS[#figures] then
      figures[#figures + 1] = Map.AddSoldier(ranks, corps.BaseId, SOLDIERS[#figures])
    end
  end
  keepOnGround()
end

function Army.Position()
  return army.Position
end

function Army.SecondsTo(point)
  return math.min(Map.Distance(army.Position, point) / SPEED, MAX_SECONDS)
end

-- Marches to a point, with a line that leads on to the goal; stepped() on the way, and then arrived().
function Army.March(point, goal, onStep, onArrived)
  local line = Map.PlaceObject("line", goal)
  local function showWay() Map.Stretch(line, army:ToWorld(BEFORE_THE_HERO), goal) end
  army:LookAt(Map.Vector(goal))
  showWay()
  setPosture(RUNNING)
  mover:SetMoveCall(function()
    onStep()
    keepOnGround()
    showWay()
  end)
  mover:SetArriveCall(function()
    Map.Remove(line)
    setPosture(STANDING)
    onArrived()
  end)
  mover:InitTargetAndTime(army.Position, Map.Vector(point), Army.SecondsTo(point), false)
end

function Army.SkipWalk()
  mover:ForceArrive()
end

return Army
