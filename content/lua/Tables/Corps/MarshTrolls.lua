-- They throw what they have: axes, stones, sometimes each other.

Corps {
  id = 403, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Orcs, formation = 1, count = 24,
  name = { zh_cn = "沼泽巨魔", en = "Marsh Trolls" },
  des = { zh_cn = "断了的手臂，过两天又长出来。", en = "A lost arm grows back by the end of the week." },

  soldier = {
    modeName = "archer", scriptName = "CTroll", hp = 1050, atk = 110, def = 80, utype = 2, speed = 3.6, atkSpeed = 1.7,
    height = 2.2, hpHeight = 2.7,
  },
  leader = { leader = 1, hp = 2300, atk = 145, scale = 1.2 },

  attack = {
    name = { zh_cn = "飞斧", en = "Thrown Axe" },
    des = { zh_cn = "向一名敌人掷斧。", en = "Throws an axe at one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Strike({ Harm(100) }, { projectile = "Axe", trajectory = Kinds.Trajectory.Bullet }) },
  },
  skills = {
    {
      name = { zh_cn = "毒斧", en = "Poisoned Axe" },
      des = { zh_cn = "使敌人减速并持续失血。", en = "Slows the enemy, who goes on bleeding." },
      cd = 9000, radius = 10,
      effects = {
        Strike({ Harm(110), Weaken(Kinds.SAttribute.MoveSpeed, 25, 5) },
          { projectile = "Axe", trajectory = Kinds.Trajectory.Bullet, sequelaes = { Bleed(0.2, 5) } }),
      },
      levAnalysis = HarmRises(1, 4) .. "&uid:{1}:sequelaes:sequelaeid:6:percent:-0.01",
    },
  },
  passives = {
    {
      name = { zh_cn = "再生", en = "It Grows Back" },
      des = { zh_cn = "每秒恢复生命。", en = "Heals every second." },
      results = { { prType = Kinds.PassiveResultsType.Result_Recover_HP, intervalTime = 1, percent = 0.012 } },
      levAnalysis = "rid:{1}:percent:0.0005",
    },
  },
}
