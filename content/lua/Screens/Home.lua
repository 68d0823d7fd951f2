-- The player's home: name, level, belongings, and the ways to all that there is to do.

local Home = {}

local WAYS = { corps = "Corps", heroes = "Heroes", weapons = "Weapons", lineUp = "LineUp", battles = "Battles" }

function Home.Open(view)
  for button, screen in pairs(WAYS) do
    view:Child(button).Clicked = function() Screens.Show(screen) end
  end
  view:Child("settings").Clicked = function() require("Screens.Settings").Open() end
  view:Transition("show"):Play()
  require("News")()
end

function Home.Update(view)
  local role = Player.Role()
  view:Child("name").Text = role.Name
  view:Child("level").Text = tostring(role.Level)
  view:Child("portrait").Icon = Pictures.Hero(role.CurHero)
  view:Child("power").Text = Text("home.power", Text.Number(role.Power))
  view:Child("coin").Text = Text.Number(role.Coin)
  view:Child("gold").Text = Text.Number(role.Gold)
  view:Child("energy").Text = Text.Number(role.Energy)
  local exp = view:Child("exp")
  exp.Max = math.max(role.MaxExp, 1)
  exp.Value = role.Exp
  exp.Text = string.format("%d / %d", role.Exp, role.MaxExp)
end

return Home
