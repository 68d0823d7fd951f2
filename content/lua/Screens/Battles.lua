-- The battles that can be fought from home.

local Battles = {}

local ENEMY = Battle.Camp.Enemy

local ALL = {
  { reward = "raiders", field = "meadow", waves = { { [2] = 101, [3] = 302, [6] = 403 } } },
  {
    reward = "siege", field = "ruins", waves = { { [2] = 201, [3] = 102, [7] = 402 }, { [1] = 301, [3] = 202, [6] = 401 } },
    traps = { Traps.Spikes(ENEMY, -3, 18), Traps.Spikes(ENEMY, -3, -18), Traps.Powder(ENEMY, -4, 3), Traps.Spring(ENEMY, 8, 0) },
  },
  { reward = "horde", field = "pass", waves = { { 302, 202, 204, 301, 103, 101, 203, 102, 404, 401, 502, 503 } } },
}

local function kindsOf(battle)
  local kinds = {}
  for _, wave in ipairs(battle.waves) do
    for place = 1, Player.PLACES do
      kinds[#kinds + 1] = wave[place]
    end
  end
  return kinds
end

local function hasArmy()
  for place = 1, Player.PLACES do
    if Player.CorpsAt(place) then
      return true
    end
  end
end

local function march(battle)
  if not hasArmy() then
    Screens.Show "LineUp"
    Screens.Notice(Text "battles.noArmy", "refuse")
    return
  end
  battle.name = "battles." .. battle.reward
  Battle.Start(battle, function() Screens.Show "Home" end)
end

local function showBattle(index, card)
  local battle = ALL[index + 1]
  local kinds, reward, list = kindsOf(battle), Player.Rules.battles[battle.reward], card:Child("corps")
  card.Text = Text("battles." .. battle.reward)
  card:Child("enemy").Text = Text(#battle.waves > 1 and "battles.waves" or "battles.enemy", #kinds, #battle.waves)
  card:Child("coin").Text = Text.Number(reward.coin)
  card:Child("gold").Text = Text.Number(reward.gold)
  card:Child("march").Clicked = function() march(battle) end
  list.ItemShown = function(i, slot) slot.Icon = Pictures.Corps(BaseCorpsDataMgr.FunGetById(kinds[i + 1])) end
  list.ItemCount = #kinds
end

function Battles.Open(view)
  local list = view:Child("battles")
  list.ItemShown = showBattle
  list.ItemCount = #ALL
end

return Battles
