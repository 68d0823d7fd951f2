-- Reapers with scythes, who attack leaders first and heal with each kill.

Corps {
  id = 113, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Ghost, formation = 3, count = 11,
  name = { zh_cn = "收割寡妇", en = "Harvest Widows" },
  des = { zh_cn = "男人们没有回来，庄稼总得有人收。", en = "The men did not come back, and somebody had to bring the harvest in." },

  soldier = {
    figure = "widow", scriptName = "CSoliderLady", hp = 1950, atk = 225, def = 70, mDef = 100, speed = 3.7, atkSpeed = 1.6,
    radius = 0.6, collisionRadius = 0.6, height = 2.9, moveCollision = 26, stopCollision = 28,
  },
  leader = { leader = 1, hp = 4000, atk = 290, scale = 1.15 },

  attack = {
    name = { zh_cn = "长镰", en = "Scythe" },
    des = { zh_cn = "割向一名敌人。", en = "Cuts one enemy." },
    radius = 1.8, actionName = "Attack", delay_logic = 0.48,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "开镰", en = "Mow" }, look = "Slash",
      des = {
        zh_cn = "先找队长，横扫至多三名敌人，造成{1}%伤害。队长若死，周围的敌人陷入恐惧。",
        en = "Cuts three enemies for {1}%, leaders first. A leader's death frightens those around him.",
      },
      cd = 9000, radius = 2, actionTime_1 = 1.2, delay_logic = 0.55,
      destinationType = Kinds.DesType.Opposite_MinimumHp_Unit_Require_Leader,
      effects = {
        Followed(Blast(2.2, { Harm(Rising(80, 4)) }, { acount = 3 }), On.LeaderKilled,
          Erupting(Blast(5, { Frighten(2) }, { look = "Shadow" }))),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "拾穗", en = "Gleaning" },
      des = {
        zh_cn = "每次击杀都恢复生命，并使攻击提高{1}%，持续8秒。",
        en = "Each kill heals her, and raises her attack by {1}% for 8 seconds.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_Add_Attribute_By_Unit_Dead,
          effect = Bless { HealByMaxHealth(8), Strengthen(Kinds.SAttribute.ATK, Rising(20, 0.8), 8) },
        },
      },
    },
    {
      name = { zh_cn = "熬得住", en = "Long Patience" },
      des = { zh_cn = "每三秒恢复{1}%生命。", en = "Heals {1}% of her health every three seconds." },
      results = { Regenerates(Rising(1, 0.1), 3) },
    },
  },
}
