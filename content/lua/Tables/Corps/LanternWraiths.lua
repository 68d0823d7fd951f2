-- Monsters of the marsh: ghosts that leave a Wisp when they die.

Corps {
  id = 550, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Ghost, formation = 3, count = 11, isEnemyOnly = true,
  name = { zh_cn = "提灯幽魂", en = "Lantern Wraiths" },
  des = { zh_cn = "他们很乐意为你带路。", en = "They will be glad to show you the way." },

  soldier = {
    figure = "wraith", scriptName = "CSpirit", hp = 1600, atk = 150, def = 150, mDef = 30, speed = 3.8, atkSpeed = 1.6, height = 3.1,
  },
  leader = { leader = 1, hp = 3400, atk = 195, scale = 1.15 },

  attack = {
    name = { zh_cn = "冰冷的手", en = "Cold Hand" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.4, actionName = "Attack",
    effects = { Spell(Strike({ Harm(100) }, { look = "Shadow" })) },
  },
  skills = {
    {
      name = { zh_cn = "鬼火", en = "False Light" }, look = "Shadow",
      des = {
        zh_cn = "留下一团磷火，每秒晃花身边三名敌人的眼睛，使其攻击容易落空。",
        en = "Leaves a light, which dazzles three enemies around it every second. Their blows often miss.",
      },
      cd = 14000, radius = 5,
      effects = {
        Totem(5, 1, Spell(Strike({ Harm(12), Shown("Blinded", Refreshing(LowerHitChance(25, 2))) }, {
          trajectory = Kinds.Trajectory.MultipleTarget, multipleCount = 3, radius = 2.5, modeName = "Embers",
        }))),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "灯还亮着", en = "The Lamp Burns On" },
      des = { zh_cn = "倒下后，灯火化作一点磷光继续作战。", en = "When he falls, his light fights on as a wisp." },
      results = { RisesAs(551) },
    },
    {
      name = { zh_cn = "将熄更亮", en = "Guttering" },
      des = { zh_cn = "生命不足一半时，攻击提高并逐渐恢复。", en = "With half of his health or less he strikes harder, and recovers." },
      results = {
        Regenerates(2, 1, 50),
        { prType = Kinds.PassiveResultsType.Result_ADD_ATK, value = 50, percent_c = 0.5, compare_c = -1 },
      },
    },
  },
}
