-- Figures in the city: the player's hero on the market place, and a few people who walk through the lanes

local Townsfolk = {}

-- Value of the animator's parameter "state"
local WALKING = 1

-- Figures of the scene, with their speed in units per second and the points { x, z } of their round, relative to the town
local ROUNDS = {
  Rider = { speed = 4, { 0, -30 }, { 2, -58 }, { -1, -58 }, { -2, -30 } },
  Sister = { speed = 2, { -8, 2 }, { -22, 3 }, { -33, 0 }, { -22, 2 } },
  Watch = { speed = 2.2, { 9, 3 }, { 22, 4 }, { 33, 3 }, { 36, -8 }, { 33, 2 }, { 22, 3 } },
}

-- Positions of the fireworks, which are used in turn, and their size
local ROCKETS, ROCKET_SIZE = { { 0, 6 }, { -26, 16 }, { 25, 14 }, { -12, 0 }, { 13, 2 }, { 0, 10 } }, 2.2

-- Duration of the fireworks, and the time between two of them, in seconds
local FIREWORKS_SECONDS, ROCKET_PAUSE = 15, 0.8

-- Duration of the bells in seconds, and the fraction of its volume that the music has meanwhile
local BELLS_SECONDS, SOFT_MUSIC = 6, 0.35

local function findInTown(name)
  return Engine.SceneObject.Find("Town/" .. name)
end

-- Moves a figure from a point of its round to the next, and so on.
local function walk(figure, round, from)
  local to = from % #round + 1
  local a, b = round[from], round[to]
  local sideways, along = b[1] - a[1], b[2] - a[2]
  figure.LocalEulerAngles = { x = 0, y = math.deg(math.atan2(sideways, along)), z = 0 }
  local path = TweenUtils.TweenVector3(
    { x = a[1], y = 0, z = a[2] }, { x = b[1], y = 0, z = b[2] }, math.sqrt(sideways ^ 2 + along ^ 2) / round.speed,
    function(position) figure.LocalPosition = position end,
    function() walk(figure, round, to) end)
  TweenUtils.SetEase(path, Engine.Ease.Linear)
  TweenUtils.SetTarget(path, figure)
end

function Townsfolk.Begin()
  for name, round in pairs(ROUNDS) do
    findInTown(name):Get(Engine.Animator):SetInt("state", WALKING)
    walk(findInTown(name), round, 1)
  end
end

-- Celebrates the end of the campaign with bells and fireworks. The fireworks end when the player leaves the city.
function Townsfolk.ShowFireworks()
  Screens.Notice(Text "city.cheers", "bells")
  Sound.FadeMusic(SOFT_MUSIC)
  local town = Engine.SceneObject.Find "Town"
  StartCoroutine(function()
    WaitSeconds(BELLS_SECONDS)
    if Exists(town) then Sound.FadeMusic(1) end
  end)
  StartCoroutine(function()
    for i = 0, FIREWORKS_SECONDS / ROCKET_PAUSE do
      if not Exists(town) then return end
      local rocket, at = ResManager.ResourceLoad.LoadPrefab "Animation/copy/FX_dnf_UseYanhua", ROCKETS[i % #ROCKETS + 1]
      rocket.Parent, rocket.LocalPosition = town, { x = at[1], y = 0, z = at[2] }
      rocket.LocalScale = { x = ROCKET_SIZE, y = ROCKET_SIZE, z = ROCKET_SIZE }
      WaitSeconds(ROCKET_PAUSE)
    end
  end)
end

-- Shows the figure of a hero on the market place, in place of the previous one.
function Townsfolk.ShowHero(id)
  local pedestal, name = findInTown "Hero", BaseHeroDataMgr.FunGetById(id).figure
  -- The hero may also change while the city is being replaced by another scene.
  if not pedestal or pedestal:Child(name) then
    return
  end
  for _, before in pairs(pedestal.Children) do
    Engine.Game.Current.Objects:Destroy(before)
  end
  local figure = ResManager.ResourceLoad.LoadPrefab("Model/Monster/" .. name)
  figure.Name, figure.Parent = name, pedestal
  Pictures.ApplyCampColors(figure)
end

return Townsfolk
