-- The battles that can be fought from home.

local Battles = {}

local ENEMY = Battle.Camp.Enemy

local ALL = {
  { name = "battles.raiders", reward = "raiders", field = "meadow", enemy = { [2] = 101, [3] = 302, [6] = 403 } },
  {
    name = "battles.siege", reward = "siege", field = "ruins",
    waves = { { [2] = 201, [3] = 102, [7] = 402, weapons = { 5 } }, { [1] = 301, [3] = 202, [6] = 401, weapons = { 3 } } },
    traps = { Traps.Spikes(ENEMY, -3, 18), Traps.Spikes(ENEMY, -3, -18), Traps.Powder(ENEMY, -4, 3), Traps.Spring(ENEMY, 8, 0) },
    armySkills = { own = { ArmySkills.OpeningVolley, ArmySkills.Champion }, enemy = { ArmySkills.Drill } },
  },
  {
    name = "battles.horde", reward = "horde", field = "pass",
    enemy = { 302, 202, 204, 301, 103, 101, 203, 102, 404, 401, 502, 503, weapons = { 2, 6 }, boss = 3 },
    armySkills = {
      own = { ArmySkills.DawnPrayer, ArmySkills.Standard }, enemy = { ArmySkills.OpeningVolley, ArmySkills.SerratedSteel },
    },
  },
}

local function kindsOf(armies)
  local kinds = {}
  for _, army in ipairs(armies) do
    for _, corps in ipairs(Battle.CorpsOf(army)) do
      kinds[#kinds + 1] = corps.kind
    end
  end
  return kinds
end

local function march(battle)
  if not Player.HasArmy() then
    Screens.Show "LineUp"
    Screens.Notice(Text "battles.noArmy", "refuse")
    return
  end
  Battle.Start(battle)
end

local function showBattle(index, card)
  local battle = ALL[index + 1]
  local armies = battle.waves or { battle.enemy }
  local kinds = kindsOf(armies)
  card.Text = Text(battle.name)
  card:Child("enemy").Text = Text(#armies > 1 and "battles.waves" or "battles.enemy", #kinds, #armies)
  card:Child("march").Clicked = function() march(battle) end
  Pictures.ShowEnemy(card, kinds, Player.Rules.battles[battle.reward])
end

function Battles.Open(view)
  local list = view:Child("battles")
  list.ItemShown = showBattle
  list.ItemCount = #ALL
end

return Battles
