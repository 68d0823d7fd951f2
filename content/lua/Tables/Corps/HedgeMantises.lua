-- Mantises that cause bleeding and heal by attacking bleeding enemies.

Corps {
  id = 106, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "树篱螳螂", en = "Hedge Mantises" },
  des = { zh_cn = "看上去像在祈祷。其实是饭前祷告。", en = "They seem to be praying. It is grace before a meal." },

  soldier = {
    figure = "mantis", scriptName = "CTherion", hp = 2500, atk = 230, def = 80, speed = 4.6, atkSpeed = 1.3,
    radius = 0.9, collisionRadius = 0.9, height = 3.5, moveCollision = 32, stopCollision = 30,
  },
  leader = { leader = 2, hp = 5000, atk = 290, scale = 1.15 },

  attack = {
    name = { zh_cn = "镰臂", en = "Scythe Arms" },
    des = { zh_cn = "切割一名敌人。", en = "Cuts one enemy." },
    radius = 1.6, actionName = "Attack", delay_logic = 0.3,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "修剪", en = "Trim the Hedge" }, look = "Blood",
      des = {
        zh_cn = "横扫至多三名敌人，造成{1}%伤害，使其流血6秒。",
        en = "Cuts up to three enemies for {1}%, and they bleed for 6 seconds.",
      },
      cd = 8000, radius = 2,
      effects = { Blast(2, { Harm(Rising(50, 3)), Bleed(8, 6) }, { acount = 3 }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "进食", en = "Feeding" },
      des = { zh_cn = "普通攻击命中流血的敌人时，恢复{1}%生命。", en = "Each common attack on one who bleeds heals {1}% of its health." },
      results = { OnHittingTheBleeding(Bless { HealByMaxHealth(Rising(4, 0.15)) }) },
    },
  },
}
