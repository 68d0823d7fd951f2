-- Boss: a burning boar that summons piglets (Charcoal Litter) and lets fire burst from them.

Corps {
  id = 351, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Hell, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "炭火母彘", en = "Charcoal Sow" },
  des = { zh_cn = "看见一只冒烟的小猪，千万别去摸。", en = "If you see a piglet that smokes, do not pet it." },

  soldier = {
    figure = "boar", scriptName = "CPyroar", hp = 30000, atk = 420, def = 150, mDef = 120, speed = 4.4, atkSpeed = 1.7, scale = 1.9,
    radius = 1.8, collisionRadius = 1.8, height = 4.4, moveCollision = 50, stopCollision = 50,
  },
  leader = { leader = 4 },

  attack = {
    name = { zh_cn = "獠牙", en = "Tusks" },
    des = { zh_cn = "挑伤面前的敌人。", en = "Gores those before her." },
    radius = 1.8, actionName = "Attack",
    effects = { Blast(1.6, { Harm(100) }, { acount = 3 }) },
  },
  skills = {
    {
      name = { zh_cn = "唤崽", en = "Call the Litter" },
      des = { zh_cn = "唤来一窝小猪。", en = "Her litter comes running." },
      cd = 14000, radius = 20, skillPriority = 2, utypeMini = Kinds.SkillsTypeMini.Summon, actionName = "Skill_1",
      effects = { Summon { baseCorpsID = 352 } },
    },
    {
      name = { zh_cn = "煽风点火", en = "Fan the Embers" }, look = "Fire",
      des = {
        zh_cn = "每只小猪脚下都爆出火焰，烧伤周围的敌人。",
        en = "Fire bursts from each of her young, and burns the enemies around it.",
      },
      cd = 8000, radius = 20, actionName = "Skill_1",
      effects = { With({ nocuity = Kinds.Nocuity.Friendly }, ForSummoned(Erupting(Spell(Blast(2, { Harm(35) }, { acount = 3 }))))) },
    },
  },
  passives = {
    Headlong(351),
  },
}
