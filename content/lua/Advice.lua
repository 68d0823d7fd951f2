-- Decides what the player should do next after a defeat, from what he has at that moment. The sentence on the result screen, the arrows in
-- the city and on the floors ("Hints.lua") and the highlighted duty ("Campaign/Guide.lua") all follow from it, so they always agree.

local Advice = {}

local CoinSources = require "Campaign.CoinSources"
local Defeats = require "Defeats"
local Duties = require "Campaign.Duties"
local Plans = require "Campaign.Plans"
local Purchases = require "Purchases"
local Strength = require "Strength"

-- The army can face the last victor again once it has grown by this factor and has this fraction of his strength. With OUTGROWN he no
-- longer counts.
local MIN_GROWTH, MIN_FITNESS, OUTGROWN = 1.015, 1, 2

-- Minimum strength for the arena, as a multiple of the rival's
local ARENA_FITNESS = 1.25

-- The first warlords of the den fall after few battles, and others if the army has this much strength for each stage.
local QUICK_WARLORDS, STRENGTH_PER_WARLORD = 3, 500

-- Purchases that only raise levels. Players who have not been defeated find these on their own.
local LEVELS = { sharpen = true, train = true }

-- Kinds of nodes without coins of their own: the player earns some there with a task.
local TASK_KINDS = { Person = true, Shrine = true }

-- Returns the army's strength as a fraction of the last victor's. If he is on no floor, his is taken to be that of the army when it lost,
-- or its present one as long as the formation may be the reason.
local function fitness()
  local node, victor = Defeats.NodeOfVictor(), Defeats.Victor()
  if not node then return Defeats.IsFormationWrong(victor) and 1 or Defeats.GrowthSince(victor) end
  local own, enemy = Strength.OfSides(Plans.BattleOf(node))
  return own / enemy
end

-- Returns whether the player is on a floor, or in a battle there.
local function isOnFloor()
  if Battle.Current then return Battle.Current.floor ~= nil end
  return Campaign.Map() ~= nil
end

-- Returns the place in the city where a fight pays most, by the name of its hint: the arena while the rival is easy to beat, then the den
-- while the warlords fall quickly, then the monsters outside. An army that they have beaten returns to the den, where wounds remain, unless
-- the doorkeepers there have beaten it too: outside it can choose weaker enemies.
local function findChallenge()
  local rival = Challenges.Battle "arena"
  local own, enemy = Strength.OfSides(rival)
  if own >= ARENA_FITNESS * enemy and Defeats.GrowthSince(rival.reward) >= MIN_GROWTH then return "arena" end
  local warlords = math.max(QUICK_WARLORDS, Strength.OfPlayer() / STRENGTH_PER_WARLORD)
  local isDenBetter = Challenges.State("boss").stage <= warlords or Defeats.GrowthSince "monster" < MIN_GROWTH
  return isDenBetter and Defeats.GrowthSince "boss" >= MIN_GROWTH and "earn" or "world"
end

-- Returns the node that comes next in the campaign; nil if the army is too weak for that, or if only daily duties are left.
local function findNextStep()
  local step = Duties.CurrentStep(Duties.Steps())
  if not step or step.duty.Kind == "Daily" then return nil end
  local stop, isBlocked = Plans.FirstStopTo(step.node, Campaign.Floor())
  local node = isBlocked and stop or step.node
  return CoinSources.RiskOf(node) <= 1 / MIN_FITNESS and node or nil
end

-- Returns the source of coins that is best to visit and its risk, as CoinSources.FindOn does: on this floor, or else on the highest one up
-- to that of the last victor.
local function findSource()
  local here, victor = Campaign.Floor(), Defeats.NodeOfVictor()
  local node, risk = CoinSources.FindOn(here)
  for number = math.max(here.Number, victor and victor.Floor or 0), 1, -1 do
    if node then break end
    node, risk = CoinSources.FindOn(Plans.Floor(number))
  end
  return node, risk
end

-- Returns the shrine on this floor if it can still bless the army, or nil.
local function findShrine()
  local shrine = Plans.Find(Campaign.Floor(), "Shrine")
  local canBless = shrine and not (Campaign.IsBlessed or Campaign.Done[shrine.Id] or Plans.GuardOf(shrine))
  return canBless and shrine or nil
end

-- Returns what to do next, by the name of its hint: "shields", "lineUp", "forge", "sharpen", "train", "recruit", "arena", "earn" or "world"
-- in the city, or "campaign", "treasure", "task", "prey", "bless" or "hand" on a floor, with the node there. "campaign" is the next step of
-- the story, and "hand" to cast by hand against the last victor. Returns nil if the player should simply fight on.
function Advice.Next()
  if not Campaign.Floor() then return nil end -- the server has not sent the player's progress yet
  local isAway, victor, enemy = isOnFloor(), Defeats.Victor(), Defeats.NodeOfVictor()
  local purchase = Purchases.Best(isAway)
  if not victor or fitness() >= OUTGROWN then return not isAway and not LEVELS[purchase] and purchase or nil end

  -- A player who has only lost elsewhere goes on with the campaign. The arrow on the floors leads there without advice.
  local step = not enemy and findNextStep()
  if step and isAway then return nil end

  -- A better formation alone does not beat a stronger enemy, so the player spends his coins first. The city then shows him the shields.
  local isStrongEnough = fitness() >= MIN_FITNESS
  if Defeats.IsFormationWrong(victor) and (isStrongEnough or not purchase) then return "shields" end
  if purchase and not isAway then return purchase end -- in the city he spends all that he can

  local isReady = isStrongEnough and Defeats.GrowthSince(victor) >= MIN_GROWTH
  if isReady or #Purchases.Useful() == 0 then return nil end
  if step then return "campaign", step end

  -- On a floor he first takes what is near and needs no fight, so that he goes home only once.
  local source, risk = findSource()
  local isFirst = source and risk <= 0 and source.Floor == Campaign.Floor().Number
  if purchase and not isFirst then return purchase end
  if source then return TASK_KINDS[source.Kind] and "task" or risk == 0 and "treasure" or "prey", source end
  if not enemy then return findChallenge() end
  local shrine = findShrine()
  if shrine then return "bless", shrine end

  -- Another level now takes some ten fights, so he first tries once what casting by hand can do at this one. The monsters of a timed run
  -- are gone when its time is up.
  local canCast = isStrongEnough and not enemy.Run and #Player.EquippedWeapons() > 0 and not Defeats.HasTriedByHand()
  if canCast then return "hand", enemy end
  return findChallenge()
end

-- Called as soon as a battle is decided, because the player can leave before its result is shown.
function Advice.Record(battle, isWon)
  Defeats.Record(battle, isWon, not isWon and Advice.Next() == "hand")
end

-- Returns the advice after a defeat as one sentence in the player's language. A player with coins to spend learns why he should first get
-- others.
function Advice.Describe()
  local name, node = Advice.Next()
  local isFirst = (name == "treasure" or name == "task") and Purchases.Best(true)
  return Text.WithNames("result." .. (name or "fight") .. (isFirst and "First" or ""), node and Plans.NameOf(node))
end

return Advice
