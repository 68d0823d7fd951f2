-- Boss: an undead king who attacks at any distance, summons Lantern Wraiths, and frightens the enemies around him when his shield breaks.

Corps {
  id = 553, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Ghost, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "不眠之王", en = "Sleepless King" },
  des = { zh_cn = "他已经一千年没有起身了，也不打算为你破例。", en = "He has not risen for a thousand years, and will not begin for you." },

  soldier = {
    figure = "throne", scriptName = "CSoulKing", hp = 36000, atk = 360, def = 160, mDef = 200, utype = 2, atkSpeed = 2.4, guardDis = 80,
    radius = 2.2, collisionRadius = 2.2, height = 7, moveCollision = 50, stopCollision = 50,
  },
  leader = { leader = 4 },

  attack = {
    name = { zh_cn = "敕令", en = "Decree" }, look = "Shadow",
    des = { zh_cn = "无论多远，击中一小群敌人。", en = "Strikes a small group of enemies, however far away." },
    radius = 80, actionName = "Attack",
    effects = {
      Spell(Blast(1.8, { Harm(100) }, {
        acount = 4, modeName = "ShadowBurst", modeResScale = 0.6, sustainTime = 2, target = Kinds.STarget.Other,
      })),
    },
  },
  skills = {
    {
      name = { zh_cn = "亡魂之幕", en = "Veil of Subjects" },
      des = {
        zh_cn = "亡魂为他挡下伤害；幕被打破时，亡魂四散，吓住周围的敌人。",
        en = "The dead shield him. When the veil is torn they scatter, and terrify all around.",
      },
      cd = 14000, radius = 80, skillPriority = 1, actionName = "Skill_1",
      effects = { Followed(Bless { Shield(2000, 12) }, On.ShieldBroken, Spell(Blast(6, { Harm(60), Stun(1.5) }, { look = "Shadow" }))) },
    },
    {
      name = { zh_cn = "征召", en = "The Levy" },
      des = { zh_cn = "唤起一队提灯幽魂，作战15秒。", en = "Lantern Wraiths rise, and fight for 15 seconds." },
      cd = 22000, radius = 80, utypeMini = Kinds.SkillsTypeMini.Summon,
      effects = { Summon { baseCorpsID = 550, hpParam = 0.3, atkParam = 0.4, lifeTime = 15 } },
    },
  },
}
