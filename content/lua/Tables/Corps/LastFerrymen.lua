-- Casters that start weak and get stronger with every death near them.

Corps {
  id = 505, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Ghost, formation = 3, count = 11,
  name = { zh_cn = "末渡船夫", en = "Last Ferrymen" },
  des = { zh_cn = "他们从不赶时间。每个人迟早都要过河。", en = "They never hurry. Everybody crosses sooner or later." },

  soldier = {
    figure = "ferryman", scriptName = "CAnubis", hp = 1750, atk = 190, def = 80, mDef = 140, utype = 2, speed = 3, atkSpeed = 1.9,
    height = 3.2,
  },
  leader = { leader = 1, hp = 3500, atk = 250, scale = 1.15 },

  attack = {
    name = { zh_cn = "冷灯", en = "Cold Lantern" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Shade") },
  },
  skills = {
    {
      name = { zh_cn = "点名", en = "Call Aboard" },
      des = {
        zh_cn = "重创最虚弱的敌人，造成{1}%伤害，船资越多越重。丧钟有时为对方而鸣。",
        en = "Strikes the weakest enemy for {1}%, more for every fare. The knell may toll for him.",
      },
      cd = 9000, radius = 11, destinationType = Kinds.DesType.Enemy_MinHp, delay_logic = 0.8,
      effects = { Spell(Strike { Judge(Rising(150, 8)), Sometimes(0.3, NotifySender()) }, "Shade") },
    },
  },
  passives = {
    {
      name = { zh_cn = "船资", en = "Fare" },
      des = {
        zh_cn = "附近每倒下一人，不论敌我，攻击提高3%，点名的伤害增加{1}点。",
        en = "Every death nearby adds 3% to their attack, and {1} points to Call Aboard.",
      },
      results = { OnDeathNear(12, Bless { ReapSoul(3, Rising(6, 1)) }) },
    },
    {
      name = { zh_cn = "丧钟", en = "Knell" }, look = "Shadow",
      des = {
        zh_cn = "倒下时钟声响起，对周围的敌人造成{1}%伤害，并吓退他们。",
        en = "Where one falls, a bell hurts all enemies around for {1}%, and frightens them.",
      },
      results = { OnDeath(Spell(Blast(3.5, { Harm(Rising(80, 4)), Frighten(1.5) }, { acount = 5 }))) },
    },
  },
}
