-- What a simulated player reads from the running game: the arrows and sentences on its screens, and the facts by which they are judged.
-- Everything but HintPointer.PointAt comes from the game's own tables, so that the rules of its advice are not used to judge them.
AdviceFacts = {}

local Duties = require "Campaign.Duties"
local HintPointer = require "HintPointer"
local Plans = require "Campaign.Plans"
local Strength = require "Strength"
local Training = require "Training"
local ENGLISH = require "Text.screens_en"

local FRONT_RANK = 4

-- The arrow that was shown last: the names of the "view" and of the part it points "at", and the key of its "text"
AdviceFacts.Arrow = {}

local pointAt = HintPointer.PointAt
function HintPointer.PointAt(view, part, text, over)
  AdviceFacts.Arrow = { view = view.Name, at = part and part.Name, text = text }
  return pointAt(view, part, text, over)
end

function AdviceFacts.ArrowOn(view)
  local arrow = AdviceFacts.Arrow
  return arrow.view == view and arrow.at and arrow.at .. " " .. arrow.text or ""
end

function AdviceFacts.Screen()
  return Screens.CurrentView() and Screens.CurrentView().Name or ""
end

function AdviceFacts.TextKeys()
  local keys = {}
  for key in pairs(ENGLISH) do keys[#keys + 1] = key end
  return table.concat(keys, " ")
end

function AdviceFacts.NameOf(node)
  return Plans.NameOf(Plans.Node(node))
end

function AdviceFacts.IsGate(node)
  return Plans.Node(node).Kind:find "^Gate" ~= nil
end

-- Returns the key of a text on the screen, or "". Of several that match, it is the one with the longest text.
function AdviceFacts.KeyOf(sentence)
  local best, length = "", 0
  for key, text in pairs(ENGLISH) do
    local pattern = text:gsub("[%^%$%(%)%.%[%]%*%+%-%?]", "%%%0"):gsub("%%[sd]", ".+")
    if #text > length and sentence:find("^" .. pattern .. "$") then best, length = key, #text end
  end
  return best
end

local function isShield(corps)
  return CorpsRows[corps.BaseId].type == Kinds.Army_Type.Army_Defensive
end

-- Returns the first slot of the front rank with a corps that is no shield, and the first slot behind it with a shield; each can be nil.
local function findMisplaced()
  local inFront, behind
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    if corps and slot <= FRONT_RANK and not isShield(corps) then inFront = inFront or slot end
    if corps and slot > FRONT_RANK and isShield(corps) then behind = behind or slot end
  end
  return inFront, behind
end

-- Exchanges shields that stand behind other troops with those, until none are left.
function AdviceFacts.PutShieldsInFront()
  local inFront, behind = findMisplaced()
  while inFront and behind do
    local other, shields = Player.CorpsAt(inFront), Player.CorpsAt(behind)
    for _, slot in ipairs { inFront, behind } do Player.SetCorpsAt(slot, nil) end
    Player.SetCorpsAt(inFront, shields)
    Player.SetCorpsAt(behind, other)
    inFront, behind = findMisplaced()
  end
  Player.SaveLineUp()
end

-- Returns whether a node is on its floor: some are only there while the player has a duty.
local function isShown(node)
  if not node.IsShownByDuty then return true end
  for _, id in ipairs(node.Duties) do
    local duty = Campaign.Data():GetDutyData(id)
    if duty and (duty.state == Duties.State.Accepted or duty.state == Duties.State.CanFinish) then return true end
  end
  return false
end

-- The ids of the nodes on the army's floor to which it could walk when it was there last
local reached = {}

local function updateReached()
  if AdviceFacts.Screen() ~= "Floor" or Campaign.IsEntering() then return end
  reached = {}
  for _, node in ipairs(Campaign.Floor().Nodes) do reached[node.Id] = Campaign.CanWalkTo(node) end
end

-- Returns whether the army can get to a node without a fight. Of earlier floors it has passed all that blocks a path.
local function canReach(node)
  return (node.RequiredNode == 0 or Campaign.Done[node.RequiredNode]) and isShown(node)
    and (node.Floor ~= Campaign.Floor().Number or reached[node.Id])
end

-- Returns whether a visit to a node pays coins without a fight. A beaten monster can pay again.
local function paysWithoutFight(node)
  if node.Coins == 0 or node.Kind == "Pile" or node.Run or #node.Monsters > 0 then return false end
  if not Campaign.Done[node.Id] then return not node.Battle end
  return Campaign.Sweepable[node.Id]
end

-- Returns whether a duty of this floor can be finished without a fight.
local function isPeaceful(duty)
  for _, ids in ipairs { duty.Goals, { duty.Giver, duty.Rewarder } } do
    for _, id in pairs(ids) do
      local node = Plans.Node(id)
      local isOpen = node and not Campaign.Done[id]
      if isOpen and (node.Battle or #node.Monsters > 0 or not canReach(node)) then return false end
    end
  end
  return true
end

-- Returns the names of what pays coins on a floor without a fight. There is no floor before the campaign.
local function findCoins(floor)
  if not floor then return "" end
  local names = {}
  for _, node in ipairs(floor.Nodes) do
    if paysWithoutFight(node) and canReach(node) then names[#names + 1] = Plans.NameOf(node) end
  end
  for _, step in ipairs(Duties.Steps()) do
    local duty = step.duty
    if duty.Coins > 0 and duty.Floor == floor.Number and isPeaceful(duty) then names[#names + 1] = Plans.NameOf(step.node) end
  end
  return table.concat(names, ", ")
end

-- Returns the same for all floors before the army's.
local function findCoinsFartherAway()
  local names = ""
  for number = 1, Campaign.Data():GetCurrentFloor() - 1 do names = names .. findCoins(Plans.Floor(number)) end
  return names
end

-- Returns the node with the end of the story.
local function findEnding()
  local last = 1
  while Plans.Floor(last + 1) do last = last + 1 end
  return Plans.Find(Plans.Floor(last), "Portal")
end

local function lowestLevel(all)
  local lowest = math.huge
  for _, one in ipairs(all) do lowest = math.min(lowest, one.Lv) end
  return #all > 0 and lowest or 0
end

local function isRivalWeaker()
  local own, enemy = Strength.OfSides(Challenges.Battle "arena")
  return enemy < own
end

local function canBless()
  local shrine = Campaign.Floor() and Plans.Find(Campaign.Floor(), "Shrine")
  return shrine ~= nil and not Campaign.Done[shrine.Id] and not Campaign.IsBlessed
end

-- Returns the facts as JSON. "PlayerFacts.cs" describes them.
function AdviceFacts.Read()
  updateReached()
  local placed, idle, done = {}, 0, 0
  for _, corps in ipairs(Player.AllCorps()) do
    if Player.SlotOf(corps) then placed[#placed + 1] = corps else idle = idle + 1 end
  end
  for _ in pairs(Campaign.Done) do done = done + 1 end
  local inFront, behind = findMisplaced()
  local role, rules, weapons = Player.Role(), Player.Rules, Player.EquippedWeapons()
  local lowestWeapon = lowestLevel(weapons)
  return require("cjson").encode {
    Coins = role.Coin, Strength = Strength.OfPlayer(), Floor = Campaign.Data():GetCurrentFloor(), NodesDone = done,
    HasReachedEnding = Campaign.Done[findEnding().Id] == true,
    IdleCorps = idle, FreeSlots = Player.SLOTS - #placed, AreShieldsBehind = inFront ~= nil and behind ~= nil,
    LowestCorpsLevel = lowestLevel(placed), Weapons = #weapons, FreeWeaponSlots = Player.WEAPON_SLOTS - #weapons,
    LowestWeaponLevel = lowestWeapon, CorpsPrice = rules.draw.prices["1"], WeaponPrice = rules.weapons.forge,
    WeaponLevelPrice = rules.weapons.coinsPerLevel * (lowestWeapon + 1), TrainingPrice = Training.Cost(placed, 1),
    CoinsNearby = findCoins(Campaign.Floor()), CoinsFartherAway = findCoinsFartherAway(),
    IsRivalWeaker = isRivalWeaker(), CanBless = canBless(),
    HasJustLost = Battle.Result ~= nil and not Battle.Result.won and not Battle.Result.gain,
  }
end
