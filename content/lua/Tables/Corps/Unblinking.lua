-- Creatures with three eyes, whose magic gaze hits three enemies and heals them with each kill.

Corps {
  id = 406, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Hell, formation = 3, count = 11,
  name = { zh_cn = "不眠之眼", en = "The Unblinking" },
  des = { zh_cn = "世上最好的哨兵，可惜不会报告。", en = "The best sentries in the world, if only they could report." },

  soldier = {
    figure = "watcher", scriptName = "CThreeEyeDemon", hp = 1500, atk = 180, def = 70, mDef = 140, utype = 2, speed = 3.4,
    radius = 0.75, collisionRadius = 0.75, height = 2.9,
  },
  leader = { leader = 1, hp = 3100, atk = 225, scale = 1.2 },

  attack = {
    name = { zh_cn = "凝视", en = "Stare" },
    des = { zh_cn = "以魔法伤害一名敌人。", en = "Hurts one enemy by magic." },
    radius = 11, actionName = "Attack",
    effects = { Shot("Orb", Strike({ Harm(100) }, { harmType = Kinds.Harm_Type.Magic })) },
  },
  skills = {
    {
      name = { zh_cn = "三目齐睁", en = "All Three Open" },
      des = {
        zh_cn = "每只眼睛各盯一名敌人，造成{1}%伤害。每有一人因此倒下，它就恢复生命。",
        en = "Each eye hits an enemy for {1}%. For each who dies of it, it heals.",
      },
      cd = 7000, radius = 11, delay_logic = 0.55,
      effects = {
        Fan(3, 120, Shot("Shade", Strike({ Harm(Rising(110, 5)) }, {
          harmType = Kinds.Harm_Type.Magic, followUps = { Bless { HealByMaxHealth(12) } },
        }))),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "大饱眼福", en = "A Feast for the Eyes" },
      des = { zh_cn = "每击杀两名敌人，攻击提高{1}%，持续8秒。", en = "After every second kill they strike {1}% harder for 8 seconds." },
      results = { OnKills(2, Bless { Strengthen(Kinds.SAttribute.ATK, Rising(30, 1.5), 8) }) },
    },
  },
}
