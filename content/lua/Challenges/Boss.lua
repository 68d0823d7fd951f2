-- The warlord's den: past his doorkeepers to one who is too much for a single battle. He keeps his wounds; his guards come anew.

local Wounds = require "Challenges.Wounds"

local Boss = {}

local ENEMY, Goal = Battle.Camp.Enemy, Battle.Goal
local PLACE, SECONDS = 6, 60
local FIRST_STRENGTH, STRENGTH_PER_STAGE = 0.9, 0.6

-- His health, whoever he is. It grows with the square of the stage, as an army grows both in number and in level.
local BASE_HEALTH, HEALTH_GROWTH = 250000, 150000

-- They take turns. "size" is that of the figure on the screen.
local LORDS = {
  { kind = 251, field = "meadow", keepers = 307, guard = 205, passives = { ArmySkills.Drill }, size = 72 },
  { kind = 353, field = "meadow", keepers = 302, guard = 250, passives = { ArmySkills.SerratedSteel }, size = 165 },
  { kind = 351, field = "embers", keepers = 112, guard = 208, passives = { ArmySkills.Drill }, size = 165 },
  { kind = 553, field = "ruins", keepers = 150, guard = 207, passives = { ArmySkills.SerratedSteel }, size = 80 },
  { kind = 552, field = "embers", keepers = 306, guard = 204, passives = { ArmySkills.Drill, ArmySkills.SerratedSteel }, size = 75 },
}

for _, lord in ipairs(LORDS) do
  lord.soldier = BaseSoldierDataMgr.FunGetById(CorpsRows[lord.kind].soldier2)
  lord.battle = Battle {
    kind = Battle.Kind.Boss, name = "city.boss", goal = "goal.boss", afterDefeat = "boss.defeat", field = lord.field, seconds = SECONDS,
    waves = { { [2] = lord.keepers }, { [3] = lord.guard, [PLACE] = lord.kind, boss = PLACE } },
    victory = { own = { { Goal.FellTarget }, { Goal.BeatAll } }, target = lord.soldier.id, health = 0 },
    passives = lord.passives,
    soldiersLeft = function(report) return Wounds.Report({}, report, ENEMY, lord.kind) end,
    -- Nobody fells him at the first visit, so one that has wounded him has gone well.
    gain = function(report)
      local body = Wounds.Report({}, report, ENEMY, lord.kind)[1]
      return body and body.hp < Battle.Current.wounds[PLACE][1].hp and "boss.gain" or nil
    end,
  }
end

local function lordOf(state)
  return Challenges.PickByStage(LORDS, state.stage)
end

-- As he is now: { kind, hp, maxHp }. One who has fallen with the last of the player's army gets up again, barely.
local function bodyOf(state)
  local lord = lordOf(state)
  local living, maxHp = Wounds.Living(state, ENEMY, lord.kind), BASE_HEALTH + HEALTH_GROWTH * state.stage ^ 2
  return { kind = lord.soldier.id, hp = not living and maxHp or math.min(maxHp, living[1] and living[1].hp or 1), maxHp = maxHp }
end

function Boss.Battle(state)
  return Like(lordOf(state).battle, { strength = FIRST_STRENGTH + STRENGTH_PER_STAGE * (state.stage - 1) })
end

function Boss.Prepare(state, battle, ready)
  battle.wounds = { [PLACE] = { bodyOf(state) } }
  ready()
end

function Boss.Show(view, state)
  local lord = lordOf(state)
  local kind, body, health = BaseCorpsDataMgr.FunGetById(lord.kind), bodyOf(state), view:Child("health")
  Pictures.ShowFigure(view:Child("figure"), lord.soldier.path, lord.size, 145, ENEMY)
  view:Child("name").Text, view:Child("about").Text = kind.name, kind.des
  health.Max = body.maxHp
  health.Value = body.hp
  view:Child("healthLeft").Text = Text.Number(body.hp) .. " / " .. Text.Number(body.maxHp)
end

return Boss
