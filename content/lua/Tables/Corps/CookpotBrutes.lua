-- Armoured orcs that eat to heal themselves and to deal more damage.

Corps {
  id = 206, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Orcs, formation = 3, count = 11,
  name = { zh_cn = "大锅蛮兵", en = "Cookpot Brutes" },
  des = {
    zh_cn = "头盔是锅，盾牌是锅盖。开饭时全军毫无防备。",
    en = "The helmet is the pot and the shield is its lid. At mealtimes they are unarmed.",
  },

  soldier = {
    figure = "glutton", scriptName = "COrc", hp = 2950, atk = 160, def = 130, speed = 3, atkSpeed = 1.8,
    radius = 0.8, collisionRadius = 0.8, height = 3.1, moveCollision = 38, stopCollision = 42,
  },
  leader = { leader = 2, hp = 6400, atk = 200, scale = 1.15 },

  attack = {
    name = { zh_cn = "剁骨刀", en = "Cleaver" },
    des = { zh_cn = "劈砍一名敌人，吃饱时更狠。", en = "Chops at one enemy; harder when he is fed." },
    radius = 1.4, actionName = "Attack",
    effects = { Strike { Harm(100), FedHarm() } },
  },
  skills = {
    {
      name = { zh_cn = "加餐", en = "Second Helping" }, look = "Heal",
      des = {
        zh_cn = "吃上一口，恢复{1}%生命；8秒内每次攻击伤害提高一半。",
        en = "A bite heals {1}% of his health. For 8 seconds he strikes half as hard again.",
      },
      cd = 12000, radius = 3,
      effects = { Bless { HealByMaxHealth(Rising(4, 0.15)), Shown("Strengthened", Feed(50, 8)) } },
    },
  },
  passives = {
    {
      name = { zh_cn = "好胃口", en = "Good Digestion" },
      des = { zh_cn = "每三秒恢复{1}%生命。", en = "Heals {1}% of his health every three seconds." },
      results = { Regenerates(Rising(1, 0.1), 3) },
    },
    {
      name = { zh_cn = "打翻汤锅", en = "The Soup Is Spilt" }, look = "Fire",
      des = {
        zh_cn = "每波一次，生命低于四成时，滚烫的汤烫伤周围的敌人，造成{1}%伤害。",
        en = "Once in a wave, below 40% of his health, he scalds all around for {1}%.",
      },
      results = { OnHealthBelow(40, Erupting(Spell(Blast(2.5, { Harm(Rising(80, 4)), Burn(10, 3) }, { acount = 5 })))) },
    },
  },
}
