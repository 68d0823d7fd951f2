-- Monsters of the ruins: great apes that push enemies back.

Corps {
  id = 250, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 5, isEnemyOnly = true,
  name = { zh_cn = "岩岭巨猿", en = "Crag Apes" },
  des = { zh_cn = "它们先捶自己的胸，再捶你的。", en = "First they beat their own chests, then yours." },

  soldier = {
    figure = "ape", scriptName = "CApes", hp = 5200, atk = 300, def = 130, speed = 4, atkSpeed = 1.8,
    radius = 1.1, collisionRadius = 1.1, height = 3.6, moveCollision = 44, stopCollision = 44,
  },
  leader = { leader = 2, hp = 10000, atk = 380, scale = 1.2 },

  attack = {
    name = { zh_cn = "双拳", en = "Both Fists" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.5, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "擂地", en = "Pound the Ground" }, look = "Quake",
      des = { zh_cn = "把面前的敌人震退。", en = "Throws back those before him." },
      cd = 11000, radius = 2, delay_logic = 0.75,
      effects = { Erupting(Blast(2.2, { Harm(110), KnockBack(2) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "捶胸", en = "Chest Drum" }, look = "Roar", isProfession = true,
      des = { zh_cn = "攻击提高6秒。", en = "Raises his attack for 6 seconds." },
      cd = 16000, radius = 3, actionName = "Skill_1",
      effects = { Bless { Strengthen(Kinds.SAttribute.ATK, 30, 6) } },
    },
  },
}
