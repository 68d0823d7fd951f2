-- What a new player meets: the opening clip, a battle of two full armies that is won even by who only watches, and then the way
-- from the city into the first floor. A pointer says what to touch. What helps him later is in "Hints.lua".

local FirstStart = {}

local Hints = require "Hints"
local HintPointer = require "HintPointer"

-- How far the player of this device has come
local KEY = "firstStart"
local BEFORE_THE_BATTLE, IN_THE_CITY, ON_THE_WAY = 0, 1, 2

local OWN = Battle.Camp.Own

local BATTLE = Battle {
  name = "first.battle", seconds = 0, patience = 20,
  own = { 304, 201, 103, 303, 301, 102, 203, 401, 404, 501, 504, 402, weapons = { 3, 2, 1 }, hero = 2 },
  -- Tough enough to last through the lessons, and too feeble to win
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

-- The lessons of each stage by their screens. One points "at" a child of the screen; in a fight it lasts until the second "ends",
-- and one about a skill that "casts" makes room when that was cast.
local LESSONS = {
  [BEFORE_THE_BATTLE] = {
    Home = { { at = "battles", text = "first.waiting" } },
    Deployment = { { at = "fight", text = "first.fight" } },
    Fight = {
      { ends = 4 },
      { ends = 14, at = "speed", text = "first.speed" },
      { ends = 22, at = "commander/weapon3", text = "first.weapon", casts = true },
      { ends = 31, at = "commander/hero", text = "first.hero", casts = true },
      { ends = 39, at = "commander/auto", text = "first.auto" },
    },
  },
  [IN_THE_CITY] = { Home = { { at = "battles", text = "first.campaign" } } },
}

local function stage()
  return Engine.Preferences.GetInt(KEY)
end

-- What the commander's skills say for themselves stands where the arrow's words would.
local function isSkillExplained(view)
  return view.Name == "Fight" and view:Child("commander/own").Alpha > 0
end

-- Whether the skill that a lesson points at was ready, and is no longer.
local function isSkillCast(lesson, view)
  local isReady = view:Child(lesson.at):Controller("skill").SelectedPage ~= "waiting"
  lesson.readyOn = isReady and view or lesson.readyOn
  return not isReady and lesson.readyOn == view
end

local function lessonOn(view)
  for _, lesson in ipairs(LESSONS[stage()][view.Name] or {}) do
    if not lesson.ends or BattleScreens.Fight().IsFighting and BattleScreens.Fight().CurBattleTime < lesson.ends then
      return not (lesson.casts and isSkillCast(lesson, view)) and lesson or nil
    end
  end
end

local function showLesson()
  local view = Screens.Shown()
  if not view then
    return
  elseif view.Name == "Floor" then
    Engine.Preferences.Set(KEY, ON_THE_WAY)
    UpdateBeat:Remove(showLesson)
    return Hints.Begin()
  end
  local lesson = lessonOn(view)
  HintPointer.At(view, lesson and lesson.at and not isSkillExplained(view) and view:Child(lesson.at), lesson and lesson.text)
end

-- The battle comes before the settings can be reached, so a new player gets the language of his machine.
function FirstStart.Begin()
  if not DeviceUtil.GetSystemLanguage:find "^Chinese" then
    return Screens.Show "Opening"
  end
  require("Updates").FetchLanguage(Text.LANGUAGES.zh_cn, function()
    Text.Use "zh_cn"
    Screens.Show "Opening"
  end)
end

-- Whether the battle is behind the player. Who has left it finds it waiting behind the way to the next one.
function FirstStart.IsFought()
  return stage() > BEFORE_THE_BATTLE
end

function FirstStart.Fight()
  Battle.Start(BATTLE, function(result)
    if result then Engine.Preferences.Set(KEY, IN_THE_CITY) end
  end)
end

-- Leads a player who has just entered the game into the city, a new one by way of the battle.
function FirstStart.Enter()
  if stage() < ON_THE_WAY then UpdateBeat:Add(showLesson) else Hints.Begin() end
  if FirstStart.IsFought() then return City.Enter() end
  FirstStart.Fight()
  Cover.ShowTitle()
end

return FirstStart
