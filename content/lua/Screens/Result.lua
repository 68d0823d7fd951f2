-- The result screen: victory or defeat, damage dealt and taken and soldiers lost by each corps, the effect of the player's weapons and
-- hero, and the reward from the server.

local Result = { Package = "Battle" }

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy

local Advice = require "Advice"
local Commander = require "Screens.Commander"
local Music = require "Battle.Music"

-- Seconds until the result sheet is visible, seconds in which the coins are then counted up, and the number of coin sounds in that time
local SHEET_DELAY, COUNTING_SECONDS, CLINKS = 1.2, 0.8, 5

-- Notes about a victory by the server's answer; see Battle.Result
local NOTES = { pending = "result.counting", accepted = "", refused = "result.refused", missing = "result.unanswered" }

-- The answer that the screen shows
local shownAnswer

-- Counts the living soldiers of a list, without the companion. "kind" and "health" are the names of the fields for these values.
local function countLiving(corps, soldiers, kind, health)
  local living = 0
  for _, soldier in pairs(soldiers or {}) do
    living = living + (soldier[health] > 0 and not BaseCorpsDataMgr.IsCompanion(corps, soldier[kind]) and 1 or 0)
  end
  return living
end

-- The number of soldiers that a troop has lost, found by counting the living: in the host's report, or for a support troop on the field.
-- For a support troop that has left the field only the host's count of the fallen remains, which lacks those of the last blow.
local function lossOf(troop, soldiers, report)
  if troop.SupportTroop then
    local onField = Battle.Director():FindTroop(troop.Tid)
    return onField and soldiers - countLiving(troop.Cid, onField.UnitsMap, "m_modeId", "CurHp") or troop.Fallen
  end
  for _, listed in pairs(report:GetStatisticalCasualties(troop.Camp) or {}) do
    if listed._tid == troop.Tid then return soldiers - countLiving(troop.Cid, listed.soldierList, "_modeid", "_curHp") end
  end
  return soldiers
end

-- The troops of a side, sorted by damage dealt. All support troops of the same corps share a row.
local function rowsOf(report, camp)
  local rows, helpers = {}, {}
  for _, troop in pairs(report:GetTroopData(camp)) do
    local row = troop.SupportTroop and helpers[troop.Cid]
    if not row then
      row = { kind = BaseCorpsDataMgr.FunGetById(troop.Cid), camp = camp, dealt = 0, taken = 0, lost = 0, soldiers = 0 }
      rows[#rows + 1] = row
    end
    if troop.SupportTroop then
      helpers[troop.Cid] = row
    end
    row.dealt, row.taken = row.dealt - troop.HarmValue, row.taken - troop.Defense
    local soldiers = math.max(troop.UnitCount, troop.KillCount)
    local lost = lossOf(troop, soldiers, report) - troop.Arrived
    row.lost, row.soldiers = row.lost + math.max(0, lost), row.soldiers + soldiers
  end
  table.sort(rows, function(a, b) return a.dealt > b.dealt end)
  return rows
end

-- The effect of the player's hero and weapons, two skills to a row. Combos of two weapons count as skills of their own.
local function commandRowsOf(report)
  local skills, totals, rows = {}, report:GetStatisticalCasualties_Skill(OWN), {}
  for sid, casts in pairs(Commander.Casts) do
    local total = totals[sid]
    local harm, healing = total and -total._harmValue or 0, total and total._cureValue or 0
    skills[#skills + 1] = { sid = sid, casts = casts, heals = healing > harm, amount = math.max(harm, healing) }
  end
  table.sort(skills, function(a, b) return a.amount > b.amount end)
  for i = 1, #skills, 2 do rows[#rows + 1] = { first = skills[i], second = skills[i + 1] } end
  return rows
end

local function showBar(bar, value, max)
  bar.Max, bar.Value, bar.Text = max, value, Text.Number(value)
end

local function showCommand(item, skill)
  item.Visible = skill ~= nil
  if not skill then return end
  local owner = CommandRows[skill.sid]
  item.Text = SkillMovieDataMgr.FunGetNameBySkillId(skill.sid).name
  item.Icon = IsHeroSkill(skill.sid) and Pictures.Hero(owner.id) or Pictures.Weapon(owner.weapon2 or owner.id)
  item:Child("casts").Text, item:Child("amount").Text = "×" .. skill.casts, Text.Number(skill.amount)
  item:Controller("did").SelectedPage = skill.amount == 0 and "nothing" or skill.heals and "healing" or "harm"
end

local function showCorps(item, row, max)
  item.Text, item.Icon = BattleScreens.CorpsName(row.kind.id, row.camp), Pictures.Corps(row.kind, row.camp)
  item:Controller("fate").SelectedPage = row.lost == row.soldiers and "fallen" or "stands"
  item:Child("lost").Text = string.format("%d / %d", row.lost, row.soldiers)
  showBar(item:Child("dealt"), row.dealt, max)
  showBar(item:Child("taken"), row.taken, max)
end

local function showSide(side, rows, max)
  local list = side:Child("corps")
  list.ItemKind = function(index) return rows[index + 1].first and "ui://Battle/CommandRow" or "ui://Battle/CorpsRow" end
  list.ItemShown = function(index, item)
    local row = rows[index + 1]
    if not row.first then return showCorps(item, row, max) end
    showCommand(item:Child "first", row.first)
    showCommand(item:Child "second", row.second)
  end
  list.ItemCount = #rows
  -- A list that is not visible creates its items later; scrolling makes it create them now.
  list:ScrollTo(0, false)
end

-- Returns the advice after a defeat, below what the player should know about this battle, if there is such a text.
local function describeDefeat(battle)
  return (battle.afterDefeat and Text(battle.afterDefeat) .. "\n" or "") .. Advice.Describe()
end

-- Shows the corps of both sides, with the same scale for all bars.
-- Spreads the work over several frames, which have passed before the sheet appears.
local function showSides(view, report)
  StartCoroutine(function()
    local sides, max = {}, 1
    for name, camp in pairs { own = OWN, enemy = ENEMY } do
      WaitFor(Engine.Wait.NextFrame)
      if not Exists(view) then return end
      sides[name] = rowsOf(report, camp)
      for _, row in ipairs(sides[name]) do
        max = math.max(max, row.dealt, row.taken)
      end
    end
    for i, row in ipairs(commandRowsOf(report)) do table.insert(sides.own, i, row) end
    for name, rows in pairs(sides) do
      WaitFor(Engine.Wait.NextFrame)
      if not Exists(view) then return end
      showSide(view:Child(name), rows, max)
    end
  end)
end

-- Animates the counter from 0 to the amount as soon as the sheet is visible.
local function countUp(counter, amount)
  local clinks = 0
  local function show(value)
    counter.Text = "+" .. Text.Number(value)
    if value * CLINKS > amount * clinks then
      Sound.Play "coin"
      clinks = clinks + 1
    end
  end
  show(0)
  local counting = TweenUtils.TweenFloat(0, amount, COUNTING_SECONDS, show)
  TweenUtils.SetTarget(counting, counter)
  TweenUtils.SetDelay(counting, SHEET_DELAY)
end

local function showReward(view, reward)
  local coins, level = reward.coin or 0, Player.Role().Level
  view:Child("reward").Visible = coins + (reward.gold or 0) > 0
  view:Child("level").Text = level > Battle.Result.level and Text("result.level", level) or ""
  for what, amount in pairs(reward) do
    view:Child(what).Text, view:Child(what).Visible = "+" .. Text.Number(amount), amount > 0 or what == "coin"
  end
  if coins > 0 then countUp(view:Child "coin", coins) end
end

function Result.Open(view)
  local fight = BattleScreens.Fight()
  local result, gain = Battle.Result, Battle.Result.gain
  local outcome = result.won and "victory" or gain and "gain" or "defeat"
  shownAnswer = nil
  view:Controller("outcome").SelectedPage = outcome
  view:Child("verdict").Text = Text("result." .. outcome)
  Music.PlayOutcome(outcome)
  view:Child("time").Text = Text("result.time", BattleScreens.FormatTime(result.seconds))
  view:Child("home").Clicked = function() Battle.Leave() end
  view:Child("again").Visible = not (result.won or Battle.Current.soldiersLeft)
  view:Child("again").Clicked = function() Battle.Restart() end
  showSides(view, fight.m_BattlefieldReports)
  if not result.won then view:Child("note").Text = gain and Text(gain) or describeDefeat(Battle.Current) end
end

-- Shows the server's answer to a victory, which can arrive before the screen opens or after.
function Result.Update(view)
  local result = Battle.Result
  if not result.won or result.answer == shownAnswer then return end
  shownAnswer = result.answer
  view:Child("note").Text = Text(NOTES[shownAnswer])
  if result.reward then showReward(view, result.reward) end
end

-- Ignores Escape while the sheet fades in, as its buttons ignore clicks.
function Result.Back(view)
  if view:Child("sheet").Touchable then Battle.Leave() end
end

-- The player reads the result before the game reconnects.
function Result.Lost()
  if Battle.Result.answer == "pending" then
    Battle.Result.answer = "missing"
    Result.Update(Screens.CurrentView())
  end
end

return Result
