-- The commander's skill buttons on the fight screen. A skill that is ready is dragged onto the field, or clicked and then placed with a
-- second click. With "Auto" the commander casts every skill as soon as it is ready.

local Aim, HostEvents = require "Battle.Aim", require "HostEvents"

local Commander = {
  -- Number of casts by the player's side in this battle, by skill id
  Casts = {},
  -- Whether the commanders cast automatically
  IsAuto = false,
}

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy
local WEAPON_BUTTONS, SHADE_HEIGHT = 4, 100

-- The component that holds the buttons, and the one that receives clicks on the field while a skill is being aimed
local bar, field

-- Preferences key of the player's choice, which also applies to later battles
local AUTO = "autoCast"

-- Whether the skill of the button that is being pressed was selected before
local wasSelected

-- By camp, the skill id of the combo that is about to fire, and of the army skill that is being cast, if they have been announced
local shownCombos, shownArmySkills

local function commander(camp)
  return BattleScreens.Fight():GetHeroScript(camp or OWN)
end

local function textsOf(sid)
  return SkillMovieDataMgr.FunGetNameBySkillId(sid)
end

local function showMessage(text, camp)
  if Exists(bar) then
    BattleScreens.ShowMessage(bar, BattleScreens.SIDES[camp or OWN], text)
  end
end

local function countCast(sid, camp)
  if camp == OWN then Commander.Casts[sid] = (Commander.Casts[sid] or 0) + 1 end
end

local function announceCast(sid, camp)
  showMessage(Text(camp == ENEMY and "command.enemy" or "command.own", textsOf(sid).name), camp)
end

local function showCast(sid, camp)
  countCast(sid, camp)
  announceCast(sid, camp)
end

-- Announces and counts each combo when it enters the commander's queue.
local function showCombos()
  for camp = OWN, ENEMY do
    local waiting = commander(camp)._linkSkillsFireList
    local sid = waiting.Count > 0 and waiting[0]._sid or nil
    if sid and sid ~= shownCombos[camp] then
      countCast(sid, camp)
      showMessage(Text(camp == ENEMY and "command.enemyCombo" or "command.combo", textsOf(sid).name), camp)
    end
    shownCombos[camp] = sid
  end
end

-- Announces the skills that the armies cast at the start of a wave. The first ones begin before this screen opens.
local function showArmySkills()
  for camp = OWN, ENEMY do
    local sid = BattleScreens.Fight().CommonSkillsLogic:GetCurrentSkill(camp)
    if sid > 0 and sid ~= shownArmySkills[camp] then announceCast(sid, camp) end
    shownArmySkills[camp] = sid
  end
end

-- Aiming

-- Returns whether the player sees the field at this pixel: it is not under a control, and not outside the window.
local function isOnField(pixel)
  local screen, under = Engine.Screen, Engine.Game.Current.Ui:HitTestScreen(pixel)
  local isInWindow = pixel.x >= 0 and pixel.x < screen.Width and pixel.y >= 0 and pixel.y < screen.Height
  return isInWindow and (under == nil or under == field)
end

-- Converts a position in the interface to screen pixels, whose y axis points up.
local function toPixels(position)
  local scale = Engine.Game.Current.Ui.ContentScale
  return { x = position.x * scale, y = Engine.Screen.Height - position.y * scale }
end

-- Casts the selected skill at a position. Between two waves it stays selected instead.
local function cast(position)
  if not BattleScreens.Fight().IsFighting then return end
  local sid = Aim.Skill
  -- Casts of the hero's skill are reported by the host; see the callback in Commander.Open.
  if sid and Aim.Cast(position) and not IsHeroSkill(sid) then
    showCast(sid, OWN)
  end
end

local function reasonNotReady(sid)
  if not IsHeroSkill(sid) then
    return Text("command.cooling", math.ceil(commander():Get_Hero_CD_Time_Cur(sid) / 1000))
  end
  return Text(commander():GetIsCanUseGodSkill() and "command.noEnergy" or "command.spent")
end

local function press(sid)
  wasSelected = Aim.Skill == sid
  if wasSelected then return end
  if commander():IsReady(sid) then
    Aim.Begin(sid)
    showMessage(SkillMovieDataMgr.TextsAt(sid, commander()._skillsMap[sid]._lev).des)
  else
    Sound.Play "refuse"
    showMessage(reasonNotReady(sid))
  end
end

local function enableAiming(button)
  button.TouchBegan = function() press(button.Tag) end
  button.TouchEnded = function(touch)
    -- If the player drags a skill that is not ready, another one can be selected.
    if Aim.Skill == button.Tag and isOnField(toPixels(touch.Position)) then
      cast(touch.Position)
    end
  end
  -- Another click on the selected skill ends the aiming. A drag that begins there casts it.
  button.Clicked = function()
    if wasSelected then Aim.Stop() end
  end
end

local function followPointer()
  if Aim.Skill and (BattleScreens.Fight().FightResult > 0 or not commander():IsReady(Aim.Skill)) then
    Aim.Stop()
  end
  field.Visible = Aim.Skill ~= nil
  if Aim.Skill then
    local pointer = Engine.Input.Pointer
    Aim.MoveTo(pointer and isOnField(pointer) and Engine.Game.Current.Ui:FromScreen(pointer) or nil)
  end
end

-- The buttons

-- Shows a skill on its button, or hides the button if "sid" is nil. Returns whether there is a skill.
local function assign(button, sid, pictureOf)
  button.Visible = sid ~= nil
  if sid and button.Tag ~= sid then
    button.Tag, button.Text, button.Icon = sid, textsOf(sid).name, pictureOf(CommandRows[sid].id)
  end
  if sid then
    button:Controller("skill").SelectedPage = Aim.Skill == sid and "aimed" or commander():IsReady(sid) and "ready" or "waiting"
  end
  return sid ~= nil
end

local function showWeapon(button, sid)
  if assign(button, sid, Pictures.Weapon) then
    local left, full = math.max(0, commander():Get_Hero_CD_Time_Cur(sid)), math.max(1, commander():Get_Hero_CD_Time(sid))
    button:Child("wait").Text = left > 0 and tostring(math.ceil(left / 1000)) or ""
    button:Child("shade").Visible, button:Child("shade").Height = left > 0, SHADE_HEIGHT * math.min(1, left / full)
  end
end

local function showHero(button, sid)
  if assign(button, sid, Pictures.Hero) then
    local energy = commander():GetEnergyProgress()
    button:Child("energy").Value = energy
    button:Child("energy"):Controller("kind").SelectedPage = energy >= 1 and "gold" or "blue"
  end
end

-- Shows the skills of the player's commander on the buttons. Called in every frame, as the skills can change from wave to wave.
local function showSkills()
  local hero, weapons = nil, {}
  for _, sid in pairs(commander().MainSkillTree) do
    if IsHeroSkill(sid) then
      hero = sid
    else
      weapons[#weapons + 1] = sid
    end
  end
  showHero(bar:Child("hero"), hero)
  for i = 1, WEAPON_BUTTONS do
    showWeapon(bar:Child("weapon" .. i), weapons[#weapons + 1 - i])
  end
  local leftmost = bar:Child(#weapons > 0 and "weapon" .. math.min(#weapons, WEAPON_BUTTONS) or "hero")
  bar:Child("auto").X = leftmost.X - bar:Child("auto").Width
  -- In the arena the weapons are always cast automatically.
  bar:Child("auto").Visible = (hero ~= nil or #weapons > 0) and Battle.Current.kind ~= Battle.Kind.Arena
end

-- Sets whether the commanders cast automatically. The player's choice stays the same.
function Commander.SetAuto(isAuto)
  Commander.IsAuto = isAuto
  BattleScreens.Fight():SetAutoSkill(isAuto)
end

function Commander.Open(view)
  bar, field, shownCombos, Aim.Skill = view:Child("commander"), view:Child("aim"), {}, nil
  shownArmySkills = {}
  Commander.Casts = {}
  enableAiming(bar:Child("hero"))
  for i = 1, WEAPON_BUTTONS do
    enableAiming(bar:Child("weapon" .. i))
  end
  field.Clicked = function(touch) cast(touch.Position) end

  local auto = bar:Child("auto")
  local isAuto = Engine.Preferences.GetInt(AUTO) > 0
  auto.Selected = isAuto
  auto.Clicked = function()
    isAuto = not isAuto
    Engine.Preferences.Set(AUTO, isAuto and 1 or 0)
    Commander.SetAuto(isAuto)
  end
  Commander.SetAuto(isAuto)

  HostEvents.On("SHOW_SKILL_TEXT", function(shown) showCast(shown.nSid, shown.nCamp) end)
  -- This screen may already be closed: the commander can cast once more after the player has retreated.
  commander():SetUseGodSkillCallback(function() return Exists(bar) and showCast(bar:Child("hero").Tag, OWN) end)
end

function Commander.Frame()
  followPointer()
  showSkills()
  showCombos()
  showArmySkills()
end

-- Ends the aiming. Returns false if no skill was being aimed.
function Commander.Back()
  local wasAiming = Aim.Skill ~= nil
  Aim.Stop()
  return wasAiming
end

return Commander
