-- The warlord's den: a battle against a boss who is too strong for a single attempt, after a first wave of guards. The boss stays
-- wounded between battles; the guards are replaced.

local Wounds = require "Challenges.Wounds"

local Boss = { Title = "city.boss", Stage = "stage.boss" }

local ENEMY, Goal = Battle.Camp.Enemy, Battle.Goal
-- Slot of the warlord, and the time limit of a wave
local LORD_SLOT, SECONDS = 6, 60
local FIRST_STRENGTH, STRENGTH_PER_STAGE = 0.9, 0.6

-- Maximum health of every warlord: the base plus the growth times the square of the stage, because the player's army grows in number as
-- well as in level.
local BASE_HEALTH, HEALTH_GROWTH = 250000, 150000

-- The warlords, one per stage in turn. "size" is that of the figure on the screen.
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
    waves = { { [2] = lord.keepers }, { [3] = lord.guard, [LORD_SLOT] = lord.kind, boss = LORD_SLOT } },
    victory = { own = { { Goal.FellTarget }, { Goal.BeatAll } }, target = lord.soldier.id, health = 0 },
    passives = lord.passives,
    soldiersLeft = function(report) return Wounds.AddFromReport({}, report, ENEMY, lord.kind) end,
    -- Nobody can defeat a warlord at the first attempt, so a lost battle that has wounded the warlord counts as progress.
    gain = function(report)
      local body = Wounds.AddFromReport({}, report, ENEMY, lord.kind)[1]
      return body and body.hp < Battle.Current.wounds[LORD_SLOT][1].hp and "boss.gain" or nil
    end,
  }
end

local function lordOf(state)
  return Challenges.PickByStage(LORDS, state.stage)
end

-- Returns the warlord's current state { kind, hp, maxHp }. It has at least 1 health, since the host leaves out soldiers without any.
local function bodyOf(state)
  local lord = lordOf(state)
  local living, maxHp = Wounds.Living(state, ENEMY, lord.kind), BASE_HEALTH + HEALTH_GROWTH * state.stage ^ 2
  return { kind = lord.soldier.id, hp = not living and maxHp or math.min(maxHp, living[1] and living[1].hp or 1), maxHp = maxHp }
end

function Boss.Battle(state)
  return CopyWith(lordOf(state).battle, { strength = FIRST_STRENGTH + STRENGTH_PER_STAGE * (state.stage - 1) })
end

function Boss.Prepare(state, battle, ready)
  battle.wounds = { [LORD_SLOT] = { bodyOf(state) } }
  ready()
end

function Boss.Show(view, state)
  local lord = lordOf(state)
  view:Controller("foe").SelectedPage = "warlord"
  local kind, body, health = BaseCorpsDataMgr.FunGetById(lord.kind), bodyOf(state), view:Child("health")
  Pictures.ShowFigure(view:Child("figure"), lord.soldier.path, lord.size, 145, ENEMY)
  view:Child("name").Text, view:Child("about").Text = kind.name, kind.des
  health.Max = body.maxHp
  health.Value = body.hp
  view:Child("healthLeft").Text = Text.Number(body.hp) .. " / " .. Text.Number(body.maxHp)
end

return Boss
