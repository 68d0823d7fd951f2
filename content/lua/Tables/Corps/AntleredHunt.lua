-- Deer archers: few and fast, with a skill that shoots at four enemies at once.

Corps {
  id = 405, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "鹿角猎队", en = "The Antlered Hunt" },
  des = { zh_cn = "他们当了太久的猎物，于是学会了弓。", en = "They were the game for so long that they took up the bow." },

  soldier = {
    figure = "stagarcher", scriptName = "CCentaurShooter", hp = 2000, atk = 250, def = 80, utype = 2, speed = 5.5, atkSpeed = 1.4,
    radius = 0.85, collisionRadius = 0.85, height = 3.6, moveCollision = 32, stopCollision = 28,
  },
  leader = { leader = 2, hp = 4000, atk = 310, scale = 1.15 },

  attack = {
    name = { zh_cn = "猎弓", en = "Hunting Bow" },
    des = { zh_cn = "射击一名敌人。", en = "Shoots at one enemy." },
    radius = 12, actionName = "Attack", delay_logic = 0.5,
    effects = { Shot("Arrow", Strike { Harm(100) }) },
  },
  skills = {
    {
      name = { zh_cn = "分枝箭", en = "Branching Shot" },
      des = { zh_cn = "同时射向前方的四名敌人，各造成{1}%伤害。", en = "Four arrows at once, for {1}% each, at enemies before him." },
      cd = 7000, radius = 12, delay_logic = 0.75, actionTime_1 = 1.3,
      effects = { Fan(4, 100, Shot("Spear", Strike { Harm(Rising(90, 4)) })) },
    },
    InsteadOfAttack {
      name = { zh_cn = "荆棘箭", en = "Bramble Arrow" }, look = "Nature",
      des = {
        zh_cn = "每射三箭，下一箭造成{1}%伤害，并缠住敌人的脚。",
        en = "After every three arrows comes one for {1}% that ties the enemy's feet.",
      },
      atkFrequency = 3, radius = 12, delay_logic = 0.5,
      effects = { Shot("Thorn", Strike { Harm(Rising(120, 5)), Bind(2) }) },
    },
  },
}
