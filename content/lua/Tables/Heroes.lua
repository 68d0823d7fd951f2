-- The heroes who can lead the army.

local SAttribute = Kinds.SAttribute

Hero {
  id = 1, figure = "hero_captain", light = "DawnLight",
  name = { zh_cn = "罗兰队长", en = "Captain Roland" },
  des = { zh_cn = "他总是第一个冲锋，最后一个撤退。", en = "First to charge, last to leave. His soldiers would follow him anywhere, and often have to." },
  skill = {
    name = { zh_cn = "风暴战旗", en = "Stormbanner" },
    des = { zh_cn = "前线友军的攻击提高50%，持续8秒。", en = "Friends at the front strike 50% harder for 8 seconds." },
    effects = { BlessAround(9, { Strengthen(SAttribute.ATK, 50, 8) }) },
  },
}

Hero {
  id = 2, figure = "hero_sorceress", light = "StarLight",
  name = { zh_cn = "莱拉女巫", en = "Sorceress Lyra" },
  des = { zh_cn = "她能读懂星辰，却读不懂地图。", en = "She reads the stars like others read a letter. Maps give her trouble." },
  skill = {
    name = { zh_cn = "陨星", en = "Fallen Star" },
    des = { zh_cn = "一颗星辰坠落在敌阵中，重创并灼烧落点周围的敌人。", en = "A star comes down among the enemy, and what it hits goes on burning." },
    look = "Meteor", autoTarget = AutoTarget.SturdiestEnemy, effects = { Blast(3.5, { HarmByCappedHealth(75), BurnPoints(30, 4) }) },
  },
}

Hero {
  id = 3, figure = "hero_chieftain", light = "EmberLight",
  name = { zh_cn = "戈拉克酋长", en = "Chieftain Gorak" },
  des = { zh_cn = "他的鼓声比他的斧头更令人胆寒。", en = "His axe is feared. His drums are feared more." },
  skill = {
    name = { zh_cn = "战鼓震地", en = "Deep Drums" },
    des = {
      zh_cn = "震伤敌方最大的部队及其周围的敌人，并使其眩晕2秒。",
      en = "The ground shakes under the enemy's largest troop: all there are hurt, and stunned for 2 seconds.",
    },
    look = "Quake", effects = { Blast(6, { HarmByCappedHealth(30), Stun(2, 1) }) },
  },
}

Hero {
  id = 4, figure = "hero_ranger",
  name = { zh_cn = "守林人希尔薇", en = "Warden Sylvi" },
  des = { zh_cn = "她很少开口，她的箭替她说话。", en = "She seldom speaks. Her arrows have said it all by then." },
  skill = {
    name = { zh_cn = "九箭齐发", en = "Nine Arrows" },
    des = {
      zh_cn = "九支巨箭并排飞出，各自射中路上的第一名敌人，并伤及周围。",
      en = "Nine great arrows fly side by side. Each strikes the first enemy in its way, and those around him.",
    },
    look = "Arrows", effectMode = "GreatBow", shake = SkillVisuals.Shake(6, true), delay_shakeTime = 0.9,
    rect = 9022, collectionAnchors = Kinds.CollectionAnchors.Center,
    effects = {
      ParallelProjectiles(9, { summonedObjectMode = "GreatArrow", speed = 40, lifeTime = 3, sradius = 1.2, scale = 3 },
        Blast(3, { HarmByCappedHealth(30) }, { endMode = "GreatArrowHit" })),
    },
  },
}

Hero {
  id = 5, figure = "hero_thane",
  name = { zh_cn = "领主波林", en = "Thane Borin" },
  des = { zh_cn = "他从未丢过一座城门，也从未让过一杯酒。", en = "He has never given up a gate, a friend or an argument." },
  skill = {
    name = { zh_cn = "山岳之誓", en = "Mountain Oath" },
    des = { zh_cn = "前线友军的防御提高100%，持续10秒。", en = "Friends at the front have twice the defence for 10 seconds." },
    effects = { BlessAround(9, { Strengthen(SAttribute.DEF, 100, 10) }) },
  },
}
