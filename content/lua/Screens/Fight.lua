-- The fight screen: both sides' strength, the clock, pause, speed and skipping, and the transition between waves.

local Aim, Bosses, Commander, Music = require "Battle.Aim", require "Battle.Bosses", require "Screens.Commander", require "Battle.Music"

local Fight = { Package = "Battle" }

local OWN = Battle.Camp.Own
local TRANSITION_BEGINS, WAVE_IS_READY = 1, 0
local FAST = 2

-- Seconds between two updates of the armies' strength, and of their bosses
local STRENGTH_INTERVAL = 0.1

local view, camera, nextStrengthUpdate

-- Whether the armies were fighting in the last frame
local wasFighting

-- Whether the player has skipped the battle, with all waves that follow
local isSkipping

-- Preferences key of the player's choice, which also applies to later battles
local SPEED = "fightSpeed"
local speed

-- The pause window if it was opened while no fight was running, otherwise nil
local idleMenu

local function showMessage(text, camp)
  view:Child("news"):Controller("by").SelectedPage = BattleScreens.SIDES[camp] or "nobody"
  BattleScreens.ShowMessage(view, "news", text)
end

local function showBanner(text)
  local banner = view:Child "banner"
  if text then
    view:Child("words").Text = text
    if not banner.Visible then view:Transition("banner"):Play() end
  end
  banner.Visible = text ~= nil
end

local function showSkipping()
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

-- Makes the host skip the fight if the player wants that: after a pause and for each wave it reverts to the chosen speed. Between two
-- waves it has no fight to skip.
local function resumeSkipping()
  if isSkipping then
    BattleScreens.Fight():SetSkip(true)
    Commander.SetAuto(true)
  end
  showSkipping()
end

local function skip()
  if BattleScreens.Fight().FightResult > 0 then return end
  isSkipping = true
  Aim.Stop()
  resumeSkipping()
end

local function resume()
  Screens.CloseWindow()
  if idleMenu then
    idleMenu = nil
    return
  end
  Battle.Director():SetPause(false)
  Sound.PauseMusic(false)
  resumeSkipping()
end

-- Leaves the battle. After the last blow, the host needs a moment to complete the result, which must not get lost.
local function retreat()
  StartCoroutine(function()
    while Battle.Current and BattleScreens.Fight().FightResult > 0 and not Battle.Result do WaitFor(Engine.Wait.NextFrame) end
    Battle.Leave()
  end)
end

-- Pauses the fight and opens the pause window. The window also opens between two waves and after the last, when there is no fight to pause,
-- because the player must always be able to leave the battle.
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
  window:Child("retreat").Clicked = retreat
end

local function startWave()
  Battle.Director():nextFightStart()
  resumeSkipping()
  if idleMenu then
    pause()
  end
end

-- Shows the armies of the new wave, and announces it.
local function presentWave(camp)
  local director = Battle.Director()
  if not isSkipping then
    showBanner(camp == OWN and Text "battle.reserve" or Text("battle.wave", director:GetCurBattleIndex(), director:GetMaxBattleCount()))
  end
  camera:JumpToArmies()
  view:Transition("uncover"):Play()
end

-- Starts the fight of the new wave when the player has seen its armies.
local function startWaveSoon()
  local currentView = view
  StartCoroutine(function()
    WaitSeconds(1.5)
    if Exists(currentView) then
      Battle.TryOrLeave(startWave)
    end
  end)
end

-- Called by the host during the change to another wave, with the camp that gets a new army. The host replaces the armies as soon as it is
-- told that the field is covered. A skipped fight needs no cover, since its soldiers are not shown.
local function changeWave(stage, camp)
  local director, isHidden = Battle.Director(), BattleScreens.Fight():GetSkip()
  if stage == TRANSITION_BEGINS then
    Music.BeginWave()
    if isHidden then return director:SetTraUIShowFinish(true) end
    view:Transition("uncover"):Stop()
    view:Transition("cover"):Play(function() director:SetTraUIShowFinish(true) end)
  elseif stage == WAVE_IS_READY then
    Battle.TryOrLeave(function()
      if not isHidden then presentWave(camp) end
      startWaveSoon()
    end)
  end
end

-- Called by the host when relief troops are due: announces them and puts them on the field.
local function announceRelief()
  showMessage(Text "battle.relief")
  GameHost.LuaHelper.GetBattleReliefTroopsManager():AddCorpsByAwaitList()
end

-- Keeps texts over soldiers clear of these parts of the screen. Those that are visible now are added to "controls", between which the
-- camera shows the armies; messages that come and go do not move it.
local function reserveScreenParts(parts, controls)
  for _, part in pairs(parts) do
    GameHost.FieldTexts.KeepClearOf(part)
    if part.Alpha > 0 then controls[#controls + 1] = part end
  end
end

function Fight.Open(opened)
  view, idleMenu, nextStrengthUpdate, wasFighting = opened, nil, 0, false
  isSkipping = false
  Bosses.Begin()
  view:Child("pause").Clicked = pause
  view:Child("speed").Clicked = function()
    if BattleScreens.Fight().FightResult > 0 then return end
    setSpeed(speed == FAST and 1 or FAST)
    Engine.Preferences.Set(SPEED, speed)
  end
  view:Child("skip").Clicked = skip
  setSpeed(Engine.Preferences.GetInt(SPEED) == FAST and FAST or 1)
  local controls = {}
  reserveScreenParts({ view:Child "news", view:Child "banner", view:Child "pause", view:Child "speed", view:Child "skip" }, controls)
  reserveScreenParts(view:Child("strength").Children, controls)
  reserveScreenParts(view:Child("commander").Children, controls)
  GameHost.FieldTexts.KeepClearOf(view:Child "bossNews")
  camera = BattleScreens.Camera()
  camera:FollowFight(BattleScreens.Fight(), BattleScreens.BuildingCorners(), controls)
  Commander.Open(view)
  Battle.Director():SetBattleTransitionEvent(changeWave)
  GameHost.LuaHelper.GetBattleReliefTroopsManager():SetAddTroopsCallback(announceRelief)
  Fight.Frame()
end

function Fight.Frame()
  local fight = BattleScreens.Fight()
  if fight.FightResult > 0 then
    showBanner(nil)
    Battle.TryOrLeave(BattleScreens.Decide)
  elseif wasFighting and not fight.IsFighting and Battle.Current.waves then
    Music.EndWave(Battle.Current.waves[Battle.Director():GetCurBattleIndex() + 1])
  end
  wasFighting = fight.IsFighting
  Commander.Frame()
  camera.IsHeld = Aim.Skill ~= nil
  if Engine.Time.RealNow >= nextStrengthUpdate then
    nextStrengthUpdate = Engine.Time.RealNow + STRENGTH_INTERVAL
    BattleScreens.ShowStrength(view:Child("strength"))
    Bosses.Update(view)
  end
end

-- Announces that a troop has been wiped out. Summoned troops without a leader are left out, and bosses have their own message.
function Fight.AnnounceWipeOut(camp, victors, fallen)
  if camp == OWN and Bosses.HasFallen(fallen) then return end
  if Exists(view) and CorpsRows[fallen].leader.leader then
    local other = camp == OWN and Battle.Camp.Enemy or OWN
    showMessage(Text.WithNames("battle.wipedOut", BattleScreens.CorpsName(victors, camp), BattleScreens.CorpsName(fallen, other)), camp)
  end
end

-- Shows or hides the warning that an enraged soldier is on the field.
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
