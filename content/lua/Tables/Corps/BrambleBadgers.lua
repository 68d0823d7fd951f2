-- Quick, thin-skinned, and the longer it takes the worse they get.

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
      des = { zh_cn = "撕开一名敌人，使其流血6秒。", en = "Tears at one enemy, who bleeds for 6 seconds." },
      cd = 8000, radius = 1.5,
      effects = { Strike { Harm(100), Bleed(15, 6) } },
      levAnalysis = HarmRises(1, 5),
    },
  },
  passives = {
    {
      name = { zh_cn = "咬住不放", en = "No Letting Go" },
      des = {
        zh_cn = "击中生命低于一半的敌人后，攻击速度提高3秒。",
        en = "Strikes faster for 3 seconds after hitting one who has less than half of his health.",
      },
      results = { OnHittingTheWounded(50, Bless { Refreshing(Hasten(30, 3)) }) },
      levAnalysis = ResultEffectRises(Kinds.SAttribute.ATKSpeed, 1, "offset"),
    },
    {
      name = { zh_cn = "血腥味", en = "Taste of Blood" },
      des = { zh_cn = "击中流血的敌人时恢复生命。", en = "Heals a little whenever he hits one who bleeds." },
      results = { OnHittingTheBleeding(Bless { Restore(2) }) },
      levAnalysis = ResultEffectRises(Kinds.SAttribute.HP, 0.05),
    },
  },
}
