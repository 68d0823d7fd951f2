-- Recruiting by chance, in the grove: the player pays for one card or for ten, and the host's camera shows who has come.
-- A card is { kind } for a corps that joins, and { kind, item, of, count } for the gift of one that the player has already.

local HostEvents = require "HostEvents"

local Recruit = { Package = "City" }

local DRAW = 162
local OFFERS = { one = 1, ten = 10 }
local CORPS, ITEM, NO_CARD = 1, 9, -1
local HURRY = 8

-- Seconds for which a card stays after its model has shown itself
local LINGERING = 0.5

-- The light from all sides, while the grove waits and while somebody is in it
local DIM, BRIGHT = 0.4, 0.62

-- How far the player may lead the camera from where it came to rest; how low, and how far back before it is among the trees
local MAX_CAMERA_DISTANCE, MIN_CAMERA_HEIGHT, BACK = 8, 4, -38.5

-- "rest" is nil while the camera flies.
local screen, grove, camera, restPosition, cityLook

-- The cards, how many of them were handed to the camera and how many it has placed, and the screen that follows them
local cards, cardsShown, placed, after

local function setStep(step)
  screen:Controller("step").SelectedPage = step
  grove:Get(EnvironmentCameraController):SetAmbientLight(step == "choose" and DIM or BRIGHT)
  camera.Owner:Get(GameHost.ControlCamera):SetCase(step == "show")
  restPosition = step ~= "show" and camera.Owner.LocalPosition or nil
  Engine.Time.Scale = 1
end

local function showCity(isShown)
  Engine.SceneObject.Find("MainCity"):Get(EnvironmentCameraController):SetCameraVisible(isShown)
end

local function showNextCard()
  cardsShown = cardsShown + 1
  local card = cards[cardsShown]
  if not card then
    camera:DoCardMoveTo(NO_CARD, CORPS, "")
    return
  end
  Engine.Game.Current.Tweens:Kill(screen:Child "card", true)
  screen:Child("card").Visible, screen:Child("card/front").Visible = true, false
  screen:Child("card/back").Visible, screen:Child("card/back").TurnY = true, 0
  if card.item then
    camera:DoCardMoveTo(card.item, ITEM, "City/gift")
  else
    local soldier = BaseSoldierDataMgr.FunGetById(BaseCorpsDataMgr.FunGetById(card.kind).soldier1)
    camera:DoCardMoveTo(card.kind, CORPS, "Model/Recruit/" .. soldier.figure)
  end
end

local function linger()
  local shown = cards
  StartCoroutine(function()
    WaitSeconds(LINGERING)
    if cards and cards == shown then
      showNextCard()
    end
  end)
end

-- The picture of a card, its name, and a line about it
local function describe(card)
  local kind = BaseCorpsDataMgr.FunGetById(card.kind)
  if card.item then
    local amount = Text("recruit." .. card.of, Text.Number(card.count))
    return BaseOutfitDataMgr.FunGetById(card.item).sIcon, amount, Text("recruit.gift", kind.name)
  end
  return Pictures.Corps(kind), kind.name, Text("kind." .. kind.type) .. " · " .. Text("race." .. kind.race)
end

local function reveal(card)
  local front, line = screen:Child "card/front", Screens.Make("Arrival", "City")
  front.Icon, front.Text, front:Child("about").Text = describe(card)
  line.Icon, line.Text = front.Icon, front.Text
  TweenUtils.TurnCard(screen:Child "card", screen:Child "card/back", front)
  screen:Child("arrivals"):Insert(line)
  screen:Child("arrivals").Alpha = 1
  Sound.Play(card.item and "coin" or "reward")
  camera:playRecuitEffect()
end

local function finish()
  if cards then
    screen:Child("card").Visible = #cards == 1
    setStep "done"
    for _, card in ipairs(cards) do
      if not card.item then return Screens.Notice(Text "recruit.place", "open") end
    end
  end
end

-- A server that is newer than this game may send corps that nobody here has heard of.
local function present(cardsDrawn)
  cards, cardsShown, placed = {}, 0, 0
  for _, card in ipairs(cardsDrawn) do
    cards[#cards + 1] = BaseCorpsDataMgr.FunGetById(card.kind) and card or nil
  end
  screen:Child("arrivals").Alpha = 0
  showNextCard()
end

local function skipAnimation()
  Engine.Time.Scale = HURRY
end

local function priceOf(count)
  return Player.Rules.draw.prices[tostring(count)]
end

local function draw(count)
  local view = screen
  setStep "show"
  Server.Request(DRAW, function(ok, _, data)
    if not Exists(view) then
      return
    elseif ok then
      present(data.cards)
    else
      setStep "choose"
      Screens.Notice(Text "server.refused", "refuse")
    end
  end, "count", count)
end

-- Shows a corps that was hired elsewhere, and leads back to that screen.
function Recruit.Welcome(kind, from)
  Screens.Show "Recruit"
  after = from
  setStep "show"
  present { { kind = kind } }
end

function Recruit.Open(view)
  screen, cityLook, after = view, Engine.Game.Current.RenderList.Environment, "Recruit"
  showCity(false)
  grove = ResManager.ResourceLoad.LoadPrefab "City/Grove"
  camera = grove:Child("Camera"):Get(recruitCameraCtorl)
  HostEvents.On("WND_EVENT_RECRUIT_NEXT", linger)
  HostEvents.On("WND_EVENT_RECRUIT_FINISH", finish)
  view:Child("skip").Clicked = skipAnimation
  view:Child("done").Clicked = Recruit.Back
  local arrivals = view:Child "arrivals"
  arrivals:SetBackground "ui://Common/card"
  arrivals:SetWidth(300)
  arrivals:SetBound(16, 18, 20, 20)
  setStep "choose"
end

function Recruit.Update(view)
  for name, count in pairs(OFFERS) do
    view:Child(name .. "Price").Text = Text.Number(priceOf(count))
    Screens.Offer(view:Child(name), priceOf(count), function() draw(count) end)
  end
end

local function limitCamera()
  local position = camera.Owner.LocalPosition
  for axis, middle in pairs(restPosition) do
    position[axis] = math.min(math.max(position[axis], middle - MAX_CAMERA_DISTANCE), middle + MAX_CAMERA_DISTANCE)
  end
  position.y, position.z = math.max(position.y, MIN_CAMERA_HEIGHT), math.max(position.z, BACK)
  camera.Owner.LocalPosition = position
end

-- A card without a model takes no place, so the number of places does not say which card has come.
function Recruit.Frame()
  if restPosition then limitCamera() end
  if cards and placed < camera.wayPointsIndex then
    placed = camera.wayPointsIndex
    reveal(cards[cardsShown])
  end
end

-- The way home is open while the server still owes the cards, and for who goes back twice.
function Recruit.Back()
  local step = screen:Controller("step").SelectedPage
  if step == "show" and cards and Engine.Time.Scale ~= HURRY then
    skipAnimation()
  else
    Screens.Show(step == "done" and after or "Home")
  end
end

function Recruit.Close()
  camera:ClearRecruitObjectPoolDic()
  -- Its camera would stay the main one until the end of the frame.
  grove.Active = false
  Engine.Game.Current.Objects:Destroy(grove)
  Engine.Game.Current.RenderList.Environment, Engine.Time.Scale, cards = cityLook, 1, nil
  showCity(true)
end

return Recruit
