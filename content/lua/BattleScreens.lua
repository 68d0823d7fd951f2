-- Functions shared by the battle's screens "Deployment", "Fight" and "Result", and the host's calls that open them.

BattleScreens = {
  -- By camp: the prefix of that side's component names
  SIDES = { "own", "enemy" },
}

-- Ids of the requests to the server, unless the battle has its own "messages"
local DEFAULT_MESSAGES = { begin = 170, claim = 171 }

local SCREENS = { [0] = "Deployment", [2] = "Result" }

-- Seconds from the end of the fight until the result screen opens; the winners cheer meanwhile. The host removes them from the field 1.3
-- seconds later, hidden by that screen.
local CHEERING_SECONDS = 1.2

-- The host's BattlefieldLogic of the current battle
function BattleScreens.Fight()
  return Battle.Director():GetBattlefieldLodgic()
end

-- The host's FieldCamera, which follows the fight
function BattleScreens.Camera()
  return Engine.Camera.Main.Owner:Get(GameHost.FieldCamera)
end

-- Returns the points { x, y, z } that the camera must keep in view to show all buildings: corners at ground and roof level.
function BattleScreens.BuildingCorners()
  local HALF_WIDTH, HEIGHT = 5, 8
  local corners = {}
  for _, building in ipairs(Battle.Current.buildings or {}) do
    local x, z = unpack(building.at)
    for _, side in ipairs { -HALF_WIDTH, HALF_WIDTH } do
      corners[#corners + 1] = { x = x + side, y = 0, z = z - HALF_WIDTH }
      corners[#corners + 1] = { x = x + side, y = HEIGHT, z = z }
    end
  end
  return corners
end

-- Returns the name of a kind of corps in a camp. The enemy's "lord" has the name of the battle instead.
function BattleScreens.CorpsName(kind, camp)
  local battle = Battle.Current
  local isLord = battle and battle.lord == kind and camp == Battle.Camp.Enemy
  return isLord and Text(battle.name) or BaseCorpsDataMgr.FunGetById(kind).name
end

-- Shows a message over the battlefield: sets the text of the child "name", a component "Message", and plays the view's transition of the
-- same name. The message widens from its anchor, the right edge or the centre, and its font shrinks if the screen is too narrow.
function BattleScreens.ShowMessage(view, name, text)
  local MARGIN, SCREEN_EDGE = 18, 28
  local message, before = view:Child(name), view:Child(name).Width
  local room = (Engine.Game.Current.Ui.Width - 2 * SCREEN_EDGE) / view.ScaleX
  message:SetSize(room - 2 * MARGIN, message.Height)
  message.Text = text
  local width = message:Child("title").TextWidth + 2 * MARGIN
  message.X = message.X + (before - width) * (message.AnchorX == Engine.UiAnchor.Centre and 0.5 or 1)
  message:SetSize(width, message.Height)
  view:Transition(name):Play()
end

-- Formats seconds: 75.3 becomes "1:15".
function BattleScreens.FormatTime(seconds)
  return string.format("%d:%02d", seconds / 60, seconds % 60)
end

-- Returns the health and the number of the soldiers that a camp has left.
function BattleScreens.RemainingOf(camp)
  local health, soldiers = 0, 0
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    if troop.Camp == camp then
      local record = troop.TroopsData_Record
      health, soldiers = health + record.CtroopHp, soldiers + record.UnitCount
    end
  end
  return health, soldiers
end

-- Updates a component "Strength". The clock counts down if the battle has a time limit, and up otherwise.
function BattleScreens.ShowStrength(view)
  local director, fight = Battle.Director(), BattleScreens.Fight()
  for camp, side in pairs(BattleScreens.SIDES) do
    local health, soldiers = BattleScreens.RemainingOf(camp)
    local bar = view:Child(side .. "/health")
    bar.Max = camp == Battle.Camp.Own and director.TroopTotalHp or director.TroopOpTotalHp
    bar.Value = health
    view:Child(side .. "/soldiers").Text = Text.Count("battle.soldiers", soldiers)
  end
  local limit, waves = fight:GetBattleFightingTime(), director:GetMaxBattleCount()
  local seconds = limit > 0 and math.ceil(math.max(0, limit - fight.CurBattleTime)) or fight.CurBattleTime
  view:Child("clock").Text = BattleScreens.FormatTime(seconds)
  view:Child("wave").Visible = waves > 1
  view:Child("wave").Text = Text("battle.wave", director:GetCurBattleIndex(), waves)
  local progress = Battle.Current.progress
  view:Child("progress").Visible, view:Child("progress").Text = progress ~= nil, progress and progress(fight) or ""
end

local function messages()
  return Battle.Current.messages or DEFAULT_MESSAGES
end

-- Reports the start of the battle to the server and passes the random number of the response on to the host; then calls onStarted(ok).
-- Battles without a reward are not reported.
function BattleScreens.ReportStart(onStarted)
  if not Battle.Current.reward then
    onStarted(true)
    return
  end
  Server.Request(messages().begin, function(ok, _, data)
    if ok and Exists(Battle.Director()) then
      Battle.Director():SetServerRandom(data.battleRandom)
    end
    onStarted(ok)
  end, "battle", Battle.Current.reward)
end

-- Sends the signed result to the server, which pays for a victory. The field "answer" is "pending" until the server has "accepted" or
-- "refused" it.
local function reportResult(result, report)
  local soldiersLeft = Battle.Current.soldiersLeft
  result.answer = "pending"
  Server.Request(messages().claim, function(ok, _, reward)
    result.answer = ok and "accepted" or "refused"
    result.reward = ok and reward or nil
  end, "result", report:GetResultItems(), "check", report:GetResultPwdStr(), "soldiers", soldiersLeft and soldiersLeft(report) or {})
end

-- Sets the result of the battle, and sends it to the server: a victory must count even if the player closes the game while the winners
-- cheer.
local function setResult(battle, won, report)
  -- "level" is the player's before the reward.
  local result = { won = won, seconds = report:GetTotalTime(), level = Player.Role().Level }
  result.gain = not won and battle.gain and battle.gain(report) or nil
  Battle.Result = result
  if battle.won and won then battle.won() end
  if result.gain then
    require("Defeats").RecordGain()
  elseif battle.reward then
    require("Advice").Record(battle, won)
  end
  if battle.reward and (won or battle.soldiersLeft) then reportResult(result, report) end
end

-- Call in every frame after the last blow: sets the result of the battle as soon as the host has completed its report.
function BattleScreens.Decide()
  local battle, fight = Battle.Current, BattleScreens.Fight()
  if not battle or Battle.Result then return end
  local won, report = fight.FightResult == Battle.Camp.Own, fight.m_BattlefieldReports
  if report:GetResultItems() then setResult(battle, won, report) end
  if battle.gain and not won then
    -- The host turns the field grey at every defeat. This one may bring a gain, and is grey only once it is known to have brought none.
    local isGrey = Battle.Result and not Battle.Result.gain
    Engine.Camera.Main.Owner:Get(Engine.ColorLookupEffect).Blend = isGrey and 1 or 0
  end
end

-- The host's calls

-- Called when the armies are placed, before the deployment is shown.
function GlobalFunc:LoadingBattleUi()
  require("Battle.StrengthGaps").Apply(Battle.Current)
end

-- Shows the cut-scene of a defeated boss, or else the cheering winners, and then the result screen.
local function showResult()
  local fight = BattleScreens.Fight()
  BattleScreens.Decide() -- Usually done by the fight screen, but not if one long frame has lasted until now.
  local function show() Screens.Show "Result" end
  if Battle.Result.won and CutScene.Play(Battle.Current, show) then
    return
  end
  StartCoroutine(function()
    WaitSeconds(CHEERING_SECONDS)
    if Battle.Current and Exists(fight) and fight.IsOverFight then show() end
  end)
end

-- Called by the host to open the screen of a stage of the battle, a key of SCREENS.
function GlobalFunc:ShowBattleUi(stage)
  if not Battle.Current then return end -- the player is leaving
  if SCREENS[stage] == "Result" then Battle.TryOrLeave(showResult) else Screens.Show(SCREENS[stage]) end
end

-- Called when a troop has been wiped out, to announce it. "camp" is that of the victors, "victors" and "fallen" are kinds of corps.
function GlobalFunc.SetSkillList(camp, victors, fallen)
  require("Screens.Fight").AnnounceWipeOut(camp, victors, fallen)
end

-- Called when a soldier becomes enraged, and HideRage at the end of its rage: the edges of the screen are red in between.
function GlobalFunc.ShowRage()
  require("Screens.Fight").ShowRage(true)
end

function GlobalFunc.HideRage()
  require("Screens.Fight").ShowRage(false)
end

HandleBattleData = HandleBattleData or {}

-- Called with the attributes of all soldiers, so that a server can check them. The local server does not.
function HandleBattleData.setCheckSoldierPropertyData()
end
