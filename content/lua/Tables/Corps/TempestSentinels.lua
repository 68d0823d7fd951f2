-- Casters who need nobody before them.

Corps {
  id = 508, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Desert, formation = 2, count = 8,
  name = { zh_cn = "风暴哨卫", en = "Tempest Sentinels" },
  des = { zh_cn = "盔甲的主人早已不在，风替他站岗。", en = "The owner of the armour is long gone. The wind stands his watch." },

  soldier = {
    figure = "sentinel", scriptName = "CSummonArchon", hp = 2700, atk = 215, def = 140, mDef = 120, utype = 2, speed = 3.6, atkSpeed = 1.7,
    radius = 0.7, collisionRadius = 0.7, height = 3.9,
  },
  leader = { leader = 1, hp = 5400, atk = 280, scale = 1.15 },

  attack = {
    name = { zh_cn = "雷与刃", en = "Bolt and Blade" },
    des = { zh_cn = "远则掷雷，近则挥刃。", en = "Throws lightning from afar, and cuts whoever comes close." },
    radius = 7, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Thunderball") },
  },
  skills = {
    InsteadOfAttack {
      name = { zh_cn = "滚雷", en = "Rolling Thunder" }, look = "Lightning",
      des = {
        zh_cn = "每攻击四次，便接连打出三道闪电，最后一道波及周围，造成{1}%伤害。",
        en = "After every four attacks come three bolts, the last and widest for {1}%.",
      },
      atkFrequency = 4, radius = 7, intervalTime = 0.2,
      effects = { Spell(Strike { Harm(60) }), Spell(Strike { Harm(60) }), Spell(Blast(2, { Harm(Rising(60, 6)) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "穿堂风", en = "Through Draught" }, look = "Wind",
      des = {
        zh_cn = "狂风扫过敌阵中与自己同一列的敌人，造成{1}%伤害，并使其减速3秒。",
        en = "A gale along his own file of the enemy's army: {1}%, and slow for 3 seconds.",
      },
      cd = 14000, radius = 14, delay_logic = 0.9,
      effects = { Spell(Strike({ Harm(Rising(12, 0.6)), Slow(30, 3) }, { trajectory = Kinds.Trajectory.VerticalEmbattle })) },
    },
  },
}
