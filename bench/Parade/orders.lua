-- The course of the parade: what each army does, and when. "blue" and "red" hold the troops by name.

local Wait = coroutine.yield

local function say(chinese, english)
  panel:Child("chinese").Text = chinese
  panel:Child("english").Text = english
  panel:Transition("order"):Play()
end

-- Gives the same order to the troops of these names in both armies.
local function order(names, what, ...)
  for name in names:gmatch("%a+") do
    blue[name][what](blue[name], ...)
    red[name][what](red[name], ...)
  end
end

local ALL = "footmen riders archers mages"

local function parade()
  while true do
    say("列阵！", "Form up!")
    order(ALL, "Advance", 0)
    Wait(7)
    say("骑兵，冲锋！", "Riders, charge!")
    order("riders", "Advance", 13)
    Wait(0.8)
    order("footmen", "Advance", 13)
    order("archers mages", "Advance", 8)
    Wait(2)
    order("archers mages", "Fight")
    Wait(1)
    say("为了王国！", "For the realm!")
    order("footmen riders", "Fight")
    Wait(14)
    say("胜利！", "Victory!")
    order(ALL, "Cheer")
    Wait(6)
  end
end

NextOrder = coroutine.wrap(parade)
