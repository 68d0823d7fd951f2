-- The fight: both sides' strength and the clock, pause, speed and skipping, and the change from one wave to the next.

local Aim, Commander = require "Battle.Aim", require "Screens.Commander"

local Fight = { Package = "Battle" }

local OWN = Battle.Camp.Own
local WAVE_ENDS, WAVE_STANDS = 1, 0
local FAST = 2

-- Seconds between two looks at all troops, for the armies' strength
local CAMERA_INTERVAL = 0.1

local view, camera, nextCameraUpdate

-- The player's choice lasts, also beyond this run of the game.
local SPEED = "fightSpeed"
local speed

-- The window of the pause, if it was opened while nobody fought
local idleMenu

local function showMessage(text, camp)
  view:Child("news"):Controller("by").SelectedPage = BattleScreens.SIDES[camp] or "nobody"
  BattleScreens.SetText(view, "news", text)
end

local function showBanner(text)
  view:Child("banner").Visible = text ~= nil
  if text then
    view:Child("words").Text = text
    view:Transition("banner"):Play()
  end
end

local function showSkipping()
  local isSkipping = BattleScreens.Fight():GetSkip()
  showBanner(isSkipping and Text "battle.skipping" or nil)
  for _, name in ipairs { "speed", "factor", "skip", "commander" } do
    view:Child(name).Visible = not isSkipping
  end
end

local function setSpeed(factor)
  speed = factor
  view:Child("factor").Text = "×" .. factor
  BattleScreens.Fight():SetTimeScale(factor)
end

local function skip()
  BattleScreens.Fight():SetSkip(true)
  if BattleScreens.Fight():GetSkip() then
    BattleScreens.Fight():SetAutoSkill(true)
    showSkipping()
  end
end

-- After a pause and between two waves the host falls back to the chosen speed.
local function keepSkipping()
  if BattleScreens.Fight():GetSkip() then
    skip()
  end
  showSkipping()
end

local function resume()
  Screens.CloseWindow()
  if idleMenu then
    idleMenu = nil
    return
  end
  Battle.Director():SetPause(false)
  Sound.PauseMusic(false)
  keepSkipping()
end

-- Between two waves and after the last there is nothing to hold, but the way home is open whatever goes wrong there.
local function pause()
  local window = Screens.OpenWindow("Pause", resume)
  idleMenu = not BattleScreens.Fight().IsFighting and window or nil
  if not idleMenu then
    Battle.Director():SetPause(true)
    Sound.PauseMusic(true)
  end
  window:Controller("fight").SelectedPage = idleMenu and "none" or "held"
  window:Child("frame/close").Clicked = resume
  window:Child("resume").Clicked = resume
  window:Child("restart").Clicked = function() Battle.Restart() end
  window:Child("retreat").Clicked = function() Battle.Leave() end
end

local function startWave()
  Battle.Director():nextFightStart()
  keepSkipping()
  if idleMenu then
    pause()
  end
end

local function changeWave(stage, camp)
  local director = Battle.Director()
  if stage == WAVE_ENDS then
    showBanner(camp == OWN and Text "battle.reserve" or Text("battle.wave", director:GetCurBattleIndex(), director:GetMaxBattleCount()))
    director:SetTraUIShowFinish(true)
  elseif stage == WAVE_STANDS then
    local shownInFrame = view
    StartCoroutine(function()
      WaitSeconds(1.5)
      if Exists(shownInFrame) then
        Battle.Try(startWave)
      end
    end)
  end
end

local function announceRelief()
  showMessage(Text "battle.relief")
  GameHost.LuaHelper.GetBattleReliefTroopsManager():AddCorpsByAwaitList()
end

-- What is written over the soldiers goes around these parts of the screen, and the camera shows the armies between them. It does not
-- move for words that come and go.
local function reserveScreenParts(parts, controls)
  for _, part in pairs(parts) do
    GameHost.FieldTexts.KeepClearOf(part)
    if part.Alpha > 0 then controls[#controls + 1] = part end
  end
end

function Fight.Open(opened)
  view, idleMenu, nextCameraUpdate = opened, nil, 0
  view:Child("pause").Clicked = pause
  view:Child("speed").Clicked = function()
    setSpeed(speed == FAST and 1 or FAST)
    Engine.Preferences.Set(SPEED, speed)
  end
  view:Child("skip").Clicked = skip
  setSpeed(Engine.Preferences.GetInt(SPEED) == FAST and FAST or 1)
  local controls = {}
  reserveScreenParts({ view:Child "news", view:Child "pause", view:Child "speed", view:Child "skip" }, controls)
  reserveScreenParts(view:Child("strength").Children, controls)
  reserveScreenParts(view:Child("commander").Children, controls)
  camera = BattleScreens.Camera()
  camera:FollowFight(BattleScreens.Fight(), BattleScreens.PlacesOfBuildings(), controls)
  Commander.Open(view)
  Battle.Director():SetBattleTransitionEvent(changeWave)
  GameHost.LuaHelper.GetBattleReliefTroopsManager():SetAddTroopsCallback(announceRelief)
  Fight.Frame()
end

function Fight.Frame()
  if BattleScreens.Fight().FightResult > 0 then
    showBanner(nil)
  end
  Commander.Frame()
  camera.IsHeld = Aim.Skill ~= nil
  if Engine.Time.RealNow >= nextCameraUpdate then
    nextCameraUpdate = Engine.Time.RealNow + CAMERA_INTERVAL
    BattleScreens.ShowStrength(view:Child("strength"))
  end
end

-- The end of a summoned band without a leader is no news.
function Fight.TellWipeOut(camp, victors, fallen)
  if Exists(view) and CorpsRows[fallen].leader.leader then
    showMessage(Text("battle.wipedOut", BattleScreens.CorpsName(victors), BattleScreens.CorpsName(fallen)), camp)
  end
end

function Fight.ShowRage(isShown)
  if Exists(view) then
    view:Child("rage").Visible = isShown
  end
end

function Fight.Back()
  if not Commander.Back() then
    pause()
  end
end

return Fight
