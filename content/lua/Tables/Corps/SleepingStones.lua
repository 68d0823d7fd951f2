-- Golems with high defence, who deal more damage after the loss of a human troop.

Corps {
  id = 204, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "沉睡之石", en = "Sleeping Stones" },
  des = { zh_cn = "请不要坐在上面。", en = "Please do not sit on them." },

  soldier = {
    figure = "golem", scriptName = "CBehemoth", hp = 5250, atk = 200, def = 260, mDef = 30, speed = 2.2, atkSpeed = 2.3,
    radius = 1.1, collisionRadius = 1.1, height = 3.1, moveCollision = 46, stopCollision = 50,
  },
  leader = { leader = 2, hp = 10500, atk = 230, scale = 1.2 },

  attack = {
    name = { zh_cn = "石拳", en = "Fist of Stone" },
    des = { zh_cn = "重击一名敌人。", en = "Strikes one enemy." },
    radius = 1.4, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "山崩", en = "Landslide" }, look = "Quake", warns = true,
      des = {
        zh_cn = "对周围的敌人造成{1}%伤害，并将其震晕；落石裹在身上，使自己更坚硬。",
        en = "Hurts all around for {1}%, and stuns them. The rubble makes him harder.",
      },
      cd = 18000, radius = 2.5, skillPriority = 1,
      effects = {
        Followed(Erupting(Blast(3, { Harm(Rising(90, 5)), Stun(1.5), CallBack(10204001) }, { acount = 6 })), On.CallBack,
          Bless { ReduceHarmTaken(15, 5) }),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "树根抱石", en = "Held by Roots" },
      des = { zh_cn = "己方每多一支森林部队，防御提高{1}。", en = "Each other troop of the forest beside them adds {1} to their defence." },
      results = { DefencePerTroop(Kinds.Army_Race.Army_Forest, Rising(12, 1)) },
    },
    {
      name = { zh_cn = "石头记得", en = "Stones Remember" }, look = "Roar",
      des = {
        zh_cn = "每当己方一支王国部队覆灭，攻击提高{1}%，持续20秒。",
        en = "When they lose a troop of the realm, they strike {1}% harder for 20 seconds.",
      },
      results = {
        OnTroopLost(Kinds.Army_Race.Army_Human, Bless { Shown("Enraged", Strengthen(Kinds.SAttribute.ATK, Rising(50, 1.5), 20)) }),
      },
    },
  },
}
