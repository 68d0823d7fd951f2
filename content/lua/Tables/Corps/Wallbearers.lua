-- Infantry with large shields, who draw the enemies' attacks and protect the troops behind them.

Corps {
  id = 201, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "持盾枪阵", en = "Wallbearers" },
  des = { zh_cn = "盾比人高，心比盾硬。", en = "The shield is taller than the man, and the man is harder than the shield." },

  soldier = {
    figure = "spearman", scriptName = "CPaviseSpearmen", hp = 1700, atk = 75, def = 240, mDef = 100, speed = 2.8,
    moveCollision = 30, stopCollision = 45,
  },
  leader = { leader = 1, hp = 3600, atk = 95, scale = 1.15 },

  attack = {
    name = { zh_cn = "突刺", en = "Thrust" },
    des = { zh_cn = "刺击一名敌人。", en = "Strikes one enemy over the shield." },
    radius = 1.8, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "盾墙", en = "Shield Wall" },
      des = { zh_cn = "用盾挡下{1}点伤害，持续8秒。", en = "Takes the next {1} points of harm on the shield, for 8 seconds." },
      cd = 14000, radius = 3, skillPriority = 1,
      effects = { Bless { Shield(Rising(400, 30), 8) } },
    },
    {
      name = { zh_cn = "挑衅", en = "Stand and Fight" },
      des = { zh_cn = "迫使周围的敌人攻击自己，持续{1}秒。", en = "Makes the enemies around him turn on him for {1} seconds." },
      cd = 18000, radius = 4,
      effects = { Blast(4, { Taunt(Rising(3, 0.15)) }, { acount = 5 }) },
    },
    {
      name = { zh_cn = "掷矛", en = "Javelin" },
      des = {
        zh_cn = "越过盾墙，向一名敌人掷出短矛，造成{1}%伤害。",
        en = "Throws a short spear at one enemy, over the wall and for {1}%.",
      },
      cd = 20000, radius = 8,
      effects = { Strike({ Harm(Rising(100, 4)) }, { projectile = "Spear", trajectory = Kinds.Trajectory.Bullet }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "厚重铠甲", en = "Heavy Plate" },
      des = {
        zh_cn = "防御提高{1}%，受到奇袭部队的伤害降低两成。",
        en = "Raises the defence by {1}%, and raiders do a fifth less harm to him.",
      },
      results = { MoreDefence(Rising(10, 0.5)), AtTheStart(Bless { ReduceHarmFrom(Kinds.Army_Type.Army_Surprise, 20, WHOLE_FIGHT) }) },
    },
  },
}
