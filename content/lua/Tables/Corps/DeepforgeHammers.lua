-- Dwarves: slow melee fighters who break shields and armour.

-- Follows the leader. There is only one at a time, and another cast just extends its duration.
local forgeHeat = Totem(10, 2, BlessAround(3, { Refreshing(Strengthen(Kinds.SAttribute.DEF, Rising(15, 0.8), 2.5)) }), {
  summonID = 1, moveType = 1,
})

Corps {
  id = 102, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "深炉铁锤", en = "Deepforge Hammers" },
  des = { zh_cn = "矮人的规矩：先砸盾，再砸人。", en = "The dwarven way: first the shield, then the man behind it." },

  soldier = {
    figure = "dwarf", scriptName = "CDwarf", hp = 1130, atk = 110, def = 150, speed = 3, atkSpeed = 1.8,
    height = 2.1, moveCollision = 28, stopCollision = 32,
  },
  leader = { leader = 1, hp = 2650, atk = 140, scale = 1.2 },

  attack = {
    name = { zh_cn = "抡锤", en = "Hammer Swing" },
    des = { zh_cn = "重击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "碎甲", en = "Break Armour" }, look = "Quake",
      des = {
        zh_cn = "先打碎敌人的护盾，再造成{1}%伤害，使其防御降低{2}%，持续6秒。",
        en = "Breaks any shield, strikes for {1}%, and lowers the defence by {2}% for 6 seconds.",
      },
      cd = 8000, radius = 1.5,
      effects = {
        Strike { Dispel(Kinds.SBuffType.SBuffType_Shield_Real), Harm(Rising(130, 4)), Weaken(Kinds.SAttribute.DEF, Rising(25, 0.8), 6) },
      },
    },
    {
      name = { zh_cn = "撼地", en = "Shake the Ground" }, look = "Quake",
      des = { zh_cn = "震击周围的敌人，造成{1}%伤害，使其减速。", en = "Strikes all around for {1}%, and slows them." },
      cd = 16000, radius = 2.5, skillPriority = 1,
      effects = { Blast(2.5, { Harm(Rising(110, 5)), Weaken(Kinds.SAttribute.MoveSpeed, 30, 4) }) },
    },
    {
      name = { zh_cn = "炉火不熄", en = "Forge Heat" }, leaderOnly = true,
      des = {
        zh_cn = "炉温跟随着队长，使身边友军的防御提高{1}%。",
        en = "The heat of their leader's forge gives friends near him {1}% more defence.",
      },
      cd = 9000, radius = 3,
      effects = { forgeHeat },
    },
  },
  passives = {
    {
      name = { zh_cn = "以锤还锤", en = "Blow for Blow" }, look = "Steel",
      des = {
        zh_cn = "受到近战攻击时有机会立刻还击，造成{1}%伤害。",
        en = "May strike back at once, for {1}%, at who strikes him by hand.",
      },
      results = { StrikesBack(0.25, 3, Strike { Harm(Rising(50, 2)) }) },
    },
    {
      name = { zh_cn = "最后的火药", en = "The Last Powder" }, look = "Fire",
      des = { zh_cn = "倒下时火药袋炸开，灼伤周围的敌人。", en = "When he falls, his powder horn goes off among the enemies around him." },
      results = { AfterDeath(1, Blast(1.8, { Harm(40) }, { acount = 4 })) },
    },
  },
}
