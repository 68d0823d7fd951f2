-- Fighters with flails, who get faster with each attack on wounded enemies.

Corps {
  id = 105, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human, formation = 3, count = 11,
  name = { zh_cn = "铁笼苦修者", en = "Iron Penitents" },
  des = {
    zh_cn = "没人知道他们做过什么。受罚的却总是别人。",
    en = "Nobody knows what they have done. It is always others who pay for it.",
  },

  soldier = {
    figure = "penitent", scriptName = "CMars", hp = 2550, atk = 220, def = 80, speed = 3.3, atkSpeed = 2,
    radius = 0.65, collisionRadius = 0.65, height = 3.3, moveCollision = 30, stopCollision = 32,
  },
  leader = { leader = 1, hp = 5050, atk = 275, scale = 1.15 },

  attack = {
    name = { zh_cn = "链枷", en = "Flail" },
    des = { zh_cn = "重击一名敌人。", en = "Strikes one enemy." },
    radius = 1.7, actionName = "Attack", delay_logic = 0.48,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "抡圆", en = "Full Circle" }, look = "Slash",
      des = {
        zh_cn = "抡起链枷，对至多四名敌人造成{1}%伤害并将其击退。",
        en = "Swings the flail around for {1}%, and throws back up to four enemies.",
      },
      cd = 12000, radius = 2, actionTime_1 = 1.2, delay_logic = 0.55,
      effects = { Blast(2.2, { Harm(Rising(70, 4)), KnockBack(0.8) }, { acount = 4 }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "越转越快", en = "Momentum" },
      des = {
        zh_cn = "每次普通攻击命中受伤的敌人，攻击速度都会提高{1}%，至多四层。",
        en = "Each common attack on a wounded enemy makes him {1}% faster, up to four times.",
      },
      results = { OnHittingTheWounded(100, Bless { Stacking(4, SpeedUpAttacks(Rising(12, 1), 6)) }) },
    },
  },
}
