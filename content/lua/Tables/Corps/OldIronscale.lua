-- Boss: a giant lizard that bites several enemies at once and charges at distant ones.

Corps {
  id = 251, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Desert, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "老铁鳞", en = "Old Ironscale" },
  des = { zh_cn = "它背上的长矛，有些比你的祖父还老。", en = "Some of the spears in its back are older than your grandfather." },

  soldier = {
    figure = "lizard", scriptName = "CKomodo", hp = 46000, atk = 480, def = 200, mDef = 100, speed = 3.6, atkSpeed = 1.8,
    radius = 2.2, collisionRadius = 2.2, height = 4, moveCollision = 50, stopCollision = 50,
  },
  leader = { leader = 4 },

  attack = {
    name = { zh_cn = "撕咬", en = "Bite" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 2, actionName = "Attack",
    effects = { Strike({ Harm(100) }, { acount = 5 }) },
  },
  skills = {
    {
      name = { zh_cn = "横冲直撞", en = "Stampede" }, look = "Quake", warns = "lane",
      des = { zh_cn = "冲向敌人，撞飞周围所有人。", en = "Runs at an enemy, and throws all around him off their feet." },
      cd = 9000, radius = 16, skillPriority = 1, moveType = Kinds.MoveType.Skill_Assault, actionTime_1 = 4, actionTime_3 = 0.9,
      destinationType = Kinds.DesType.Enemy_Dis,
      effects = { OnArrival(Erupting(Blast(3.5, { Harm(120), KnockBack(3), Stun(1) }))) },
    },
    {
      name = { zh_cn = "毒息", en = "Foul Breath" }, look = "Poison",
      des = { zh_cn = "使一群敌人中毒。", en = "Poisons a whole group." },
      cd = 13000, radius = 5, actionName = "Skill_1",
      effects = { Erupting(Blast(3.5, { Harm(40), Poison(8, 5) })) },
    },
  },
  passives = {
    {
      name = { zh_cn = "血盆大口", en = "Wide Jaws" },
      des = { zh_cn = "每次撕咬都伤及目标周围的敌人。", en = "Every bite also takes those who stand around its target." },
      results = { { prType = Kinds.PassiveResultsType.Result_Multitude_ATK, value = Kinds.ScopeType.Part, percent = 2.2 } },
    },
  },
}
