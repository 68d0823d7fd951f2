-- A floor of the dungeon: its name, the purse, the clock of a run, and the duties. A touch on a duty sends the army there.

local Floor = { Package = "副本界面" }

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Runs = require "Campaign.Runs"
local NodeActions = require "Campaign.NodeActions"
local Guide = require "Campaign.Guide"
local HostEvents = require "HostEvents"

local ROWS = 4

-- The number of the one arrow, and how near to its goal it is no longer needed
local GUIDE, NEAR = 1, 9

-- Seconds between two reports of where the army is
local REPORT = 1

-- Seconds after the army's arrival by which the far nodes have been made
local SETTLING = 5

-- So many seconds after somebody has gone, the ground where he stood can be walked on.
local CLEARING = 0.2

-- What hides the names of the floor that it would cover
local BOXES = { "back", "heading", "clock", "gold", "coin", "blessing", "duty1", "duty2", "duty3", "duty4" }

local VERBS = { Monster = "beat", Boss = "beat", Brute = "beat", Person = "talk", Mine = "take", Well = "wish", Portal = "home" }

-- The node that the arrow points to, and the army's last report
local guided, reported

-- When the floor will have settled, when nobody who leaves will bar the way any more, and whether the army has yet to set out for a duty
local settledAt, clearAt, isSettingOut

local function guideTo(node)
  if node == guided then return end
  guided = node
  Campaign.Data():stopArrowCheck(GUIDE)
  if node then
    local position = { x = node.At.X, y = 0, z = node.At.Y }
    Campaign.Data():AddArrowTarget(GUIDE, { position }, { node.Id }, { NEAR }, { "Animation/effect/GuideGoal" }, true)
  end
end

-- The beaten and those who take their leave are still seen for a while, and bar the way until they have gone.
local function hasLeavingPerson()
  local data, nodes = Campaign.Data(), Campaign.Nodes()
  for _, node in ipairs(Campaign.Floor().Nodes) do
    local isDying = data:GetKillMonsterState(node.Id) ~= 0
    if isDying or data:CheckIsRemoveItem(node.Id) and nodes:GetCopyItemObj(node.Id) then return true end
  end
  return false
end

-- Sets out for a goal on this floor, or for the gate: who comes to another floor looks around there first. It waits until the goal has
-- been made, for whoever leaves, and for the server, whose answer can finish the duty. A blocked path ends beside the foe that blocks it.
local function startWalking()
  if Server.IsAsked() then return end
  local _, goal, isBlocked = Guide.Next(Duties.Steps())
  isSettingOut = goal ~= nil and not Engine.Game.Current.Ui.HasModal
  if not isSettingOut then return end
  local now = Engine.Time.Now
  clearAt = hasLeavingPerson() and now + CLEARING or clearAt
  if now < clearAt and (isBlocked or not Campaign.CanWalkTo(goal)) then return end
  if now < settledAt and not Campaign.Nodes():GetCopyItemObj(goal.Id) then return end
  isSettingOut = false
  if isBlocked then Screens.Notice(Plans.TextAbout("campaign.blocked", goal), "refuse") end
  Campaign.Data():MoveAndTrigger(goal.Floor, math.floor(goal.At.X), math.floor(goal.At.Y), isBlocked and "" or tostring(goal.Id))
end

local function follow(duty, view)
  isSettingOut = true
  Guide.Follow(duty)
  Floor.Update(view)
  startWalking()
end

local function showStep(row, step, isFollowed)
  local duty, node = step.duty, step.node
  local task = Plans.TextAbout("duty." .. (step.isTalk and "talk" or VERBS[node.Kind] or "visit"), node)
  row.Text = Plans.Words(duty.Name)
  row:Child("task").Text = node.Floor == Campaign.Floor().Number and task or Text("duty.elsewhere", node.Floor, task)
  row:Child("count").Text = #duty.Goals > 1 and string.format("%d / %d", step.reached, #duty.Goals) or ""
  row:Controller("rank").SelectedPage = (duty.Kind == "Main" or duty.Kind == "Chapter") and "story" or "side"
  row:Child("chosen").Visible = isFollowed
end

local function showDuties(view)
  local steps = Duties.Steps()
  local chosen, goal = Guide.Next(steps)
  for i = 1, ROWS do
    local row, step = view:Child("duty" .. i), steps[i]
    row.Visible = step ~= nil
    if step then
      showStep(row, step, step == chosen)
      row.Clicked = function() follow(step.duty, view) end
    end
  end
  guideTo(goal)
end

local function showFinishedDuties()
  for _, duty in ipairs(Duties.PopFinished()) do
    local reward = Duties.RewardText(duty.Coins, duty.Gold)
    if reward then Screens.Notice(Text("duty.finished", Plans.Words(duty.Name), reward), "reward") end
  end
end

local function report()
  local at = Campaign.Map():GetRolePosition()
  if at.x ~= reported.x or at.z ~= reported.z then Campaign.Map():RecordCurPosition() end
  reported = { x = at.x, z = at.z, time = Engine.Time.RealNow }
end

function Floor.Open(view)
  local floor, at = Campaign.Floor(), Campaign.Map():GetRolePosition()
  guided, reported = false, { x = at.x, z = at.z, time = Engine.Time.RealNow }
  settledAt, clearAt, isSettingOut = Engine.Time.Now + SETTLING, 0, false
  view:Child("name").Text = Text("campaign.floor", floor.Number, Plans.Words(floor.Name))
  view:Child("back").Clicked = Floor.Back
  for _, box in ipairs(BOXES) do GameHost.FieldTexts.KeepClearOf(view:Child(box)) end
  view:Child("blessing").Clicked = function() Screens.Notice(Text "shrine.blessed", "click") end
  view:Child("hint").Visible = next(Campaign.Done) == nil
  HostEvents.On("CLICK_COPY_MONSTER", function(node) NodeActions.Interact(node.nNodeId) end)
  HostEvents.On("CLICK_COPY_PLAYERMOVE", function()
    isSettingOut = false
    if Exists(view) then view:Child("hint").Visible = false end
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
  clock.Visible, clock.Text = seconds ~= nil, BattleScreens.Clock(seconds or 0)
  if Engine.Time.RealNow > reported.time + REPORT then report() end
end

function Floor.Back()
  if Campaign.IsEntering() then return end
  report()
  Campaign.Leave()
end

-- The report waits for the new connection, so the army stays where it is.
function Floor.Lost()
  Campaign.Map():RecordCurPosition()
  Screens.Notice(Text "campaign.lost", "refuse")
  Campaign.Enter()
end

return Floor
