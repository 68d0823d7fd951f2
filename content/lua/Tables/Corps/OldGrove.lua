-- Walking trees that hold enemies in place and protect the friends around them.

Corps {
  id = 203, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "古林守卫", en = "Old Grove" },
  des = { zh_cn = "他们站了三百年，今天想走一走。", en = "They have stood for three hundred years. Today they feel like a walk." },

  soldier = {
    figure = "treant", scriptName = "CTreant", hp = 3700, atk = 115, def = 200, mDef = 40, speed = 2.4, atkSpeed = 2.2,
    radius = 1.1, collisionRadius = 1.1, height = 4.8, moveCollision = 44, stopCollision = 48,
  },
  leader = { leader = 2, hp = 7600, atk = 170, scale = 1.2 },

  attack = {
    name = { zh_cn = "挥枝", en = "Sweeping Branch" },
    des = { zh_cn = "横扫面前的敌人。", en = "Sweeps away those before him." },
    radius = 2, actionName = "Attack",
    effects = { Blast(1.8, { Harm(100) }, { acount = 3 }) },
  },
  skills = {
    {
      name = { zh_cn = "缠绕", en = "Roots" }, look = "Nature",
      des = {
        zh_cn = "缠住远处的敌人，造成{1}%伤害，每缠住一人便恢复少许生命。",
        en = "Roots hold a group of enemies, for {1}%, and each of them feeds the tree.",
      },
      cd = 16000, radius = 9,
      effects = {
        Followed(Erupting(Spell(Blast(3, { Harm(Rising(50, 4)), Stun(1.2), CallBack(10203001) }, { acount = 4 }))), On.CallBack,
          Bless { HealByMaxHealth(1) }),
      },
    },
    {
      name = { zh_cn = "老树皮", en = "Old Bark" },
      des = {
        zh_cn = "树皮挡下{1}点伤害；被打碎时，碎片刺伤周围的敌人。",
        en = "Takes the next {1} points of harm. When it breaks, splinters hit those around.",
      },
      cd = 13000, radius = 3, skillPriority = 1,
      effects = {
        Followed(Bless { Shield(Rising(300, 25), 10) }, On.ShieldBroken,
          Erupting(Blast(2.5, { Harm(60) }, { acount = 5, look = "Nature" }))),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "晨露", en = "Morning Dew" },
      des = { zh_cn = "每两秒恢复{1}%生命。", en = "Heals {1}% of its health every two seconds." },
      results = { Regenerates(Rising(1, 0.1), 2) },
    },
    {
      name = { zh_cn = "树荫", en = "Shade" },
      des = { zh_cn = "树荫下的友军受到施法者的伤害降低{1}%。", en = "Casters do {1}% less harm to friends under their branches." },
      results = {
        Aura(BlessAround(4, {
          Shown("null", Refreshing(ReduceHarmFrom(Kinds.Army_Type.Army_Magic, Rising(12, 0.4), 1.5))),
        }, { acount = 8 })),
      },
    },
  },
}
