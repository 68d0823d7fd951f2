-- Functions with which the host reads the definitions of floors, nodes and duties, made from "Campaign/Plans.lua".

local Plans = require "Campaign.Plans"
local Record = require("Battle.Fields").Record

local NONE = "0"
local NODES = "Map/copyMap/nodes/"

-- Returns the host's values for a kind of node: its CopyNodeType and TriggerType, the BaseConditionType of a duty that has such a node as
-- its goal, and further fields of the host's record.
local function kind(nodeType, trigger, condition, more)
  more = more or {}
  more.nodeTypeTemp, more.triggerTemp = nodeType, trigger
  return { row = more, condition = condition }
end

local NORMAL, GATE_UP, GATE_DOWN, OCCUPY, MONSTER_BUILDING, GIFT, BUFF, WINDOW = 0, 1, 2, 3, 4, 5, 6, 7
local KILL, VISIT, DIVINATION, BUILD, JAIL, GUILD_BOSS = 4, 14, 15, 18, 19, 198
local FIGURE, NOT_ON_ENTRY = 1, 3
local FIGHT_IDLE = 11

-- By kind of node. The host's values: rewardEffect "1" makes the object burst open; a third nodeParams value of 1 plays a sparkle on the
-- army; showtype 1 collects the object at once, without a ring that fills first.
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

-- The host's rewardEffect of each filling of a hoard
local FILLINGS = { coins = "2", food = "4", wood = "5", crystal = "6", moon = "8", sun = "9" }

-- The host's Duty_ShowType and LeaveType
local DUTY_KINDS = { Main = 0, Theme = 1, Normal = 2, Branch = 3, Secret = 4, Chapter = 5, Daily = 6, Hidden = 7 }
local LEAVING = { Plain = 0, Running = 1, Sparkling = 2, Changed = 3 }

-- The host's theme of a person who gives a theme duty, which is shown as a title above the name: grassland on the first floor, forest on
-- the others
local GRASSLAND, FOREST = 1, 4

-- Joins ids with commas, as the host reads lists.
local function listText(ids)
  return #ids > 0 and table.concat(ids, ",") or NONE
end

-- Returns the model of a node's figure. An altar's figure only appears when it is summoned.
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

-- Returns the host's record of a floor.
function BaseDnfConfigDataMgr.FunGetById(number)
  local floor = Plans.Floor(number)
  return floor and { id = number, name = Plans.Localize(floor.Name), copyMap = number }
end

-- Nodes

BaseDnfRdmNodeCfgDataMgr = {}

-- Returns the ids of the nodes of a floor. Called whenever a floor is entered. Also translates the names of the records that the host has
-- cached, as the language may have changed.
function BaseDnfRdmNodeCfgDataMgr.GetIdListByCopyIdForCS(number)
  local ids = {}
  for i, node in ipairs((Plans.Floor(number) or { Nodes = {} }).Nodes) do
    ids[i] = node.Id
    if node.Record then node.Record.name = Plans.NameOf(node) end
  end
  return ids
end

-- Returns the host's record of a node.
function BaseDnfRdmNodeCfgDataMgr.GetBaseDnfRdmNodeCfgForCS(id)
  local node = Plans.Node(id)
  if not node then return nil end
  local row = {
    id = id, copyId = node.Floor, name = Plans.NameOf(node),
    posXs = tostring(node.At.X), posYs = tostring(node.At.Y), rotate = node.Rotation,
    modelPath = figureOf(node, node.Figure) or NODES .. node.Kind,
    changeModelPath1 = figureOf(node, node.ChangedFigure) or NONE, changeModelPath2 = NONE,
    scale = node.Size, effectPath = NONE, fogEffect = NONE, rewardEffect = FILLINGS[node.Loot] or NONE,
    nodeParams = NONE, nodeParam2 = id,
    preNodeId = node.RequiredNode, refreshNode = node.Sweeps, dutyId = listText(node.Duties), themeTaskTypeTemp = themeOf(node),
    hideToAcceptDuty = (node.Run or node.IsShownByDuty) and 1 or 0, navmesh = node.Radius > 0 and node.Radius .. ",4,0,1,0" or NONE,
  }
  for key, value in pairs(KINDS[node.Kind].row) do row[key] = value end
  node.Record = Record(GameHost.BaseDnfRdmNodeCfgCS, row)
  return node.Record
end

-- Duties. Each goal is a condition, whose id consists of the duty's id and the goal's number: 121, 122 … for duty 12.

BaseDutyDataMgr, BaseConditionDataMgr = {}, {}

-- Returns the host's record of a duty.
function BaseDutyDataMgr.GetBaseDutyForCS(id)
  local duty = Plans.Duty(id)
  if not duty then return nil end
  local row = {
    id = id, copyId = duty.Floor, name = Plans.Localize(duty.Name), type = DUTY_KINDS[duty.Kind], ShowType_C = DUTY_KINDS[duty.Kind],
    Begin_Nodes_C = duty.Giver, End_Nodes_C = duty.Rewarder, preDuty = duty.RequiredDuty, nextDuty = listText(duty.Next),
    LeaveEffect = LEAVING[duty.RemovalStyle],
    Partake_Nodes_C = listText(duty.TemporaryNodes), State_Node_C = duty.RemovalStyle == "Changed" and NONE or listText(duty.RemovedNodes),
  }
  for i in ipairs(duty.Goals) do row["condition" .. i] = id * 10 + i end
  return Record(GameHost.BaseDutyCS, row)
end

-- Returns the ids of the duties in which a node takes part.
function BaseDutyDataMgr.GetIdListAboutNodeForCS(id)
  return (Plans.Node(id) or {}).Duties
end

-- Returns the host's record of a goal.
function BaseConditionDataMgr.GetBaseConditionForCS(id)
  local duty = Plans.Duty(math.floor(id / 10))
  local goal = duty and Plans.Node(duty.Goals[id % 10])
  return goal and Record(GameHost.BaseCondition, { id = id, luaType = KINDS[goal.Kind].condition, param1 = 1, param2 = goal.Id })
end

-- Timed runs. That of a jail has the id of its node, that of an airship the number of its floor.

BaseDnfJailDataMgr, BaseDnfClearDataMgr = {}, {}

function BaseDnfJailDataMgr.GetIdListByCopyIdForCS(number)
  return { (Plans.Find(Plans.Floor(number), "Jail") or {}).Id }
end

function BaseDnfJailDataMgr.GetBaseDnfJailForCS(id)
  local jail = Plans.Node(id)
  return jail and Record(GameHost.CopyJailConfigCS,
    { id = id, copyId = jail.Floor, duration = jail.TimeLimit, nodeIds = listText(jail.Monsters) })
end

function BaseDnfClearDataMgr.GetDnfClearCS(number)
  local ship = Plans.Find(Plans.Floor(number), "Airship")
  return ship and Record(GameHost.CopyClearConfigCS, { id = number, duration = ship.TimeLimit, nodeIds = listText(ship.Monsters) })
end

utils = {}

-- Returns one of the texts that the host shows itself.
function utils.GetTextById(id)
  return Text("text." .. id)
end
