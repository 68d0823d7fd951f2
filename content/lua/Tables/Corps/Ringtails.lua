-- Raccoons with slings, who get stronger until they are hurt, and so need protection.

local CHEEK = Kinds.Identifiers.RaccoonFast_Status

Corps {
  id = 409, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Forest, formation = 1, count = 24,
  name = { zh_cn = "环尾小贼", en = "Ringtails" },
  des = { zh_cn = "他们不要军饷。发饷之前就已经拿走了。", en = "They ask for no pay. They have taken it already." },

  soldier = {
    figure = "ringtail", scriptName = "CRaccoon", hp = 640, atk = 95, def = 50, utype = 2, speed = 4.4, atkSpeed = 1.3,
    scale = 0.8, radius = 0.45, collisionRadius = 0.45, height = 2.2,
  },
  leader = { leader = 1, hp = 1400, atk = 125, scale = 1 },

  attack = {
    name = { zh_cn = "掷坚果", en = "Hard Nut" },
    des = { zh_cn = "射击一名敌人。", en = "Slings at one enemy." },
    radius = 11, actionName = "Attack", delay_logic = 0.5,
    effects = { Shot("Nut", Strike { Harm(100) }) },
  },
  skills = {
    {
      name = { zh_cn = "胡椒包", en = "Bag of Pepper" }, look = "Wind",
      des = {
        zh_cn = "对一名敌人造成{1}%伤害，使其暂时睁不开眼。",
        en = "Hits one enemy for {1}%, who cannot see whom he strikes for a while.",
      },
      cd = 10000, radius = 11, delay_logic = 0.55,
      effects = { Shot("Nut", Strike { Harm(Rising(130, 6)), Blind(3) }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "得寸进尺", en = "Growing Cheek" },
      des = {
        zh_cn = "攻击一次次提高{1}%，最多四层；一受伤就全没了。",
        en = "Strikes {1}% harder, four times over, until somebody hurts him.",
      },
      results = {
        Every(3, Bless { Stacking(4, Marking(CHEEK, Strengthen(Kinds.SAttribute.ATK, Rising(10, 0.4), 60))) }),
        { prType = Kinds.PassiveResultsType.Restul_ADD_CleanAttribute, effect = Bless { Unmark(CHEEK) } },
      },
    },
  },
}
