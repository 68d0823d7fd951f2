-- Fast badgers with little defence. They cause bleeding, and deal more damage to bleeding enemies.

Corps {
  id = 104, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Forest, formation = 1, count = 24,
  name = { zh_cn = "荆棘獾", en = "Bramble Badgers" },
  des = { zh_cn = "有人踩了它们的洞。它们不问是谁。", en = "Somebody has trodden on their sett. They do not ask who." },

  soldier = { figure = "badger", scriptName = "CWerewolf", hp = 1000, atk = 90, def = 70, speed = 4.2, atkSpeed = 1.2, height = 2.1 },
  leader = { leader = 1, hp = 2300, atk = 120, scale = 1.25 },

  attack = {
    name = { zh_cn = "铁爪", en = "Iron Claws" },
    des = { zh_cn = "抓击一名敌人。", en = "Claws one enemy." },
    radius = 1.1, actionName = "Attack", delay_logic = 0.3,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "撕扯", en = "Rend" }, look = "Blood",
      des = {
        zh_cn = "撕开一名敌人，造成{1}%伤害，使其流血6秒。",
        en = "Tears at one enemy for {1}%, and leaves him bleeding for 6 seconds.",
      },
      cd = 8000, radius = 1.5,
      effects = { Strike { Harm(Rising(100, 5)), Bleed(15, 6) } },
    },
  },
  passives = {
    {
      name = { zh_cn = "咬住不放", en = "No Letting Go" },
      des = {
        zh_cn = "普通攻击命中生命低于一半的敌人后，攻速提高{1}%，持续3秒。",
        en = "A common attack on one below half his health makes them {1}% faster for 3 seconds.",
      },
      results = { OnHittingTheWounded(50, Bless { Refreshing(SpeedUpAttacks(Rising(30, 1), 3)) }) },
    },
    {
      name = { zh_cn = "越咬越深", en = "Deeper Still" },
      des = {
        zh_cn = "普通攻击撕开流血的伤口，额外造成{1}%伤害。",
        en = "Each common attack on one who bleeds tears the wound open, for {1}% more.",
      },
      results = { OnEveryHit { HarmBleeding(Rising(30, 1.5)) } },
    },
  },
}
