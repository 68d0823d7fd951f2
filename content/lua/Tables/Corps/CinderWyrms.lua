-- Riders on fire wyrms, who attack the back rank. A wyrm explodes when it dies.

Corps {
  id = 306, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Hell, formation = 2, count = 8,
  name = { zh_cn = "余烬飞龙骑", en = "Cinder Wyrms" },
  des = { zh_cn = "骑手都没有眉毛。", en = "None of their riders has eyebrows." },

  soldier = {
    figure = "wyrmrider", modeName = "20007", scriptName = "CDragonKnight", hp = 2150, atk = 215, def = 130, speed = 5.8, atkSpeed = 1.7,
    radius = 1.05, collisionRadius = 1.05, height = 3.9, moveCollision = 44, stopCollision = 34,
  },
  leader = { leader = 2, hp = 4200, atk = 250, scale = 1.15 },

  attack = {
    name = { zh_cn = "利爪", en = "Claws" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.7, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "燎原", en = "Trail of Cinders" }, look = "Fire",
      des = {
        zh_cn = "扑向护甲最薄的敌人，沿途造成{1}%伤害并点燃敌人，落地时火焰四溅。",
        en = "Dives at the thinnest armour, burns all on the way for {1}%, and lands in fire.",
      },
      cd = 13000, radius = 14, skillPriority = 2, moveType = Kinds.MoveType.Skill_Assault, actionName = "Skill_1", actionTime_3 = 0.5,
      destinationType = Kinds.DesType.Opposite_Troop_Unit_Require_LittleArmor,
      effects = {
        InPassing(Strike { Harm(Rising(40, 3)), Burn(10, 4) }),
        OnArrival(Blast(2, { Harm(70) }, { acount = 4 })),
        With({ nocuity = Kinds.Nocuity.Self }, Bless { Assaulting(50, 3) }),
        OnArrival(With({ nocuity = Kinds.Nocuity.Self }, Bless { Unmark(Kinds.Identifiers.Assault_Status) })),
      },
    },
  },
  passives = {
    Headlong(306),
    {
      name = { zh_cn = "最后的火", en = "The Last Fire" }, look = "Fire",
      des = {
        zh_cn = "第一波中，倒下的飞龙随后爆燃，造成{1}%伤害，骑手继续步战20秒。",
        en = "In the first wave, a fallen wyrm bursts for {1}%, and its rider fights on for 20 seconds.",
      },
      results = Unhorsed(Blast(3, { Harm(Rising(50, 3)), Burn(10, 3) })),
    },
  },
}
