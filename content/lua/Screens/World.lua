-- The screen over the world map: the player touches monsters, looks at them, and sends his army against them.

local Screen = { Package = "World" }

local HostEvents = require "HostEvents"
local StrengthGaps = require "Battle.StrengthGaps"
local Strength = require "Strength"
local Army = require "World.Army"
local Ground = require "World.Ground"
local Map = require "World.Map"
local Monsters = require "World.Monsters"
local Places = require "World.Places"

-- The player's messages to the server
local LOOK, MARCH = 180, 181

local CLASH_HEIGHT = 1.2
local CARD_MARGIN = 50

local view, state, mark

-- The camera goes with a marching army until the player drags it.
local isFollowing

local function isMarching()
  return view:Controller("army").SelectedPage == "marches"
end

local function showPlace(point)
  view:Child("place").Text = Text("world.place", Text("ground." .. Ground(point).name), point.x, point.z)
end

local function closeMonster()
  view:Child("monster").Visible = false
  if not isMarching() then
    Map.Remove(mark)
  end
end

local function rest()
  view:Controller("army").SelectedPage = "rests"
  closeMonster()
end

local function fight(monster)
  Battle.Start(Monsters.Battle(monster), function(result)
    if result and result.reward then
      Map.PlaceObject("conquest", monster)
    end
  end)
  if not Battle.Current then
    rest()
  end
end

local function clash(monster)
  Map.Remove(mark)
  Map.Show(Army.Position())
  local swords = Map.PlaceObject("clash", monster, CLASH_HEIGHT)
  swords:Get(AnimationEventListener):SetEventCall(function()
    Map.Remove(swords)
    if Exists(view) then fight(monster) end
  end)
end

local function follow()
  if isFollowing and Exists(view) then
    Map.Show(Army.Position())
  end
end

local function march(monster)
  if not Player.HasArmy() then
    Screens.Notice(Text "battles.noArmy", "refuse")
    return
  end
  view:Controller("army").SelectedPage = "marches"
  closeMonster()
  Server.Request(MARCH, function(ok, _, answer)
    if not Exists(view) then
      return
    elseif not ok then
      Screens.Notice(Text "server.refused", "refuse")
      return rest()
    end
    isFollowing = true
    mark:Child("Ring"):Get(SlgSpriteBehaviour):ChangeSprite "World/attacked"
    Army.March(answer.army, monster, follow, function() return Exists(view) and clash(monster) end)
  end, "monster", monster.id)
end

local touched = {}

function touched.Monster(monster)
  if isMarching() then
    Screens.Notice(Text "world.marching", "refuse")
    return
  end
  Sound.Play "open"
  Map.Remove(mark)
  mark = Map.PlaceObject("target", monster)
  local card, band = view:Child "monster", Monsters.Band(monster)
  card.Visible = true
  card.X = Map.OnScreen(monster).x > view.Width / 2 and CARD_MARGIN or view.Width - card.Width - CARD_MARGIN
  card:Child("frame").Text = Monsters.Name(monster)
  card:Child("frame/close").Clicked = closeMonster
  local own, enemy = Strength.OfSides(Monsters.Battle(monster))
  card:Child("enemy").Text = Text("army.strengths", Text.Number(enemy), Text.Number(own))
  card:Child("gap").Text = StrengthGaps.Describe(Monsters.Battle(monster))
  card:Child("way").Text = Text("world.way", math.ceil(Army.SecondsTo(monster)))
  card:Child("march").Clicked = function() march(monster) end
  Pictures.ShowEnemy(card, band, monster.reward)
end

function touched.Town(name)
  Screens.Notice(Text("world.town", name), "click")
end

local function leave()
  Screens.Hide()
  City.Enter()
end

touched.Home = leave

local function touchLand(touch)
  if Exists(view) then
    closeMonster()
    Map.PlaceObject("ripple", touch.touchPoint, math.max(0, touch.touchPoint.y))
    showPlace(touch.touchPoint)
  end
end

local function layMap()
  Map.Open(function(centre, isDragged)
    isFollowing = isFollowing and not isDragged
    return Exists(view) and showPlace(centre)
  end)
  Map.Show(state.army)
  Army.SetPosition(state.army)
  HostEvents.On(SlgTouchController.ON_SLG_CLICK_EVENT, touchLand)
  view:Child("hurry").Clicked = function() Army.SkipWalk() end
  view:Child("toHome").Clicked = function()
    isFollowing = false
    Map.Show(state.home)
  end
  view:Child("toArmy").Clicked = function()
    isFollowing = true
    follow()
  end
end

-- Of the monsters whom the army can beat, those of the highest level, and of these the nearest
local function strongestBeatable()
  local beatable, path
  for _, monster in ipairs(state.monsters) do
    local own, enemy = Strength.OfSides(Monsters.Battle(monster))
    local leadDistance, walkedPath = beatable and monster.level - beatable.level or 1, Map.Distance(monster, state.army)
    if own > enemy and (leadDistance > 0 or leadDistance == 0 and walkedPath < path) then
      beatable, path = monster, walkedPath
    end
  end
  return beatable
end

-- Turns the map to monsters who are worth a fight. The monsters around home are no match for an army that has won the campaign.
function Screen.ShowStrongestBeatable()
  local beatable = strongestBeatable()
  if beatable then Map.Show(beatable) end
end

-- Opens the screen in the map's empty scene, and puts the map into that as the server describes it. Calls opened() when the camera is in
-- place, and finished(true) when the monsters in view are complete; or finished(false) if the server refuses.
function Screen.Enter(opened, finished)
  Screens.Show "World"
  Server.Request(LOOK, function(ok, _, told)
    if not Exists(view) or not Server.IsEntered then
      return
    elseif not ok then
      return finished(false)
    end
    state = told
    layMap()
    if opened then opened() end
    Places.ShowAll(state, touched, function() finished(true) end)
  end)
end

function Screen.Open(opened)
  view = opened
end

function Screen.Back()
  if view:Child("monster").Visible then closeMonster() else leave() end
end

Screen.Close = Map.Close

return Screen
