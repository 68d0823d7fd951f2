-- The screen over the city: the player's name, level and money, the signs of the buildings, and the button to the next battle.

local Buildings = require "City.Buildings"
local FirstStart = require "FirstStart"
local Settings = require "Screens.Settings"
local Strength = require "Strength"
local Townsfolk = require "City.Townsfolk"
local CityCamera = require "City.CityCamera"

local Home = {}

local COUNTING_SECONDS = 0.7

-- Position in the city of each sign, by its component
local signs = {}

-- The amount that each counter showed last, by its name
local shownAmounts = {}

local function positionSigns()
  for sign, point in pairs(signs) do
    local onScreen = CityCamera.ToScreen(point, sign.Parent)
    sign:SetPosition(onScreen.x - sign.Width / 2, onScreen.y - sign.Height / 2)
  end
end

local function addSign(view, building)
  local sign = Screens.Create("Sign", "City")
  sign.Name, sign.Text, sign.Icon = building.name, Text("city." .. building.name), Pictures.Icon(building.icon)
  sign.Clicked = function() City.Visit(building) end
  view:Insert(sign, 0)
  signs[sign] = Engine.SceneObject.Find("Town/Buildings/" .. building.name .. "/Sign").Position
end

-- Animates a counter from the amount that it showed last to the current one.
local function animateCounter(counter, amount)
  local from = shownAmounts[counter.Name] or amount
  local function show(value) counter.Text = Text.Number(value) end
  shownAmounts[counter.Name] = amount
  Engine.Game.Current.Tweens:Kill(counter, false)
  show(from)
  if from ~= amount then
    TweenUtils.SetTarget(TweenUtils.TweenFloat(from, amount, COUNTING_SECONDS, show), counter)
  end
end

function Home.Open(view)
  CityCamera.Restore()
  for _, building in ipairs(Buildings) do
    addSign(view, building)
  end
  positionSigns()
  LateUpdateBeat:Add(positionSigns)
  view:Child("battles").Clicked = function()
    if FirstStart.IsBattleFinished() then Campaign.ContinueStory() else FirstStart.Fight() end
  end
  view:Child("settings").Clicked = Settings.Open
  view:Transition("show"):Play()
  require("News")()
end

function Home.Update(view)
  local role = Player.Role()
  view:Child("name").Text = Player.Name()
  view:Child("level").Text = tostring(role.Level)
  view:Child("portrait").Icon = Pictures.Hero(role.CurHero)
  local exp = view:Child("exp")
  exp.Max, exp.Value, exp.Text = role.MaxExp, role.Exp, Text.Number(role.Exp) .. " / " .. Text.Number(role.MaxExp)
  view:Child("strength").Text = Text("army.strength", Text.Number(Strength.OfPlayer()))
  animateCounter(view:Child("coin"), role.Coin)
  animateCounter(view:Child("gold"), role.Gold)
  Townsfolk.ShowHero(role.CurHero)
end

Home.Frame = CityCamera.Frame

-- Escape opens the settings, as there is no screen before this one.
Home.Back = Settings.Open

function Home.Close()
  LateUpdateBeat:Remove(positionSigns)
  signs = {}
  City.EndVisit()
end

return Home
