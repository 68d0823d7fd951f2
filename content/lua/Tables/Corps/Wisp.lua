-- The light that a dead Lantern Wraith leaves behind, which continues to fight.

Corps {
  id = 551, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Ghost, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "磷光", en = "Wisp" },
  des = { zh_cn = "一点不肯熄灭的火。", en = "A flame that will not go out." },

  soldier = {
    figure = "wisp", scriptName = "CSpirit", hp = 400, atk = 90, def = 150, mDef = 30, speed = 5, atkSpeed = 1.2, height = 2.2,
  },
  leader = {},

  attack = {
    name = { zh_cn = "灼烧", en = "Singe" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Spell(Strike({ Harm(100) }, { look = "Frost" })) },
  },
  skills = {},
}
