-- The introduction for new players: the opening clip, a battle of two full armies that is won without any input, and the path from the city
-- to the first floor of the campaign. A pointer shows what to touch. "Hints.lua" has the later hints.

local FirstStart = {}

local Hints = require "Hints"
local HintPointer = require "HintPointer"
local Commander = require "Screens.Commander"

-- Preference that stores how far the player has come, as one of the stages below
local KEY = "firstStart"
local BEFORE_THE_BATTLE, IN_THE_CITY, ON_THE_WAY = 0, 1, 2

local OWN = Battle.Camp.Own

local BATTLE = Battle {
  name = "first.battle", seconds = 0, startDelay = 20,
  won = function() Engine.Preferences.Set(KEY, IN_THE_CITY) end,
  own = { 304, 201, 103, 303, 301, 102, 203, 401, 404, 501, 504, 402, weapons = { 3, 2, 1 }, hero = 2 },
  -- Enough health to last through the lessons, and too little attack to win
  enemy = {
    302, 202, 109, 152, 150, 251, 111, 306, 450, 506, 509, 407,
    boss = 6, skills = 2, strength = 0.6, health = 1.4, attack = 0.4,
  },
  talk = {
    { by = 103, camp = OWN, at = 0.5, text = { zh_cn = "为了风暴战旗！", en = "For the Stormbanner!" } },
    { by = 202, at = 3.4, text = { zh_cn = "今晚就在他们的城里过夜！", en = "Tonight we sleep in their city!" } },
    { by = 201, camp = OWN, at = 6.3, text = { zh_cn = "一步也不退！", en = "Not one step back!" } },
    { by = 251, health = 40, text = { zh_cn = "地底下还有更多……", en = "There are more of us below …" } },
  },
}

-- Returns a function that finds the first of the commander's buttons with these names whose skill is ready.
local function readySkill(...)
  local names = { ... }
  return function(view)
    for _, name in ipairs(names) do
      local button = view:Child("commander/" .. name)
      if button.Visible and button:Controller("skill").SelectedPage ~= "waiting" then return button end
    end
  end
end

local function isAuto(view)
  return view:Child("commander/auto").Selected
end

local function isFast()
  return Engine.Time.Scale > 1
end

local function hasCast(view)
  return isAuto(view) or next(Commander.Casts) ~= nil
end

local function hasHeroCast(view)
  return isAuto(view) or Commander.Casts[view:Child("commander/hero").Tag] ~= nil
end

local WEAPON = { at = readySkill("weapon1", "weapon2", "weapon3", "weapon4"), text = "first.weapon", isLearnt = hasCast }
local HERO = { at = readySkill "hero", text = "first.hero", isLearnt = hasHeroCast }

-- The lessons of each stage, by screen. A lesson points "at" a child of the screen: a name, or a function that finds it. During a fight the
-- first lesson is shown that is not learnt, for at most its "seconds": real ones, so that players can read it at any speed. Its text must
-- be true whenever it is shown, so the functions above query the state of the fight: cooldowns and energy are numbers that others change.
local LESSONS = {
  [BEFORE_THE_BATTLE] = {
    Home = { { at = "battles", text = "first.waiting" } },
    Deployment = { { at = "fight", text = "first.fight" } },
    Fight = {
      { seconds = 4 },
      { seconds = 10, at = "speed", text = "first.speed", isLearnt = isFast },
      CopyWith(WEAPON, { seconds = 8 }),
      CopyWith(HERO, { seconds = 8 }),
      { seconds = 8, at = "commander/auto", text = "first.auto", isLearnt = isAuto },
      -- Players who have only watched so far get both again, now until they cast.
      WEAPON, HERO,
    },
  },
  [IN_THE_CITY] = { Home = { { at = "battles", text = "first.campaign" } } },
}

-- Real seconds for which each lesson of the current fight has been shown
local shownFor = {}

-- Returns how far the player has come.
local function stage()
  return Engine.Preferences.GetInt(KEY)
end

-- Whether the explanation of a skill is open. It takes the place of the pointer's text.
local function isSkillExplained(view)
  return view.Name == "Fight" and view:Child("commander/own").Alpha > 0
end

-- Returns the lesson to show on a view now, or nil. The lessons about battles are only true for the first one.
local function lessonOn(view)
  if Battle.Current and Battle.Current ~= BATTLE then return nil end
  local fight = view.Name == "Fight" and BattleScreens.Fight()
  if fight and (fight.Pause or not fight.IsFighting) then return nil end
  for _, lesson in ipairs(LESSONS[stage()][view.Name] or {}) do
    local isOver = lesson.seconds and (shownFor[lesson] or 0) >= lesson.seconds or lesson.isLearnt and lesson.isLearnt(view)
    if not isOver then return lesson end
  end
end

-- Returns the part of the view to point at, or nil.
local function targetOf(lesson, view)
  if not lesson or not lesson.at or isSkillExplained(view) then return nil end
  if type(lesson.at) == "function" then return lesson.at(view) end
  return view:Child(lesson.at)
end

local function showLesson()
  local view = Screens.CurrentView()
  if not view then
    return
  elseif view.Name == "Floor" then
    Engine.Preferences.Set(KEY, ON_THE_WAY)
    UpdateBeat:Remove(showLesson)
    return Hints.Begin()
  end
  local lesson = lessonOn(view)
  local target = targetOf(lesson, view)
  if view.Name ~= "Fight" then
    shownFor = {}
  elseif lesson and (target or not lesson.at) then
    shownFor[lesson] = (shownFor[lesson] or 0) + Engine.Time.RealDelta
  end
  HintPointer.PointAt(view, target, lesson and lesson.text)
end

-- Starts the opening clip. The settings cannot be opened before the first battle, so the game first switches to the system language if it
-- supports that.
function FirstStart.Begin()
  if not DeviceUtil.GetSystemLanguage:find "^Chinese" then
    return Screens.Show "Opening"
  end
  require("Updates").FetchLanguage(Text.LANGUAGES.zh_cn, function()
    Text.SetLanguage "zh_cn"
    Screens.Show "Opening"
  end)
end

-- Returns whether the player has finished the first battle. After leaving it early, the button "To battle!" starts it again.
function FirstStart.IsBattleFinished()
  return stage() > BEFORE_THE_BATTLE
end

-- Starts the first battle.
function FirstStart.Fight()
  Battle.Start(BATTLE)
end

-- Called when the player has entered the game: leads into the city, or first into the first battle if that is not finished.
function FirstStart.Enter()
  -- The hints depend on the player's progress, which the server otherwise sends only on the way to a floor.
  Server.Request(Campaign.Message.Progress)
  if stage() < ON_THE_WAY then UpdateBeat:Add(showLesson) else Hints.Begin() end
  if FirstStart.IsBattleFinished() then return City.Enter() end
  FirstStart.Fight()
  LoadingScreen.ShowTitle()
end

return FirstStart
