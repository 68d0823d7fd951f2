-- Random recruiting in the grove: the player pays for one card or for ten, and the host's camera flies past the cards that were drawn.
-- A card is { kind } for a new corps, or { kind, item, of, count } for the gift that replaces a corps that the player already has.

local HostEvents = require "HostEvents"

local Recruit = { Package = "City" }

local DRAW = 162
local OFFERS = { one = 1, ten = 10 }
local CORPS, ITEM, NO_CARD = 1, 9, -1
local SKIP_SPEED = 8

-- Seconds for which a card stays after its model has been shown
local CARD_SECONDS = 0.5

-- Strength of the ambient light while the player chooses, and while cards are shown
local DIM, BRIGHT = 0.4, 0.62

-- Limits of the player's camera control: the maximum distance from its rest position, the minimum height, and the minimum z, behind which
-- there are trees
local MAX_CAMERA_DISTANCE, MIN_CAMERA_HEIGHT, MIN_CAMERA_Z = 8, 4, -38.5

-- "restPosition" is nil while the camera flies.
local screen, grove, camera, restPosition, cityEnvironment

-- The cards drawn, how many of them were passed to the camera, how many it has placed, and the name of the screen that opens afterwards
local cards, cardsShown, placed, nextScreen

-- Switches to a step of the screen: "choose", "show" or "done".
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

local function showNextCardLater()
  local shown = cards
  StartCoroutine(function()
    WaitSeconds(CARD_SECONDS)
    if cards and cards == shown then
      showNextCard()
    end
  end)
end

-- Icon, title and description of a card
local function describe(card)
  local kind = BaseCorpsDataMgr.FunGetById(card.kind)
  if card.item then
    local amount = Text("recruit." .. card.of, Text.Number(card.count))
    return BaseOutfitDataMgr.FunGetById(card.item).sIcon, amount, Text("recruit.gift", kind.name)
  end
  return Pictures.Corps(kind), kind.name, Text("kind." .. kind.type) .. " · " .. Text("race." .. kind.race)
end

local function reveal(card)
  local front, line = screen:Child "card/front", Screens.Create("Arrival", "City")
  front.Icon, front.Text, front:Child("about").Text = describe(card)
  line.Icon, line.Text = front.Icon, front.Text
  TweenUtils.TurnCard(screen:Child "card", screen:Child "card/back", front)
  screen:Child("arrivals"):Insert(line)
  screen:Child("arrivals").Alpha = 1
  Sound.Play(card.item and "coin" or "reward")
  camera:playRecuitEffect()
end

-- Called when all cards have been shown.
local function finish()
  if cards then
    screen:Child("card").Visible = #cards == 1
    setStep "done"
    for _, card in ipairs(cards) do
      if not card.item then return Screens.Notice(Text "recruit.place", "open") end
    end
  end
end

-- Shows the cards. Corps that are unknown here are left out: a newer server may send some.
local function showCards(cardsDrawn)
  cards, cardsShown, placed = {}, 0, 0
  for _, card in ipairs(cardsDrawn) do
    cards[#cards + 1] = BaseCorpsDataMgr.FunGetById(card.kind) and card or nil
  end
  screen:Child("arrivals").Alpha = 0
  showNextCard()
end

local function skipAnimation()
  Engine.Time.Scale = SKIP_SPEED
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
      showCards(data.cards)
    else
      setStep "choose"
      Screens.Notice(Text "server.refused", "refuse")
    end
  end, "count", count)
end

-- Presents a corps that was recruited on another screen, then returns to that screen.
function Recruit.ShowRecruited(kind, from)
  Screens.Show "Recruit"
  nextScreen = from
  setStep "show"
  showCards { { kind = kind } }
end

function Recruit.Open(view)
  screen, cityEnvironment, nextScreen = view, Engine.Game.Current.Rendering.Environment, "Recruit"
  showCity(false)
  grove = ResManager.ResourceLoad.LoadPrefab "City/Grove"
  camera = grove:Child("Camera"):Get(recruitCameraCtorl)
  HostEvents.On("WND_EVENT_RECRUIT_NEXT", showNextCardLater)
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
    Screens.SetUpPurchase(view:Child(name), priceOf(count), function() draw(count) end)
  end
end

local function limitCamera()
  local position = camera.Owner.LocalPosition
  for axis, middle in pairs(restPosition) do
    position[axis] = math.min(math.max(position[axis], middle - MAX_CAMERA_DISTANCE), middle + MAX_CAMERA_DISTANCE)
  end
  position.y, position.z = math.max(position.y, MIN_CAMERA_HEIGHT), math.max(position.z, MIN_CAMERA_Z)
  camera.Owner.LocalPosition = position
end

-- Reveals the current card when the host's camera has placed its model. The number of placed models is not the index of the card, because
-- a card without a model is not placed.
function Recruit.Frame()
  if restPosition then limitCamera() end
  if cards and placed < camera.wayPointsIndex then
    placed = camera.wayPointsIndex
    reveal(cards[cardsShown])
  end
end

-- Speeds up the presentation of the cards. Leaves the screen if that has been done already, or if no cards are being shown.
function Recruit.Back()
  local step = screen:Controller("step").SelectedPage
  if step == "show" and cards and Engine.Time.Scale ~= SKIP_SPEED then
    skipAnimation()
  else
    Screens.Show(step == "done" and nextScreen or "Home")
  end
end

function Recruit.Close()
  camera:ClearRecruitObjectPoolDic()
  -- Destroyed objects stay until the end of the frame, and the grove's camera would remain the main one until then.
  grove.Active = false
  Engine.Game.Current.Objects:Destroy(grove)
  Engine.Game.Current.Rendering.Environment, Engine.Time.Scale, cards = cityEnvironment, 1, nil
  showCity(true)
end

return Recruit
