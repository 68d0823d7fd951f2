-- What the battle's screens share, and the host's calls that open them: "Deployment", "Fight" and "Result".

local Music = require "Battle.Music"

BattleScreens = {
  -- By camp: how the screens name what belongs to it
  SIDES = { "own", "enemy" },
}

-- The player's messages to the server
local DEFAULT_MESSAGES = { begin = 170, claim = 171 }

local SCREENS = { [0] = "Deployment", [2] = "Result" }

-- Seconds until the verdict appears over the winners. The host clears the field 1.3 seconds later, hidden by the result sheet.
local CHEERING = 1.2

function BattleScreens.Fight()
  return Battle.Director():GetBattlefieldLodgic()
end

function BattleScreens.Camera()
  return Engine.Camera.Main.Owner:Get(GameHost.FieldCamera)
end

-- What the camera must show of the buildings: their corners on the ground, and their roofs
function BattleScreens.PlacesOfBuildings()
  local HALF_WIDTH, HEIGHT = 5, 8
  local places = {}
  for _, building in ipairs(Battle.Current.buildings or {}) do
    local x, z = unpack(building.at)
    for _, side in ipairs { -HALF_WIDTH, HALF_WIDTH } do
      places[#places + 1] = { x = x + side, y = 0, z = z - HALF_WIDTH }
      places[#places + 1] = { x = x + side, y = HEIGHT, z = z }
    end
  end
  return places
end

function BattleScreens.CorpsName(kind)
  local battle = Battle.Current
  return battle and battle.lord == kind and Text(battle.name) or BaseCorpsDataMgr.FunGetById(kind).name
end

-- Says something over the field, in the component "Told" of this name, which has a transition named alike. It keeps its right edge
-- or its middle, as it is anchored, and is written smaller where the screen is too narrow for it.
function BattleScreens.SetText(view, name, text)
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

-- 75.3 as "1:15"
function BattleScreens.Clock(seconds)
  return string.format("%d:%02d", seconds / 60, seconds % 60)
end

local function strengthOf(camp)
  local health, soldiers = 0, 0
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    if troop.Camp == camp then
      local record = troop.TroopsData_Record
      health, soldiers = health + record.CtroopHp, soldiers + record.UnitCount
    end
  end
  return health, soldiers
end

-- Fills a component "Strength". The clock counts down where time can decide the battle.
function BattleScreens.ShowStrength(view)
  local director, fight = Battle.Director(), BattleScreens.Fight()
  for camp, side in pairs(BattleScreens.SIDES) do
    local health, soldiers = strengthOf(camp)
    local bar = view:Child(side .. "/health")
    bar.Max = camp == Battle.Camp.Own and director.TroopTotalHp or director.TroopOpTotalHp
    bar.Value = health
    view:Child(side .. "/soldiers").Text = Text.Count("battle.soldiers", soldiers)
  end
  local limit, waves = fight:GetBattleFightingTime(), director:GetMaxBattleCount()
  view:Child("clock").Text = BattleScreens.Clock(limit > 0 and math.ceil(math.max(0, limit - fight.CurBattleTime)) or fight.CurBattleTime)
  view:Child("wave").Visible = waves > 1
  view:Child("wave").Text = Text("battle.wave", director:GetCurBattleIndex(), waves)
  local progress = Battle.Current.progress
  view:Child("progress").Visible, view:Child("progress").Text = progress ~= nil, progress and progress(fight) or ""
end

local function messages()
  return Battle.Current.messages or DEFAULT_MESSAGES
end

-- Lets the server know of the fight, and takes its number for it; then begun(ok).
function BattleScreens.Begin(onStarted)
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

-- Shows the server the result; then paid(reward), with nil when it does not believe it.
function BattleScreens.Claim(onPaid)
  local report = BattleScreens.Fight().m_BattlefieldReports
  local soldiersLeft = Battle.Current.soldiersLeft
  Server.Request(messages().claim, function(ok, _, data) onPaid(ok and data or nil) end,
    "result", report:GetResultItems(), "check", report:GetResultPwdStr(), "soldiers", soldiersLeft and soldiersLeft(report) or {})
end

-- The host's calls

-- The armies stand. The screens are in their package already.
function GlobalFunc:LoadingBattleUi()
  require("Battle.StrengthGaps").Apply(Battle.Current)
end

-- Before the result covers the field, the winners cheer, or a boss is seen to fall.
local function showResult()
  local fight = BattleScreens.Fight()
  Music.EndFight()
  local function show()
    Battle.Try(function() Screens.Show "Result" end)
  end
  if fight.FightResult == Battle.Camp.Own and CutScene.Play(Battle.Current, show) then
    return
  end
  StartCoroutine(function()
    WaitSeconds(CHEERING)
    if Battle.Current and Exists(fight) and fight.IsOverFight then show() end
  end)
end

function GlobalFunc:ShowBattleUi(stage)
  if not Battle.Current then return end -- the player is leaving
  if SCREENS[stage] == "Result" then showResult() else Screens.Show(SCREENS[stage]) end
end

function GlobalFunc.SetSkillList(camp, victors, fallen)
  require("Screens.Fight").TellWipeOut(camp, victors, fallen)
end

-- The edges of the screen are red while somebody rages.
function GlobalFunc.ShowRage()
  require("Screens.Fight").ShowRage(true)
end

function GlobalFunc.HideRage()
  require("Screens.Fight").ShowRage(false)
end

HandleBattleData = HandleBattleData or {}

-- The local server compares no soldiers with its own.
function HandleBattleData.setCheckSoldierPropertyData()
end
