-- The screen over the world map: the player clicks monsters to see their strength, and sends his army against them.

local Screen = { Package = "World" }

local HostEvents = require "HostEvents"
local StrengthGaps = require "Battle.StrengthGaps"
local Strength = require "Strength"
local Army = require "World.Army"
local Ground = require "World.Ground"
local Map = require "World.Map"
local Monsters = require "World.Monsters"
local Places = require "World.Places"

-- Ids of the messages that query the map and send the army
local LOOK, MARCH = 180, 181

local CLASH_HEIGHT = 1.2
local CARD_MARGIN = 50

local view, state, marker

-- Whether the camera follows the marching army; ends when the player drags the map.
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
    Map.Remove(marker)
  end
end

local function endMarch()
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
    endMarch()
  end
end

-- Shows crossed swords at the monster that the army has reached, then starts the battle.
local function clash(monster)
  Map.Remove(marker)
  Map.CentreOn(Army.Position())
  local swords = Map.PlaceObject("clash", monster, CLASH_HEIGHT)
  swords:Get(AnimationEventListener):SetEventCall(function()
    Map.Remove(swords)
    if Exists(view) then fight(monster) end
  end)
end

local function follow()
  if isFollowing and Exists(view) then
    Map.CentreOn(Army.Position())
  end
end

local function march(monster)
  if not Player.HasArmy() then
    Screens.Notice(Text "battles.noArmy", "refuse")
    return
  end
  view:Controller("army").SelectedPage = "marches"
  closeMonster()
  Server.Request(MARCH, function(ok, _, response)
    if not Exists(view) then
      return
    elseif not ok then
      Screens.Notice(Text "server.refused", "refuse")
      return endMarch()
    end
    isFollowing = true
    marker:Child("Ring"):Get(SlgSpriteBehaviour):ChangeSprite "World/attacked"
    Army.March(response.army, monster, follow, function() return Exists(view) and clash(monster) end)
  end, "monster", monster.id)
end

-- Callbacks for touches on places; see Places.ShowAll.
local touched = {}

function touched.Monster(monster)
  if isMarching() then
    Screens.Notice(Text "world.marching", "refuse")
    return
  end
  Sound.Play "open"
  Map.Remove(marker)
  marker = Map.PlaceObject("target", monster)
  local card, band = view:Child "monster", Monsters.Band(monster)
  card.Visible = true
  card.X = Map.ToScreen(monster).x > view.Width / 2 and CARD_MARGIN or view.Width - card.Width - CARD_MARGIN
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

local function openMap()
  Map.Open(function(centre, isDragged)
    isFollowing = isFollowing and not isDragged
    return Exists(view) and showPlace(centre)
  end)
  Map.CentreNear(state.army, state.monsters)
  Army.SetPosition(state.army)
  HostEvents.On(SlgTouchController.ON_SLG_CLICK_EVENT, touchLand)
  view:Child("hurry").Clicked = function() Army.SkipWalk() end
  view:Child("toHome").Clicked = function()
    isFollowing = false
    Map.CentreOn(state.home)
  end
  view:Child("toArmy").Clicked = function()
    isFollowing = true
    follow()
  end
end

-- The monster of the highest level that the army can beat, the nearest of several; nil if there is none.
local function strongestBeatable()
  local best, shortest
  for _, monster in ipairs(state.monsters) do
    local own, enemy = Strength.OfSides(Monsters.Battle(monster))
    local levelGain, distance = best and monster.level - best.level or 1, Map.Distance(monster, state.army)
    if own > enemy and (levelGain > 0 or levelGain == 0 and distance < shortest) then
      best, shortest = monster, distance
    end
  end
  return best
end

-- Moves the camera to the strongest monster that the army can beat:
-- those around the home town are too weak for an army that has won the campaign.
function Screen.ShowStrongestBeatable()
  local best = strongestBeatable()
  if best then Map.CentreOn(best) end
end

-- Opens the screen in the map's empty scene and builds the map from the server's description. Calls opened() when the camera is in place,
-- and finished(true) when all monsters in view are loaded, or finished(false) if the server refuses.
function Screen.Enter(opened, finished)
  if not Screens.Show "World" then return finished(false) end
  Server.Request(LOOK, function(ok, _, worldState)
    if not Exists(view) or not Server.IsEntered then
      return
    elseif not ok then
      return finished(false)
    end
    state = worldState
    openMap()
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
