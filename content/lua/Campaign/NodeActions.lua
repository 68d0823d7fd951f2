-- The actions when the army has reached a node of a floor

local NodeActions = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Runs = require "Campaign.Runs"
local CutScenes = require "Campaign.CutScenes"
local Dialog = require "Campaign.Dialog"
local Townsfolk = require "City.Townsfolk"

local Message, State = Campaign.Message, Duties.State

-- Model of the scout that runs to an opened gate
local SCOUT = "Model/Friend/knight"

-- Nodes of the monsters that were defeated since the floor was last shown
local defeated = {}

-- Returns whether the player is on the floor. Checks the screen, because the map still exists for a few frames after leaving.
local function isOnFloor()
  return Screens.CurrentView() ~= nil and Screens.CurrentView().Name == "Floor" and not Campaign.IsEntering()
end

-- Sends a request about a node. If the server accepts it and the player is still on the floor, calls onAccepted(data).
local function requestForNode(message, node, onAccepted, ...)
  Server.Request(message, function(ok, _, data)
    if not isOnFloor() then return end
    if not ok then
      Campaign.Data():RemoveDontUpdateNodeId(node.Id)
      Screens.Notice(Text "server.refused", "refuse")
    elseif onAccepted then
      onAccepted(data)
    end
  end, "nodeId", node.Id, ...)
end

local function showReward(data)
  local reward = Duties.RewardText(data.coin, data.gold)
  if reward then Screens.Notice(Text("campaign.found", reward), "coin") end
end

-- Battles

local function fight(node)
  if not Player.HasArmy() then return Screens.Notice(Text "battles.noArmy", "refuse") end
  Battle.Start(Plans.BattleOf(node))
end

-- Offers to collect the coins of a defeated monster again, without a fight.
local function offerSweep(node)
  local left = Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount
  if left == 0 then return Dialog.Open(node, Text "sweep.empty") end
  local sweep = { Text "sweep.do", function() requestForNode(Message.Sweep, node, showReward) end }
  Dialog.Open(node, Text("sweep.offer", left), sweep, Dialog.CloseAnswer())
end

-- People

local talk

-- Accepts a duty from a person, who then explains it, or pays the reward at once if the player has reached all its goals before.
local function acceptDuty(duty, node)
  local goal = Duties.NextGoal(duty)
  requestForNode(Message.Duty, node, function()
    if not goal then return talk(node) end
    Dialog.Open(node, Plans.Localize(duty.OfferText), { Text "dialog.ok", function() CutScenes.LookAt(Plans.Node(goal)) end })
  end, "dutyId", duty.Id)
end

-- Talks to a person. A person who gives a reward disappears once the server knows that the duty is finished, so the request is only sent
-- when the dialog closes.
function talk(node)
  local done, offered = Duties.FindAt(node, "Rewarder", State.CanFinish), Duties.FindAt(node, "Giver", State.CanAccept)
  local running = Duties.FindAt(node, "Giver", State.Accepted)
  if done then
    local function finishDuty() requestForNode(Message.Duty, node, nil, "dutyId", done.Id) end
    Dialog.Open(node, Plans.Localize(done.RewardText), { Text "dialog.reward", finishDuty })
  elseif offered then
    acceptDuty(offered, node)
  else
    Dialog.Open(node, Plans.Localize(running and running.OfferText or node.Speech) or Text "dialog.nothing")
  end
end

-- Buildings

-- Offers to throw gold into a well, which gives coins for it.
local function useWell(node)
  local rules, progress = Player.Rules.well, Campaign.Data():getCopyData()
  local function sendWishes(wishes)
    return function()
      if Player.Role().Gold < rules.gold * wishes then return Screens.Notice(Text "well.poor", "refuse") end
      requestForNode(Message.Wish, node, showReward, "wishes", wishes)
    end
  end
  local level = progress.m_wishWellLevel
  local offer = Text(level < rules.highest and "well.offer" or "well.full",
    rules.gold, Text.Number(rules.coinsPerLevel * level), progress.m_wishWellExp)
  local answers = { { Text "well.do", sendWishes(1) }, Dialog.CloseAnswer() }
  local many = math.min(math.floor(Player.Role().Gold / rules.gold), rules.mostAtOnce)
  if many > 1 then table.insert(answers, 2, { Text("well.doMany", many), sendWishes(many) }) end
  Dialog.Open(node, offer, unpack(answers))
end

-- Asks the riddle of a font, with several answers to choose from.
local function askRiddle(node)
  local function onRiddleAnswered(data)
    if data.roleDnfQA.isRight then showReward(data) else Screens.Notice(Text "riddle.wrong", "refuse") end
  end
  local answers = {}
  for i, answer in ipairs(node.Answers) do
    answers[i] = { Plans.Localize(answer), function() requestForNode(Message.Riddle, node, onRiddleAnswered, "answer", i) end }
  end
  Dialog.Open(node, Plans.Localize(node.Speech), unpack(answers))
end

-- Offers to start the timed run of a jail or an airship.
local function offerRun(node)
  if Runs.SecondsLeft(node) then return Screens.Notice(Text "run.underWay", "refuse") end
  local offer = Text("run.offer." .. node.Kind, #node.Monsters, math.floor(node.TimeLimit / 60))
  Dialog.Open(node, offer, { Text "run.do", function() requestForNode(Runs.MessageOf(node), node) end }, Dialog.CloseAnswer())
end

-- Offers to summon the monster of an altar, then starts the battle against it.
local function summon(node)
  local function playSummoning()
    CutScenes.Summon(node, "Model/Foe/" .. node.Figure, function() return isOnFloor() and fight(node) end)
  end
  local answer = { Text "altar.do", function() requestForNode(Message.Summon, node, playSummoning) end }
  Dialog.Open(node, Plans.Localize(node.Speech), answer, Dialog.CloseAnswer())
end

-- Returns to the city through a portal. A portal with a text is the end of the story: it asks first, and the city shows fireworks. It
-- only counts as visited if the player rides home, so that his duty leads him back here until then.
local function usePortal(node)
  if not node.Speech then return Campaign.Leave() end
  local function rideHome()
    requestForNode(Message.Visit, node, function() Campaign.Leave(Townsfolk.ShowFireworks) end)
  end
  Dialog.Open(node, Plans.Localize(node.Speech), { Text "portal.do", rideHome }, Dialog.CloseAnswer())
end

local function pickUp(node)
  requestForNode(Message.Gift, node, showReward)
end

local function occupy(node)
  requestForNode(Message.Visit, node, showReward)
end

-- Actions by kind of node
local ACTIONS = {
  Monster = function(node) (Campaign.Done[node.Id] and node.Sweeps > 0 and offerSweep or fight)(node) end,
  Boss = fight,
  Brute = function(node)
    if Campaign.Done[node.Id] then return talk(node) end
    Dialog.Open(node, Plans.Localize(node.Speech), { Text "battle.fight", function() fight(node) end }, Dialog.CloseAnswer())
  end,
  Altar = summon,
  Box = pickUp, Hoard = pickUp, Gem = pickUp, Purse = pickUp,
  Person = function(node) requestForNode(Message.Visit, node, function() talk(node) end) end,
  Temple = function(node)
    requestForNode(Message.Visit, node, function(data)
      Dialog.Open(node, Plans.Localize(node.Speech), { Text "dialog.ok", function() showReward(data) end })
    end)
  end,
  Mine = occupy, Statue = occupy,
  Shrine = function(node) requestForNode(Message.Bless, node, function() Screens.Notice(Text "shrine.blessed", "reward") end) end,
  Well = useWell, Font = askRiddle, Jail = offerRun, Airship = offerRun,
  GateUp = function(node) Campaign.PassThrough(node) end,
  GateDown = function(node) Campaign.PassThrough(node) end,
  Portal = usePortal,
}

-- Kinds of nodes that can be used any number of times
local NEVER_SPENT = { Person = true, Brute = true, Well = true, Portal = true }

local function isSpent(node)
  return Campaign.Done[node.Id] and not (NEVER_SPENT[node.Kind] or node.Sweeps > 0 or node.Run) or false
end

-- Functions that the host calls

CopyDataMgr = {}

-- Returns whether a node has nothing more to give, so that the host hides its glow.
function CopyDataMgr.GetIsHideCircleEffect(id)
  return isSpent(Plans.Node(id))
end

-- Called when the army reaches a node. Returns whether the node's action can run; if not, shows the reason.
function CopyDataMgr.CheckCanDoTask(id)
  local node = Plans.Node(id)
  local required = node.RequiredNode
  local refusal = required ~= 0 and not Campaign.Done[required] and Text("campaign.first", Plans.NameOf(Plans.Node(required)))
    or isSpent(node) and Text "campaign.spent"
  if refusal then Screens.Notice(refusal, "refuse") end
  return not refusal and ACTIONS[node.Kind] ~= nil and isOnFloor()
end

-- Runs the action of a node.
function NodeActions.Interact(id)
  local node = Plans.Node(id)
  if isOnFloor() then ACTIONS[node.Kind](node) end
end

-- Hides collected piles: the host treats them as buildings, which it does not remove.
local function hideCollectedPiles()
  for _, node in ipairs(Campaign.Floor().Nodes) do
    if node.Kind == "Pile" and Campaign.Done[node.Id] then Campaign.Data():NotifyCopyItemVisible(node.Id, false) end
  end
end

local function showVictory(node)
  local data = Campaign.Data()
  if node.Kind == "Altar" then
    data:UpdateGuildBossNodeId()
  elseif node.Kind == "Brute" then
    talk(node)
  elseif data:CheckIsRemoveItem(node.Id) then
    data:DeleteKillMonsterCache(node.Id)
  else
    Campaign.Nodes():PlayMonsterDieAction(node.Id)
  end
  if node.Kind == "Boss" then
    CutScenes.OpenGate(Plans.Find(Campaign.Floor(), "GateUp") or Plans.Find(Campaign.Floor(), "Portal"), SCOUT)
  end
end

-- Called when the player is back on the floor: plays the death of the monsters that were defeated.
function NodeActions.ShowVictories()
  local nodes = defeated
  defeated = {}
  hideCollectedPiles()
  for _, node in ipairs(nodes) do showVictory(node) end
end

Server.AddListener(function(id, code, data)
  if code ~= 1 then return end
  if id == Message.Gift and data.isAutoPick == 1 then
    hideCollectedPiles()
    showReward(data)
  elseif id == Message.Monsters and not isOnFloor() then
    local node = Plans.Node(data.monsters[1].baseId)
    defeated[#defeated + 1] = node
    if node.Sweeps == 0 and (node.Kind == "Monster" or node.Kind == "Boss") then Campaign.Data():AddKillMonsterCache(node.Id) end
  end
end)

return NodeActions
