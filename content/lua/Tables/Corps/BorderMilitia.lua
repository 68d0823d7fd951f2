-- Human infantry, the first corps of every player: many soldiers with average values.

Corps {
  id = 101, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "边境民兵", en = "Border Militia" },
  des = { zh_cn = "放下锄头，拿起长剑。他们守的是自己的田。", en = "They put down the hoe and took up the sword. The land they hold is their own." },

  soldier = { figure = "footman", scriptName = "CFootman" },
  leader = { leader = 1, hp = 2200, atk = 130, scale = 1.15 },

  attack = {
    name = { zh_cn = "挥剑", en = "Sword Cut" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "奋力一击", en = "With All Might" }, look = "Quake",
      des = { zh_cn = "重击一名敌人，造成{1}%伤害，有机会使其眩晕。", en = "A heavy blow for {1}% that may stun." },
      cd = 9000, radius = 1.5,
      effects = { Strike { Harm(Rising(180, 6)), Stun(1.5, 0.3) } },
    },
  },
  passives = {
    {
      name = { zh_cn = "为了家园", en = "For Our Homes" },
      des = {
        zh_cn = "己方每多一支王国部队，攻击提高{1}；受到的法术伤害也更少。",
        en = "Each other troop of the realm beside them adds {1} to their attack. Magic hurts them less.",
      },
      results = { AttackPerTroop(Kinds.Army_Race.Army_Human, Rising(8, 1)), LessHarmFromMagic(35) },
    },
  },
}
