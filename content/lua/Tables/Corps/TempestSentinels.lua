-- Casters that can also fight in close combat, and so need no troop in front of them.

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
      name = { zh_cn = "跳雷", en = "Leaping Bolt" }, look = "Lightning",
      des = {
        zh_cn = "每攻击四次，便放出一道闪电，跳过五名敌人，各造成{1}%伤害。",
        en = "After every four attacks a bolt leaps from enemy to enemy: five, for {1}% each.",
      },
      atkFrequency = 4, radius = 7,
      effects = { Chain(5, 4, Spell(Strike { Harm(Rising(60, 4)) })) },
    },
    {
      name = { zh_cn = "穿堂风", en = "Through Draught" }, look = "Wind",
      des = {
        zh_cn = "狂风扫过敌阵中与自己同一列的敌人，造成{1}%伤害并减速。连刮五阵，便把人卷上半空。",
        en = "A gale along his own file of the enemy: {1}%, and slower. The fifth lifts them off their feet.",
      },
      cd = 14000, radius = 14, delay_logic = 0.9,
      effects = { Spell(Strike({
          Harm(Rising(12, 0.6)), Levitate { slow = 0.3, seconds = 3, stacks = 5, harm = 20, aloft = 1.2, fall = 50 },
        }, { trajectory = Kinds.Trajectory.VerticalEmbattle })) },
    },
  },
}
