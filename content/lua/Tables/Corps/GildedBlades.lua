-- Swordsmen with two-handed swords, who cause bleeding and parry physical attacks.

Corps {
  id = 103, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "鎏金剑卫", en = "Gilded Blades" },
  des = { zh_cn = "金子只有薄薄一层，下面的钢却很厚。", en = "The gold is thin. The steel under it is not." },

  soldier = {
    figure = "swordsman", scriptName = "CGoldenSwordman", hp = 960, atk = 120, def = 110, mDef = 40, speed = 3.5, atkSpeed = 1.4,
  },
  leader = { leader = 1, hp = 2200, atk = 155, scale = 1.2 },

  attack = {
    name = { zh_cn = "长剑", en = "Long Sword" },
    des = { zh_cn = "劈砍一名敌人，有机会暴击。", en = "Strikes one enemy, at times to the bone." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100), Critical(0.1, 60) } },
  },
  skills = {
    {
      name = { zh_cn = "深创", en = "Deep Cut" }, look = "Blood",
      des = { zh_cn = "砍伤一名敌人，造成{1}%伤害，使其流血6秒。", en = "A cut for {1}%, which bleeds for 6 seconds." },
      cd = 7000, radius = 1.5, skillPriority = 1,
      effects = { Strike { Harm(Rising(90, 4)), Bleed(Rising(25, 1), 6) } },
    },
    {
      name = { zh_cn = "长剑封门", en = "The Long Guard" },
      des = { zh_cn = "{1}秒内挡开一切物理攻击。", en = "For {1} seconds he parries every physical blow." },
      cd = 16000, radius = 3,
      effects = { Bless { Shown("Guarded", Parry(Rising(2, 0.1))) } },
    },
  },
  passives = {
    {
      name = { zh_cn = "绝处逢生", en = "Second Wind" },
      des = {
        zh_cn = "生命低于一半时，每两秒恢复{1}%生命。",
        en = "Heals {1}% of his health every two seconds, while less than half of it is left.",
      },
      results = { Regenerates(Rising(2, 0.1), 2, 50) },
    },
    {
      name = { zh_cn = "金下之钢", en = "Steel under Gold" },
      des = {
        zh_cn = "生命一旦降到一半，攻击便提高{1}%，直到战斗结束。",
        en = "Once half of his health is gone, he strikes {1}% harder until the fight ends.",
      },
      results = { { prType = Kinds.PassiveResultsType.Result_ADD_ATK, percent = Rising(12, 0.5), percent_c = 0.5, compare_c = -1 } },
    },
  },
}
