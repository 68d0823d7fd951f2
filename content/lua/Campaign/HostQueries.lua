-- The tables that the host asks for on a floor, made from the plans.

local Plans = require "Campaign.Plans"
local Record = require("Battle.Fields").Record

local NONE = "0"
local NODES = "Map/copyMap/nodes/"

-- The host's CopyNodeType and TriggerType, and the BaseConditionType of a duty that has such a node as its goal
local function kind(nodeType, trigger, condition, more)
  more = more or {}
  more.nodeTypeTemp, more.triggerTemp = nodeType, trigger
  return { row = more, condition = condition }
end

local NORMAL, GATE_UP, GATE_DOWN, OCCUPY, MONSTER_BUILDING, GIFT, BUFF, WINDOW = 0, 1, 2, 3, 4, 5, 6, 7
local KILL, VISIT, DIVINATION, BUILD, JAIL, GUILD_BOSS = 4, 14, 15, 18, 19, 198
local FIGURE, NOT_ON_ENTRY = 1, 3
local FIGHT_IDLE = 11

-- A reward effect of "1" bursts open; a third parameter of 1 lets the army sparkle; a show type of 1 is taken without a ring.
local KINDS = {
  Monster = kind(0, NORMAL, KILL, { startAction = FIGHT_IDLE }),
  Boss = kind(0, NORMAL, KILL, { startAction = FIGHT_IDLE, isBoss = 2, fogEffect = "Animation/effect/BossFog" }),
  Brute = kind(14, NORMAL, KILL, { modelType = FIGURE }),
  Person = kind(13, NORMAL, VISIT, { modelType = FIGURE }),
  Box = kind(1, GIFT, VISIT, { modelPath = "Model/Floor/chest", rewardEffect = "1" }),
  Hoard = kind(1, GIFT, VISIT, { effectPath = "Animation/effect/HoardGlow" }),
  Gem = kind(1, GIFT, VISIT, { resourceType = 1, showtype = 1, nodeParams = "0,0,1" }),
  Purse = kind(1, GIFT, VISIT, {
    modelPath = "Model/Floor/sack", rewardEffect = "1", showtype = 1, isRandom = 1, modelType = NOT_ON_ENTRY,
  }),
  Shrine = kind(2, BUFF, VISIT),
  Well = kind(3, WINDOW, VISIT, { modelPath = NODES .. "Well1", changeModelPath1 = NODES .. "Well2", changeModelPath2 = NODES .. "Well3" }),
  Statue = kind(4, OCCUPY, BUILD),
  Offering = kind(5, NORMAL, VISIT, { modelPath = NONE, nodeParams = "0,0,1" }),
  Mine = kind(6, OCCUPY, BUILD),
  Temple = kind(7, WINDOW, DIVINATION),
  Pile = kind(8, NORMAL, VISIT, { modelPath = "Model/Floor/coins", haloHide = 1 }),
  Font = kind(9, WINDOW, VISIT),
  Airship = kind(10, WINDOW, VISIT),
  Jail = kind(11, MONSTER_BUILDING, JAIL, { nodeParam1 = 1 }),
  Altar = kind(12, MONSTER_BUILDING, GUILD_BOSS),
  GateUp = kind(15, GATE_UP, VISIT),
  GateDown = kind(15, GATE_DOWN, VISIT),
  Portal = kind(15, NORMAL, VISIT),
}

-- The reward effects of the hoards
local FILLINGS = { coins = "2", food = "4", wood = "5", crystal = "6", moon = "8", sun = "9" }

-- The host's Duty_ShowType and LeaveType
local DUTY_KINDS = { Main = 0, Theme = 1, Normal = 2, Branch = 3, Secret = 4, Chapter = 5, Daily = 6, Hidden = 7 }
local LEAVING = { Plain = 0, Running = 1, Sparkling = 2, Changed = 3 }

-- Who gives a theme duty has a title over his name: on the first floor that of the host's grassland, else that of its forest.
local GRASSLAND, FOREST = 1, 4

local function listText(ids)
  return #ids > 0 and table.concat(ids, ",") or NONE
end

-- The figure of an altar is the one who rises there.
local function figureOf(node, name)
  return name and node.Kind ~= "Altar" and (node.Kind == "Person" and "Model/Friend/" or "Model/Foe/") .. name
end

local function themeOf(node)
  for _, id in ipairs(node.Duties) do
    local duty = Plans.Duty(id)
    if duty.Kind == "Theme" and duty.Giver == node.Id then return node.Floor == 1 and GRASSLAND or FOREST end
  end
end

BaseDnfConfigDataMgr = {}

function BaseDnfConfigDataMgr.FunGetById(number)
  local floor = Plans.Floor(number)
  return floor and { id = number, name = Plans.Words(floor.Name), copyMap = number }
end

-- Nodes

BaseDnfRdmNodeCfgDataMgr = {}

-- The host keeps what it is given, so a floor that is entered tells it the names anew: the language may have changed.
function BaseDnfRdmNodeCfgDataMgr.GetIdListByCopyIdForCS(number)
  local ids = {}
  for i, node in ipairs((Plans.Floor(number) or { Nodes = {} }).Nodes) do
    ids[i] = node.Id
    if node.Record then node.Record.name = Plans.NameOf(node) end
  end
  return ids
end

function BaseDnfRdmNodeCfgDataMgr.GetBaseDnfRdmNodeCfgForCS(id)
  local node = Plans.Node(id)
  if not node then return nil end
  local row = {
    id = id, copyId = node.Floor, name = Plans.NameOf(node), posXs = tostring(node.At.X), posYs = tostring(node.At.Y), rotate = node.Turn,
    modelPath = figureOf(node, node.Figure) or NODES .. node.Kind,
    changeModelPath1 = figureOf(node, node.Becomes) or NONE, changeModelPath2 = NONE,
    scale = node.Size, effectPath = NONE, fogEffect = NONE, rewardEffect = FILLINGS[node.Filling] or NONE,
    nodeParams = NONE, nodeParam2 = id,
    preNodeId = node.After, refreshNode = node.Sweeps, dutyId = listText(node.Duties), themeTaskTypeTemp = themeOf(node),
    hideToAcceptDuty = (node.Run or node.IsShownByDuty) and 1 or 0, navmesh = node.Room > 0 and node.Room .. ",4,0,1,0" or NONE,
  }
  for key, value in pairs(KINDS[node.Kind].row) do row[key] = value end
  node.Record = Record(GameHost.BaseDnfRdmNodeCfgCS, row)
  return node.Record
end

-- Duties. Their conditions are numbered after them: 121, 122 … for duty 12.

BaseDutyDataMgr, BaseConditionDataMgr = {}, {}

function BaseDutyDataMgr.GetBaseDutyForCS(id)
  local duty = Plans.Duty(id)
  if not duty then return nil end
  local row = {
    id = id, copyId = duty.Floor, name = Plans.Words(duty.Name), type = DUTY_KINDS[duty.Kind], ShowType_C = DUTY_KINDS[duty.Kind],
    Begin_Nodes_C = duty.Giver, End_Nodes_C = duty.Taker, preDuty = duty.After, nextDuty = listText(duty.Next),
    LeaveEffect = LEAVING[duty.Leaving],
    Partake_Nodes_C = listText(duty.Shows), State_Node_C = duty.Leaving == "Changed" and NONE or listText(duty.Leave),
  }
  for i in ipairs(duty.Goals) do row["condition" .. i] = id * 10 + i end
  return Record(GameHost.BaseDutyCS, row)
end

function BaseDutyDataMgr.GetIdListAboutNodeForCS(id)
  return (Plans.Node(id) or {}).Duties
end

function BaseConditionDataMgr.GetBaseConditionForCS(id)
  local duty = Plans.Duty(math.floor(id / 10))
  local goal = duty and Plans.Node(duty.Goals[id % 10])
  return goal and Record(GameHost.BaseCondition, { id = id, luaType = KINDS[goal.Kind].condition, param1 = 1, param2 = goal.Id })
end

-- Runs: a jail has the id of its node, a clearing that of its floor.

BaseDnfJailDataMgr, BaseDnfClearDataMgr = {}, {}

function BaseDnfJailDataMgr.GetIdListByCopyIdForCS(number)
  return { (Plans.Find(Plans.Floor(number), "Jail") or {}).Id }
end

function BaseDnfJailDataMgr.GetBaseDnfJailForCS(id)
  local jail = Plans.Node(id)
  return jail and Record(GameHost.CopyJailConfigCS,
    { id = id, copyId = jail.Floor, duration = jail.Seconds, nodeIds = listText(jail.Monsters) })
end

function BaseDnfClearDataMgr.GetDnfClearCS(number)
  local ship = Plans.Find(Plans.Floor(number), "Airship")
  return ship and Record(GameHost.CopyClearConfigCS, { id = number, duration = ship.Seconds, nodeIds = listText(ship.Monsters) })
end

utils = {}

function utils.GetTextById(id)
  return Text("text." .. id)
end
