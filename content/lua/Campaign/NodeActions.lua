-- What happens when the army has reached a node.

local NodeActions = {}

local Plans = require "Campaign.Plans"
local Duties = require "Campaign.Duties"
local Runs = require "Campaign.Runs"
local CutScenes = require "Campaign.CutScenes"
local Dialog = require "Campaign.Dialog"
local Guide = require "Campaign.Guide"
local Townsfolk = require "City.Townsfolk"

local Message, State = Campaign.Message, Duties.State

-- Who runs ahead to a gate
local SCOUT = "Model/Friend/knight"

-- The monsters that were beaten since the army last stood on the floor
local beaten = {}

-- The map outlives the leaving by a few frames; the screen does not.
local function isOnFloor()
  return Screens.Shown() ~= nil and Screens.Shown().Name == "Floor" and not Campaign.IsEntering()
end

-- Asks the server about a node; if it agrees and the army is still on the floor, agreed(data).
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

-- A player who loses and cannot pay for training is told of an easier foe.
local function fight(node)
  if not Player.HasArmy() then return Screens.Notice(Text "battles.noArmy", "refuse") end
  local battle, easier = Plans.BattleOf(node), Guide.EasierFoe(node)
  battle.afterDefeat = easier and Text("result.prey", Plans.NameOf(easier)) or nil
  Battle.Start(battle, function(result)
    if not result or result.won or not isOnFloor() then return end
    Guide.RecordDefeat(node)
    require("Screens.Floor").Update(Screens.Shown())
  end)
end

local function offerSweep(node)
  local left = Campaign.Data():GetAndCreateCopyItemData(node.Id, true).nRemainCount
  if left == 0 then return Dialog.Open(node, Text "sweep.empty") end
  Dialog.Open(node, Text("sweep.offer", left), { Text "sweep.do", function() requestForNode(Message.Sweep, node, showReward) end }, Dialog.Later())
end

-- People

local function advance(duty, node, words, onAccepted)
  requestForNode(Message.Duty, node, function()
    Dialog.Open(node, Plans.Words(words), { Text "dialog.ok", onAccepted })
  end, "dutyId", duty.Id)
end

-- One who pays leaves after his words, so the server hears of it only then.
local function talk(node)
  local done, offered = Duties.At(node, "Taker", State.CanFinish), Duties.At(node, "Giver", State.CanAccept)
  local running = Duties.At(node, "Giver", State.Accepted)
  if done then
    Dialog.Open(node, Plans.Words(done.Thanks), { Text "dialog.reward", function() requestForNode(Message.Duty, node, nil, "dutyId", done.Id) end })
  elseif offered then
    advance(offered, node, offered.Asks, function() CutScenes.LookAt(Plans.Node(offered.Goals[1])) end)
  else
    Dialog.Open(node, Plans.Words(running and running.Asks or node.Says) or Text "dialog.nothing")
  end
end

-- Buildings

local function wish(node)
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
  local answers = { { Text "well.do", sendWishes(1) }, Dialog.Later() }
  local many = math.min(math.floor(Player.Role().Gold / rules.gold), rules.mostAtOnce)
  if many > 1 then table.insert(answers, 2, { Text("well.doMany", many), sendWishes(many) }) end
  Dialog.Open(node, offer, unpack(answers))
end

local function riddle(node)
  local function onRiddleAnswered(data)
    if data.roleDnfQA.isRight then showReward(data) else Screens.Notice(Text "riddle.wrong", "refuse") end
  end
  local answers = {}
  for i, answer in ipairs(node.Answers) do
    answers[i] = { Plans.Words(answer), function() requestForNode(Message.Riddle, node, onRiddleAnswered, "answer", i) end }
  end
  Dialog.Open(node, Plans.Words(node.Says), unpack(answers))
end

local function offerRun(node)
  if Runs.SecondsLeft(node) then return Screens.Notice(Text "run.underWay", "refuse") end
  local offer = Text("run.offer." .. node.Kind, #node.Monsters, math.floor(node.Seconds / 60))
  Dialog.Open(node, offer, { Text "run.do", function() requestForNode(Runs.MessageOf(node), node) end }, Dialog.Later())
end

local function summon(node)
  local function playSummoning()
    CutScenes.Summon(node, "Model/Foe/" .. node.Figure, function() return isOnFloor() and fight(node) end)
  end
  Dialog.Open(node, Plans.Words(node.Says), { Text "altar.do", function() requestForNode(Message.Summon, node, playSummoning) end }, Dialog.Later())
end

-- What it says are the last words of the story.
local function rideHome(node)
  if not node.Says then return Campaign.Leave() end
  requestForNode(Message.Visit, node, function()
    Dialog.Open(node, Plans.Words(node.Says), { Text "portal.do", function() Campaign.Leave(Townsfolk.Cheer) end }, Dialog.Later())
  end)
end

local function pickUp(node)
  requestForNode(Message.Gift, node, showReward)
end

local function occupy(node)
  requestForNode(Message.Visit, node, showReward)
end

-- By kind
local MEETINGS = {
  Monster = function(node) (Campaign.Done[node.Id] and node.Sweeps > 0 and offerSweep or fight)(node) end,
  Boss = fight,
  Brute = function(node)
    if Campaign.Done[node.Id] then return talk(node) end
    Dialog.Open(node, Plans.Words(node.Says), { Text "battle.fight", function() fight(node) end }, Dialog.Later())
  end,
  Altar = summon,
  Box = pickUp, Hoard = pickUp, Gem = pickUp, Purse = pickUp,
  Person = function(node) requestForNode(Message.Visit, node, function() talk(node) end) end,
  Temple = function(node)
    requestForNode(Message.Visit, node, function(data)
      Dialog.Open(node, Plans.Words(node.Says), { Text "dialog.ok", function() showReward(data) end })
    end)
  end,
  Mine = occupy, Statue = occupy,
  Shrine = function(node) requestForNode(Message.Bless, node, function() Screens.Notice(Text "shrine.blessed", "reward") end) end,
  Well = wish, Font = riddle, Jail = offerRun, Airship = offerRun,
  GateUp = function(node) Campaign.PassThrough(node) end,
  GateDown = function(node) Campaign.PassThrough(node) end,
  Portal = rideHome,
}

local NEVER_SPENT = { Person = true, Brute = true, Well = true, Portal = true }

local function isSpent(node)
  return Campaign.Done[node.Id] and not (NEVER_SPENT[node.Kind] or node.Sweeps > 0 or node.Run) or false
end

-- The host's questions

CopyDataMgr = {}

function CopyDataMgr.GetIsHideCircleEffect(id)
  return isSpent(Plans.Node(id))
end

function CopyDataMgr.CheckCanDoTask(id)
  local node = Plans.Node(id)
  local refusal = node.After ~= 0 and not Campaign.Done[node.After] and Text("campaign.first", Plans.NameOf(Plans.Node(node.After)))
    or isSpent(node) and Text "campaign.spent"
  if refusal then Screens.Notice(refusal, "refuse") end
  return not refusal and MEETINGS[node.Kind] ~= nil and isOnFloor()
end

function NodeActions.Interact(id)
  local node = Plans.Node(id)
  if isOnFloor() then MEETINGS[node.Kind](node) end
end

-- To the host a pile is a building, which stays when it is collected.
local function removeBeaten()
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

-- Back on the floor, the beaten are seen to die.
function NodeActions.ShowVictories()
  local nodes = beaten
  beaten = {}
  removeBeaten()
  for _, node in ipairs(nodes) do showVictory(node) end
end

Server.AddListener(function(id, code, data)
  if code ~= 1 then return end
  if id == Message.Gift and data.isAutoPick == 1 then
    removeBeaten()
    showReward(data)
  elseif id == Message.Monsters and not isOnFloor() then
    local node = Plans.Node(data.monsters[1].baseId)
    beaten[#beaten + 1] = node
    if node.Sweeps == 0 and (node.Kind == "Monster" or node.Kind == "Boss") then Campaign.Data():AddKillMonsterCache(node.Id) end
  end
end)

return NodeActions
