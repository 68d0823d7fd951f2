-- The definitions of floors, nodes and duties, which the builder creates from "content/floors". Adds references: a node has the number of
-- its "Floor", the ids of its "Duties" and the node that starts its "Run";
-- a duty has its "Floor" and the ids of the duties that come "Next".

local Plans = {}

require "Campaign.Encounters"

local FOLDER = "Map/copyMap/plans/"

local floors, nodes, duties

-- Adds the nodes and duties of a floor to the indexes and sets their references.
local function link(floor)
  for _, node in ipairs(floor.Nodes) do
    nodes[node.Id], node.Floor, node.Duties = node, floor.Number, {}
  end
  for _, node in ipairs(floor.Nodes) do
    for _, monster in ipairs(node.Monsters) do nodes[monster].Run = node end
  end
  for _, duty in ipairs(floor.Duties) do
    duties[duty.Id], duty.Floor, duty.Next = duty, floor.Number, {}
  end
  for _, duty in ipairs(floor.Duties) do
    if duty.RequiredDuty ~= 0 then table.insert(duties[duty.RequiredDuty].Next, duty.Id) end
    for _, id in ipairs(duty.TemporaryNodes) do nodes[id].IsShownByDuty = true end
    for _, ids in ipairs { { duty.Giver, duty.Rewarder }, duty.Goals, duty.TemporaryNodes, duty.RemovedNodes } do
      for _, id in ipairs(ids) do
        local dutyIds = nodes[id] and nodes[id].Duties
        if dutyIds and dutyIds[#dutyIds] ~= duty.Id then dutyIds[#dutyIds + 1] = duty.Id end
      end
    end
  end
end

-- Reads all definitions at the first use.
local function read()
  if floors then return end
  floors, nodes, duties = {}, {}, {}
  local resources = ResManager.ResourceLoad
  while resources.CheckExistResource(FOLDER .. #floors + 1) do
    floors[#floors + 1] = require("cjson").decode(resources.LoadTextAsset(FOLDER .. #floors + 1, true).Text)
    link(floors[#floors])
  end
end

function Plans.Floor(number)
  read()
  return floors[number]
end

function Plans.Node(id)
  read()
  return nodes[id]
end

function Plans.Duty(id)
  read()
  return duties[id]
end

-- Returns the first node of this kind on a floor, or nil.
function Plans.Find(floor, kind)
  for _, node in ipairs(floor and floor.Nodes or {}) do
    if node.Kind == kind then return node end
  end
end

-- Returns the first unbeaten monster on the path to a node, or nil.
function Plans.GuardOf(node)
  for _, id in ipairs(node.Guards) do
    if not Campaign.Done[id] then return nodes[id] end
  end
end

-- Returns where the army on a floor should go first on its way to a node, and whether that is a monster that blocks the path. Otherwise it
-- is the node itself, or the gate towards its floor.
function Plans.FirstStopTo(node, floor)
  local gate = node.Floor > floor.Number and "GateUp" or "GateDown"
  local target = node.Floor == floor.Number and node or Plans.Find(floor, gate)
  local guard = Plans.GuardOf(target)
  return guard or target, guard ~= nil
end

-- Returns a pair { English, Chinese } in the player's language; nil for nil.
function Plans.Localize(pair)
  return pair and (ResManager.ResourceLoad.GetLanguageMark() == "zh_cn" and pair[2] or pair[1])
end

function Plans.NameOf(node)
  return Plans.Localize(node.Name) or Text("node." .. node.Kind)
end

-- Returns the battle at a node. Each node has a table of its own, because several can share an encounter, and always the same one, so that
-- the host registers it only once.
function Plans.BattleOf(node)
  local encounter, Message = Encounters[node.Battle], Campaign.Message
  local boss = node.Kind == "Boss" and Battle.BossOf(encounter)
  local battle = node.Fight or CopyWith(encounter, {
    floor = node.Floor, reward = node.Id, messages = { begin = Message.Attack, claim = Message.Victory }, lord = boss and boss.kind or nil,
    back = Campaign.Enter,
  })
  local skills = encounter.armySkills or {}
  battle.armySkills = { enemy = skills.enemy, own = Campaign.IsBlessed and { ArmySkills.DawnPrayer, ArmySkills.Drill } or nil }
  battle.name, node.Fight = Plans.NameOf(node), battle
  return battle
end

return Plans
