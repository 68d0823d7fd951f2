-- The screen before the fight. Both armies stand in their frames, and the player drags his troops from frame to frame. A troop that is
-- dropped on another swaps places with it, and the change is saved in the line-up.

local Deployment = { Package = "Battle" }

local StrengthGaps = require "Battle.StrengthGaps"
local RankStrikes = require "Battle.RankStrikes"
local Music = require "Battle.Music"
local Strength = require "Strength"

local OWN = Battle.Camp.Own

-- Distance from the centre of a frame to its edge, and the maximum distance from the centre at which a dropped troop snaps into the frame
local HALF_FRAME, SNAP_RADIUS = 4, 8

-- Maximum width of a troop's name plate relative to its frame, so that neighbours do not overlap; its maximum width in any case; and the
-- minimum width at which the icon fits beside the name
local NAME_TO_FRAME, MAX_NAME_WIDTH, MIN_WIDTH_WITH_ICON = 1.28, 176, 140

-- How the host draws a frame while no troop is being dragged
local USUAL_LOOK = 0

-- The name tags, by troop
local tags

-- Real time at which the fight starts by itself; nil if it doesn't, or once the player has touched a troop or the button
local startTime

-- The slot over which a dragged troop is held, or nil
local hoveredSlot

local function frameName(slot)
  return string.format("embattleFrame_%02d", slot)
end

-- The player's slot nearest to a point, or nil if none is within SNAP_RADIUS.
local function frameNear(point)
  local nearest, shortest = nil, SNAP_RADIUS
  for slot = 1, Player.SLOTS do
    local middle = Battle.Director():GetEmbattlePosition(OWN, slot)
    local distance = math.sqrt((middle.x - point.x) ^ 2 + (middle.z - point.z) ^ 2)
    if distance < shortest then
      nearest, shortest = slot, distance
    end
  end
  return nearest
end

-- Puts a troop into a slot; nil empties the slot.
local function assign(troop, slot)
  local director = Battle.Director()
  director:SetEmbattleTable(frameName(slot), troop and troop.Tid or 0)
  if troop then
    local middle = director:GetEmbattlePosition(OWN, slot)
    director:UpdateForcesPosition(troop, middle.x, middle.y, middle.z)
    director:SetForcesPosition(troop, true)
  end
end

local function swapInLineUp(from, to)
  local moved, displaced = Player.CorpsAt(from), Player.CorpsAt(to)
  Player.SetCorpsAt(from, displaced)
  Player.SetCorpsAt(to, moved)
  Player.SaveLineUp()
end

local function drop(troop, from, to)
  local director = Battle.Director()
  if to ~= from then
    assign(director:FindTroop(director:GetEmbattleTable(frameName(to))), from)
    if not Battle.Current.own then
      swapInLineUp(from, to)
    end
  end
  assign(troop, to)
  director:SetEmbattleTableEffect(frameName(to))
  director:SetEmbattleTableStatus(from, false)
  director:UpdateEmbattleTableStatus(USUAL_LOOK)
end

local function makeDraggable(tag, troop)
  local director, camera = Battle.Director(), BattleScreens.Camera()
  local from, hovered, grip

  local function highlight(slot)
    if hovered then
      director:SetEmbattleTableStatus_Upate(frameName(hovered), hovered == from, false)
    end
    hovered, hoveredSlot = slot, slot
    if hovered then
      director:SetEmbattleTableStatus_Upate(frameName(hovered), false, true)
    end
  end

  tag.TouchBegan = function(touch)
    startTime = nil
    local ground, middle = camera:GroundAt(touch.Position), troop.FormationPostion
    from, hovered, grip = director:GetEmbattlePlaceID(troop.Tid), nil, { x = middle.x - ground.x, z = middle.z - ground.z }
    director:ReSetForcesPosition(troop)
    director:SetEmbattleTableStatus(from, true)
  end
  tag.TouchMoved = function(touch)
    local ground = camera:GroundAt(touch.Position)
    highlight(frameNear(director:UpdateForcesPosition(troop, ground.x + grip.x, ground.y, ground.z + grip.z)))
  end
  tag.TouchEnded = function()
    hoveredSlot = nil
    -- The player can leave the battle with Escape while he drags.
    if Battle.Current then drop(troop, from, hovered or from) end
  end
end

local function makeTag(troop)
  local tag, kind = Screens.Create("Tag", "Battle"), BaseCorpsDataMgr.FunGetById(troop.Cid)
  local isMovable = troop.Camp == OWN and Battle.Director():GetEmbattlePlaceID(troop.Tid) > 0
  tag.Name = "troop" .. troop.Tid
  tag.Text, tag.Icon, tag.Touchable = BattleScreens.CorpsName(kind.id, troop.Camp), Pictures.ArmyType(kind), isMovable
  tag:Controller("side").SelectedPage = troop.Camp == OWN and "own" or "enemy"
  if isMovable then
    makeDraggable(tag, troop)
  end
  return tag
end

local function moveLeftEdge(part, x)
  part:SetSize(part.X + part.Width - x, part.Height)
  part.X = x
end

-- Resizes the name plate. On a narrow plate the name takes the whole width, and the icon moves above it.
local function fitPlate(tag, width)
  local plate, icon, odds = tag:Child "plate", tag:Child "icon", tag:Child "odds"
  local isNarrow = width < MIN_WIDTH_WITH_ICON
  plate:SetSize(width, isNarrow and 46 or 52)
  odds:SetSize(width, odds.Height)
  plate.X, odds.X = (tag.Width - width) / 2, (tag.Width - width) / 2
  moveLeftEdge(tag:Child "back", isNarrow and 1 or 12)
  moveLeftEdge(tag:Child "title", isNarrow and 4 or 33)
  icon.Y = isNarrow and -icon.Height or (plate.Height - icon.Height) / 2
end

-- Places a troop's tag over its frame on the field.
local function positionTag(tag, troop)
  local camera, at = BattleScreens.Camera(), troop.FormationPostion
  local left = camera:ToInterface { x = at.x - HALF_FRAME, y = at.y, z = at.z }
  local right = camera:ToInterface { x = at.x + HALF_FRAME, y = at.y, z = at.z }
  local far = camera:ToInterface { x = at.x, y = at.y + 2, z = at.z + HALF_FRAME }
  local near = camera:ToInterface { x = at.x, y = at.y, z = at.z - HALF_FRAME }
  tag.Visible = near ~= nil and left ~= nil
  if tag.Visible then
    tag:SetPosition(left.x, far.y)
    tag:SetSize(right.x - left.x, near.y - far.y)
    local width = math.min(MAX_NAME_WIDTH, tag.Width * NAME_TO_FRAME)
    if tag:Child("plate").Width ~= width then fitPlate(tag, width) end
  end
end

-- The player's troop under the pointer, or nil
local function hoveredTroop()
  for troop, tag in pairs(tags) do
    if troop.Camp == OWN and tag:Controller("state").SelectedPage ~= "up" then return troop end
  end
end

-- Marks each enemy troop that the chosen troop counters, or that counters it.
local function showOdds(chosen)
  local countered, counter
  if chosen then countered, counter = Counters.Of(CorpsRows[chosen.Cid].type) end
  for troop, tag in pairs(tags) do
    local type = troop.Camp ~= OWN and CorpsRows[troop.Cid].type or 0
    tag:Controller("odds").SelectedPage = type == countered and "better" or type == counter and "worse" or "even"
  end
end

-- Moves the camera so that all troops and all slots of the player are in view.
local function showArmies(view)
  local points, controls = BattleScreens.BuildingCorners(), { view:Child "back", view:Child "orders" }
  local function includeFrame(middle)
    for _, side in ipairs { -HALF_FRAME, HALF_FRAME } do
      points[#points + 1] = { x = middle.x + side, y = 0, z = middle.z - HALF_FRAME }
      points[#points + 1] = { x = middle.x + side, y = 2, z = middle.z + HALF_FRAME }
    end
  end
  for slot = 1, Player.SLOTS do includeFrame(Battle.Director():GetEmbattlePosition(OWN, slot)) end
  for troop in pairs(tags) do includeFrame(troop.FormationPostion) end
  for _, group in ipairs { "strength", "armies" } do
    for _, part in pairs(view:Child(group).Children) do controls[#controls + 1] = part end
  end
  BattleScreens.Camera():ShowPlaces(points, controls)
end

local function slotOfEnemy(troop)
  for _, soldier in pairs(troop.UnitsMap) do return soldier.m_placeID end
end

-- Highlights the enemy troops that the chosen troop's skill would strike along their rank or file from the slot over which it is held, and
-- explains this in the hint.
local function showReach(view, chosen)
  local skill, lineAt
  if chosen then skill, lineAt = RankStrikes.SkillOf(chosen.Cid) end
  local line = skill and lineAt(hoveredSlot or Battle.Director():GetEmbattlePlaceID(chosen.Tid))
  local reached = 0
  for troop, tag in pairs(tags) do
    local isReached = skill and troop.Camp ~= OWN and lineAt(slotOfEnemy(troop) or 0) == line
    tag:Controller("reached").SelectedPage = isReached and "yes" or "no"
    reached = reached + (isReached and 1 or 0)
  end
  view:Child("hint").Text = skill and Text(reached > 0 and "battle.reach" or "battle.reachNobody", SkillMovieDataMgr.TextsAt(skill, 1).name)
    or Text(Battle.Current.goal or "battle.hint")
end

-- A text that says whose strength includes troops that arrive later; "" if there are none.
local function reliefRemark()
  for _, army in ipairs(Battle.Current.relief or {}) do
    if army.time then return Text("army.relief." .. BattleScreens.SIDES[army.camp]) end
  end
  return ""
end

local function showStrengths(view)
  local own, enemy = Strength.OfSides(Battle.Current)
  view:Child("armies/own").Text = Text("army.strength", Text.Number(own))
  view:Child("armies/enemy").Visible = enemy ~= nil
  view:Child("armies/enemy").Text = Text("army.strength", Text.Number(enemy or 0))
  local remark = StrengthGaps.Describe(Battle.Current) .. reliefRemark()
  view:Child("armies/remark").Visible, view:Child("armies/remark").Text = remark ~= "", remark
end

-- Lets the enemy's boss and the leaders of its troop roar one after the other, then calls charge(). Without a boss it is called at once.
local function roar(charge)
  local PAUSE, LEADERS, SECONDS = 0.3, 1, 1.2
  if not BattleScreens.Fight():PlayRoars(PAUSE, Battle.Camp.Enemy, LEADERS) then
    return charge()
  end
  SoundController.Instance:PlayUISound("Audio/BattleAudio/Common/roar", true)
  StartCoroutine(function()
    WaitSeconds(SECONDS)
    charge()
  end)
end

-- Allows the player to move troops and to start the fight, or neither. A troop that is dragged before the server responds, or while a boss
-- roars, would fight from where it is held. The button disappears at once, so that the player sees that the click counts.
local function setReady(view, isReady)
  view:Child("troops").Touchable = isReady
  view:Child("fight").Visible = isReady
end

local function startFight(view)
  if not view:Child("fight").Visible then return end
  startTime = nil
  setReady(view, false)
  BattleScreens.ReportStart(function(ok)
    if not ok then
      Screens.Notice(Text "server.refused", "refuse")
      if Exists(view) then setReady(view, true) end
    elseif Exists(view) then
      Music.BeginFight()
      roar(function()
        if not Exists(view) then return end
        Battle.Director():fightStart()
        -- The first steps of a fight are slow, and the next frame has to catch up. The screen is opened after that.
        StartCoroutine(function()
          for _ = 1, 2 do WaitFor(Engine.Wait.NextFrame) end
          if Exists(view) then Screens.Show "Fight" end
        end)
      end)
    end
  end)
end

function Deployment.Open(view)
  Music.BeginDeployment()
  tags, hoveredSlot = {}, nil
  startTime = Battle.Current.startDelay and Engine.Time.RealNow + Battle.Current.startDelay
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    tags[troop] = view:Child("troops"):Add(makeTag(troop))
  end
  view:Child("name").Text = Text(Battle.Current.name or "battle.untitled")
  view:Child("back").Clicked = Deployment.Back
  view:Child("fight").Clicked = function() startFight(view) end
  Pictures.ShowCounters(view:Child("counters"))
  showStrengths(view)
  BattleScreens.ShowStrength(view:Child("strength"))
  showArmies(view)
  Deployment.Frame(view)
end

function Deployment.Frame(view)
  for troop, tag in pairs(tags) do
    positionTag(tag, troop)
  end
  local chosen = hoveredTroop()
  showOdds(chosen)
  showReach(view, chosen)
  local left = startTime and math.max(0, math.ceil(startTime - Engine.Time.RealNow))
  view:Child("fight").Text = Text(left and "battle.fightIn" or "battle.fight", left)
  if left and left <= 0 then
    startFight(view)
  end
end

function Deployment.Back()
  Battle.Leave()
end

return Deployment
