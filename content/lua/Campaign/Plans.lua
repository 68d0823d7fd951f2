-- What happens on the floors, as the builder has taken it from "content/floors". A node knows its "Floor", its "Duties" and the "Run" that
-- it belongs to; a duty its "Floor" and those that come "Next".

local Plans = {}

require "Campaign.Encounters"

local FOLDER = "Map/copyMap/plans/"

local floors, nodes, duties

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
    if duty.After ~= 0 then table.insert(duties[duty.After].Next, duty.Id) end
    for _, id in ipairs(duty.Shows) do nodes[id].IsShownByDuty = true end
    for _, ids in ipairs { { duty.Giver, duty.Taker }, duty.Goals, duty.Shows, duty.Leave } do
      for _, id in ipairs(ids) do
        local known = nodes[id] and nodes[id].Duties
        if known and known[#known] ~= duty.Id then known[#known + 1] = duty.Id end
      end
    end
  end
end

-- They are read when they are first asked for.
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

-- The first node of this kind on a floor, or nil
function Plans.Find(floor, kind)
  for _, node in ipairs(floor and floor.Nodes or {}) do
    if node.Kind == kind then return node end
  end
end

-- The player's half of a pair of texts; nil for none
function Plans.Words(pair)
  return pair and (ResManager.ResourceLoad.GetLanguageMark() == "zh_cn" and pair[2] or pair[1])
end

function Plans.NameOf(node)
  return Plans.Words(node.Name) or Text("node." .. node.Kind)
end

-- A text that has the node's name within a sentence: "Defeat the Gate Watch", "Go to the Red Altar"
function Plans.TextAbout(key, node)
  return (Text(key, (Plans.NameOf(node):gsub("^The ", "the "))):gsub("the the ", "the "))
end

-- The battle at a node. It is the same table each time, as Battle.Start likes it, but one for each node: several may have the same
-- encounter.
function Plans.BattleOf(node)
  local encounter, Message = Encounters[node.Battle], Campaign.Message
  local boss = node.Kind == "Boss" and Battle.BossOf(encounter)
  local battle = node.Fight or Like(encounter, {
    reward = node.Id, messages = { begin = Message.Attack, claim = Message.Victory }, lord = boss and boss.kind or nil,
  })
  local skills = encounter.armySkills or {}
  battle.armySkills = { enemy = skills.enemy, own = Campaign.IsBlessed and { ArmySkills.DawnPrayer, ArmySkills.Drill } or nil }
  battle.name, battle.back, node.Fight = Plans.NameOf(node), Campaign.Enter, battle
  return battle
end

return Plans
