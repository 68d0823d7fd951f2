-- What lies over the city: the player's name, level and belongings, the names of the buildings, and the way to the next battle.

local Buildings = require "City.Buildings"
local FirstStart = require "FirstStart"
local Settings = require "Screens.Settings"
local Strength = require "Strength"
local Townsfolk = require "City.Townsfolk"
local CityCamera = require "City.CityCamera"

local Home = {}

local COUNTING_SECONDS = 0.7

-- The signs, and where in the city each of them stands
local signs = {}

-- What the counters showed last
local counted = {}

local function placeSigns()
  for sign, point in pairs(signs) do
    local seen = CityCamera.IsVisible(point, sign.Parent)
    sign:SetPosition(seen.x - sign.Width / 2, seen.y - sign.Height / 2)
  end
end

local function addSign(view, building)
  local sign = Screens.Make("Sign", "City")
  sign.Name, sign.Text, sign.Icon = building.name, Text("city." .. building.name), Pictures.Icon(building.icon)
  sign.Clicked = function() City.Visit(building) end
  view:Insert(sign, 0)
  signs[sign] = Engine.SceneObject.Find("Town/Buildings/" .. building.name .. "/Sign").Position
end

-- A counter runs up or down to what the player has now.
local function count(counter, amount)
  local from = counted[counter.Name] or amount
  local function show(value) counter.Text = Text.Number(value) end
  counted[counter.Name] = amount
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
  placeSigns()
  LateUpdateBeat:Add(placeSigns)
  view:Child("battles").Clicked = function()
    if FirstStart.IsFought() then Campaign.GoOn() else FirstStart.Fight() end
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
  count(view:Child("coin"), role.Coin)
  count(view:Child("gold"), role.Gold)
  Townsfolk.ShowHero(role.CurHero)
end

Home.Frame = CityCamera.Frame

-- There is no further back than home.
Home.Back = Settings.Open

function Home.Close()
  LateUpdateBeat:Remove(placeSigns)
  signs = {}
  City.EndVisit()
end

return Home
