-- Boss: a white wolf that summons the Winter Pack and gets stronger with each of its wolves.

Corps {
  id = 353, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Forest, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "凛冬狼王", en = "Winter King" },
  des = { zh_cn = "他一嚎，整座森林都回答。", en = "When he howls, the whole forest answers." },

  soldier = {
    figure = "wolfking", scriptName = "CWolfKing", hp = 27000, atk = 340, def = 120, mDef = 120, speed = 6, atkSpeed = 1.2, scale = 1.8,
    radius = 1.6, collisionRadius = 1.6, height = 4.4, moveCollision = 50, stopCollision = 48,
  },
  leader = { leader = 4 },

  attack = {
    name = { zh_cn = "霜牙", en = "Fangs of Frost" },
    des = { zh_cn = "撕咬面前的敌人。", en = "Bites those before him." },
    radius = 1.8, actionName = "Attack",
    effects = { Blast(1.3, { Harm(100) }, { acount = 2 }) },
  },
  skills = {
    {
      name = { zh_cn = "长嚎", en = "The Long Howl" },
      des = { zh_cn = "唤来狼群。", en = "Calls his pack." },
      cd = 16000, radius = 20, skillPriority = 2, utypeMini = Kinds.SkillsTypeMini.Summon, actionName = "Skill_1",
      effects = { Summon { baseCorpsID = 354 } },
    },
    {
      name = { zh_cn = "围猎", en = "The Hunt Is Up" },
      des = { zh_cn = "他的狼群攻击更快，持续6秒。", en = "His wolves bite faster for 6 seconds." },
      cd = 9000, radius = 20, actionName = "Skill_1",
      effects = { ForSummoned(Bless { SpeedUpAttacks(40, 6) }) },
    },
  },
  passives = {
    Headlong(353),
    {
      name = { zh_cn = "狼群之力", en = "Strength of the Pack" },
      des = { zh_cn = "每只活着的狼使他的攻击提高一成。", en = "Each of his wolves that lives raises his attack by a tenth." },
      results = { { prType = Kinds.PassiveResultsType.Result_ADD_Attribute_By_ChildSummon_Count, percent = 0.1 } },
    },
  },
}
