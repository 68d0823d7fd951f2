-- The screen of a dungeon floor: its name, the player's money, the timer of a run, and the duties. Clicking a duty sends the army there.

local Floor = { Package = "副本界面" }

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Runs = require "Campaign.Runs"
local NodeActions = require "Campaign.NodeActions"
local Guide = require "Campaign.Guide"
local HostEvents = require "HostEvents"

local ROWS = 4

-- Id of the guide arrow, and the distance from its goal at which it is hidden
local ARROW, ARROW_HIDE_DISTANCE = 1, 9

-- Seconds between two reports of the army's position to the server
local REPORT_INTERVAL = 1

-- Seconds after the army's arrival until distant nodes have been created
local LOADING_SECONDS = 5

-- Seconds after a character has gone until the ground that it blocked is walkable
local UNBLOCK_SECONDS = 0.2

-- The parts of the screen that cover the floor; names over its nodes keep clear of them.
local COVERING_PARTS = { "back", "heading", "clock", "gold", "coin", "blessing", "duty1", "duty2", "duty3", "duty4" }

local VERBS = { Monster = "beat", Boss = "beat", Brute = "beat", Person = "talk", Mine = "take", Well = "wish", Portal = "home" }

-- The node that the arrow points to and the sign there, and the position and time of the last report
local guided, goalSign, reported

-- Time by which all nodes have been created; time at which ground blocked by leaving characters is walkable; whether the army still has to
-- set out for a duty
local loadedAt, unblockedAt, isSettingOut

-- Lets the guide arrow point to a node, and shows this sign there; nil hides both.
local function guideTo(node, sign)
  if node == guided and sign == goalSign then return end
  guided, goalSign = node, sign
  Campaign.Data():stopArrowCheck(ARROW)
  if node then
    local position = { x = node.At.X, y = 0, z = node.At.Y }
    Campaign.Data():AddArrowTarget(ARROW, { position }, { node.Id }, { ARROW_HIDE_DISTANCE }, { "Animation/effect/" .. sign }, true)
  end
end

-- Whether a defeated enemy or a leaving character is still on the floor. They block the path until they have disappeared.
local function hasLeavingCharacter()
  local data, nodes = Campaign.Data(), Campaign.Nodes()
  for _, node in ipairs(Campaign.Floor().Nodes) do
    local isDying = data:GetKillMonsterState(node.Id) ~= 0
    if isDying or data:CheckIsRemoveItem(node.Id) and nodes:GetCopyItemObj(node.Id) then return true end
  end
  return false
end

local function warnOf(guard)
  Screens.Notice(Text.WithNames("campaign.blocked", Plans.NameOf(guard)), "refuse")
end

-- Names the monster that blocks the path if the player has just sent the army to a node behind it.
local function checkPathToSelected()
  local selected = Campaign.Map().selectObject
  local node = selected.Count > 0 and Plans.Node(selected[0])
  local guard = node and Plans.GuardOf(node)
  if guard then warnOf(guard) end
end

-- Sends the army to the next goal on this floor; if that is on another floor, only to the gate, as the player should look around there
-- first. Waits until the goal has been created, until leaving characters have gone, and for the server's response, which can finish the
-- duty. If an enemy blocks the path, the army stops next to it.
local function startWalking()
  if Server.HasPendingRequest() then return end
  local _, goal, isBlocked = Guide.Next(Duties.Steps())
  isSettingOut = goal ~= nil and not Engine.Game.Current.Ui.HasModal
  if not isSettingOut then return end
  local now = Engine.Time.Now
  unblockedAt = hasLeavingCharacter() and now + UNBLOCK_SECONDS or unblockedAt
  if now < unblockedAt and (isBlocked or not Campaign.CanWalkTo(goal)) then return end
  if now < loadedAt and not Campaign.Nodes():GetCopyItemObj(goal.Id) then return end
  isSettingOut = false
  if isBlocked then warnOf(goal) end
  Campaign.Data():MoveAndTrigger(goal.Floor, math.floor(goal.At.X), math.floor(goal.At.Y), isBlocked and "" or tostring(goal.Id))
end

-- Makes a duty the one that the army pursues, and sets out for it.
local function follow(duty, view)
  isSettingOut = true
  Guide.Follow(duty)
  Floor.Update(view)
  startWalking()
end

local function showStep(row, step, isFollowed)
  local duty, node = step.duty, step.node
  local task = Text.WithNames("duty." .. (step.isTalk and "talk" or VERBS[node.Kind] or "visit"), Plans.NameOf(node))
  row.Text = Plans.Localize(duty.Name)
  row:Child("task").Text = node.Floor == Campaign.Floor().Number and task or Text("duty.elsewhere", node.Floor, task)
  row:Child("count").Text = #duty.Goals > 1 and string.format("%d / %d", step.reached, #duty.Goals) or ""
  row:Controller("rank").SelectedPage = (duty.Kind == "Main" or duty.Kind == "Chapter") and "story" or "side"
  row:Child("chosen").Visible = isFollowed
end

local function showDuties(view)
  local steps = Duties.Steps()
  local chosen, goal = Guide.Next(steps)
  -- There can be more duties than rows: the last row then shows the highlighted one.
  for i = ROWS + 1, #steps do
    if steps[i] == chosen then steps[ROWS] = chosen end
  end
  for i = 1, ROWS do
    local row, step = view:Child("duty" .. i), steps[i]
    row.Visible = step ~= nil
    if step then
      showStep(row, step, step == chosen)
      row.Clicked = function() follow(step.duty, view) end
    end
  end
  -- Near its goal the arrow is hidden, so one above the goal shows what no highlighted duty names.
  guideTo(goal, chosen and "GuideGoal" or "GuideArrow")
end

local function showFinishedDuties()
  for _, duty in ipairs(Duties.PopFinished()) do
    local reward = Duties.RewardText(duty.Coins, duty.Gold)
    if reward then Screens.Notice(Text("duty.finished", Plans.Localize(duty.Name), reward), "reward") end
  end
end

-- Reports the army's position to the server if it has changed.
local function report()
  local at = Campaign.Map():GetRolePosition()
  if at.x ~= reported.x or at.z ~= reported.z then Campaign.Map():RecordCurPosition() end
  reported = { x = at.x, z = at.z, time = Engine.Time.RealNow }
end

function Floor.Open(view)
  local floor, at = Campaign.Floor(), Campaign.Map():GetRolePosition()
  guided, reported = false, { x = at.x, z = at.z, time = Engine.Time.RealNow }
  loadedAt, unblockedAt, isSettingOut = Engine.Time.Now + LOADING_SECONDS, 0, false
  view:Child("name").Text = Text("campaign.floor", floor.Number, Plans.Localize(floor.Name))
  view:Child("back").Clicked = Floor.Back
  for _, part in ipairs(COVERING_PARTS) do GameHost.FieldTexts.KeepClearOf(view:Child(part)) end
  view:Child("blessing").Clicked = function() Screens.Notice(Text "shrine.blessed", "click") end
  view:Child("hint").Visible = next(Campaign.Done) == nil
  HostEvents.On("CLICK_COPY_MONSTER", function(node) NodeActions.Interact(node.nNodeId) end)
  HostEvents.On("CLICK_COPY_PLAYERMOVE", function()
    isSettingOut = false
    if not Exists(view) then return end
    view:Child("hint").Visible = false
    checkPathToSelected()
  end)
end

function Floor.Update(view)
  if Campaign.IsEntering() then return end
  local role = Player.Role()
  view:Child("coin").Text, view:Child("gold").Text = Text.Number(role.Coin), Text.Number(role.Gold)
  view:Child("blessing").Visible = Campaign.IsBlessed
  showDuties(view)
  showFinishedDuties()
end

function Floor.Frame(view)
  if Campaign.IsEntering() then return end
  if isSettingOut then startWalking() end
  local seconds, clock = Runs.UpdateTimer(), view:Child("clock")
  if clock.Visible and not seconds then showDuties(view) end
  clock.Visible, clock.Text = seconds ~= nil, BattleScreens.FormatTime(seconds or 0)
  if Engine.Time.RealNow > reported.time + REPORT_INTERVAL then report() end
end

function Floor.Back()
  if Campaign.IsEntering() then return end
  report()
  Campaign.Leave()
end

-- Called when the connection is lost. The position is recorded first and sent after reconnecting, so the army stays where it is.
function Floor.Lost()
  Campaign.Map():RecordCurPosition()
  Screens.Notice(Text "campaign.lost", "refuse")
  Campaign.Enter()
end

return Floor
