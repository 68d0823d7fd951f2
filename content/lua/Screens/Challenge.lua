-- The screen of one of the city's challenges: the enemy of its next stage, the goal and the reward.

local Challenge = { Package = "Challenge" }

local Strength = require "Strength"

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy

-- Fills a list with the corps of an army, each { kind, healthFraction }:
-- the fraction of its health that is left, or nil if it is untouched.
local function showArmy(list, army, camp)
  list.ItemShown = function(index, slot)
    local corps = army[index + 1]
    slot.Icon = Pictures.Corps(CorpsRows[corps.kind], camp)
    slot:Controller("fate").SelectedPage = corps.healthFraction == 0 and "fallen" or corps.healthFraction and "counted" or "fresh"
    slot:Child("health").Value = 100 * (corps.healthFraction or 1)
  end
  list.ItemCount = #army
end

-- A text with the names of the army skills that each side has in a battle; "" if there are none.
local function armySkillsOf(battle)
  local charms, armySkills, texts = battle.charms or {}, battle.armySkills or {}, {}
  local function addText(key, ...)
    local names = {}
    for _, skills in pairs { ... } do
      for _, skill in ipairs(skills) do
        names[#names + 1] = SkillMovieDataMgr.FunGetNameBySkillId(skill.sid or skill.psid).name
      end
    end
    texts[#texts + 1] = #names > 0 and Text(key, table.concat(names, Text "challenge.comma")) or nil
  end
  addText("challenge.forYou", charms[OWN], armySkills.own)
  addText("challenge.forThem", charms[ENEMY], armySkills.enemy, battle.passives)
  return table.concat(texts, "  ")
end

local function showStrengths(view, battle)
  local own, enemy = Strength.OfSides(battle)
  view:Child("ownStrength").Text = Text("army.strength", Text.Number(own))
  view:Child("enemyStrength").Text = enemy and Text("army.strength", Text.Number(enemy)) or ""
end

function Challenge.Open(view)
  view:Child("march").Clicked = function() Challenges.StartBattle(Challenges.Current) end
end

function Challenge.Update(view)
  local name = Challenges.Current
  local module, state, battle = Challenges.Module(name), Challenges.State(name), Challenges.Battle(name)
  local own, enemy = module.Armies(state, battle)
  battle.armies = { [OWN] = own, [ENEMY] = enemy }
  view:Child("header/title").Text = Text(module.Title)
  view:Child("stage").Text = Text(module.Stage, state.stage)
  view:Child("name").Text = Text(battle.name)
  view:Child("goal").Text = Text(battle.goal)
  view:Child("remark").Text = armySkillsOf(battle)
  view:Child("spoils/coin").Text = Text.Number(state.reward.coin)
  view:Child("spoils/gold").Text = Text.Number(state.reward.gold)
  view:Controller("paid").SelectedPage = state.stage > state.best and "no" or "yes"
  showStrengths(view, battle)
  showArmy(view:Child("own"), own, OWN)
  showArmy(view:Child("enemy"), enemy, ENEMY)
  module.Show(view, state)
end

return Challenge
