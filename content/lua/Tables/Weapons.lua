-- The six old weapons of the realm. Two that belong together unlock one more skill.

local SAttribute = Kinds.SAttribute

Weapon {
  id = 1,
  name = { zh_cn = "风暴之刃", en = "Stormblade" },
  des = { zh_cn = "剑锋里困着一道闪电。", en = "A bolt of lightning has been caught in its edge since the old wars." },
  skill = {
    name = { zh_cn = "雷霆一击", en = "Thunderstroke" }, look = "Lightning",
    des = { zh_cn = "闪电劈向一小片敌人。", en = "Lightning strikes a small group of enemies." },
    cd = 24000, radius = 30, effects = { Blast(3, { Hurt(22) }) }, levAnalysis = HurtRises(0.6),
  },
}

Weapon {
  id = 2,
  name = { zh_cn = "烈日之弓", en = "Sunbow" },
  des = { zh_cn = "弓弦是一束清晨的阳光。", en = "Its string is a ray of the first morning sun." },
  skill = {
    name = { zh_cn = "晨光箭", en = "Arrow of Dawn" }, look = "Holy",
    des = { zh_cn = "重创一名敌人。", en = "Goes through whatever stands in its way, and hurts one enemy badly." },
    cd = 20000, radius = 40, effects = { Strike { Hurt(42) } }, levAnalysis = HurtRises(1),
  },
}

Weapon {
  id = 3,
  name = { zh_cn = "寒霜宝珠", en = "Frost Orb" },
  des = { zh_cn = "里面的雪从未停过。", en = "It has been snowing in there for a hundred years." },
  skill = {
    name = { zh_cn = "凛冬", en = "Deep Winter" }, look = "Frost",
    des = { zh_cn = "使一片区域内的敌人减速。", en = "Enemies in a wide place can hardly move their feet." },
    cd = 28000, radius = 30, effects = { Blast(6, { Hurt(6), Weaken(SAttribute.MoveSpeed, 50, 6) }) }, levAnalysis = HurtRises(0.2),
  },
}

Weapon {
  id = 4,
  name = { zh_cn = "战争号角", en = "Horn of War" },
  des = { zh_cn = "听过它的人都会站得更直。", en = "Whoever hears it stands a little straighter." },
  skill = {
    name = { zh_cn = "集结", en = "Rally" },
    des = { zh_cn = "友军的攻击提高。", en = "Friends around strike harder." },
    cd = 26000, radius = 20,
    effects = { BlessAround(8, { Strengthen(SAttribute.ATK, 20, 8) }) },
  },
}

Weapon {
  id = 5,
  name = { zh_cn = "铁壁之盾", en = "Ironwall" },
  des = { zh_cn = "一座城墙，刚好能用一只手举起。", en = "A city wall, just light enough for one arm." },
  skill = {
    name = { zh_cn = "坚不可摧", en = "Not One Step" },
    des = { zh_cn = "护盾为友军吸收伤害。", en = "A shield takes the next blows for the friends behind it." },
    cd = 30000, radius = 20,
    effects = { BlessAround(6, { Shield(300, 8) }) },
  },
}

Weapon {
  id = 6,
  name = { zh_cn = "凤凰之羽", en = "Phoenix Feather" },
  des = { zh_cn = "它烧了一千次，也重生了一千次。", en = "It has burned a thousand times, and grown back a thousand and one." },
  skill = {
    name = { zh_cn = "浴火重生", en = "From the Ashes" },
    des = { zh_cn = "友军逐渐恢复生命。", en = "Friends around recover, second by second." },
    cd = 32000, radius = 20,
    effects = { BlessAround(8, { Recover(3, 6) }) },
  },
}

-- Which weapons belong together, and what they do then

Combo {
  weapon1 = 1, weapon2 = 2,
  skill = {
    name = { zh_cn = "日光风暴", en = "Storm in the Sun" }, look = "Lightning",
    des = { zh_cn = "闪电与阳光一同落下。", en = "Lightning and sunlight fall together." },
    cd = 40000, radius = 40, effects = { Blast(6, { Hurt(36) }) },
  },
}

Combo {
  weapon1 = 3, weapon2 = 6,
  skill = {
    name = { zh_cn = "冰火同源", en = "Ice and Ember" }, look = "Frost",
    des = { zh_cn = "敌人先被冻住，再被灼烧。", en = "First they freeze, then they burn." },
    cd = 40000, radius = 30, effects = { Blast(6, { Hurt(14), Stun(1.5, 1), Scorch(3, 5) }) },
  },
}

Combo {
  weapon1 = 4, weapon2 = 5,
  skill = {
    name = { zh_cn = "永不陷落", en = "The City Stands" },
    des = { zh_cn = "全军得到护盾和勇气。", en = "The whole army is given a shield, and heart." },
    cd = 45000, radius = 30,
    effects = { BlessAround(14, { Shield(250, 10), Strengthen(SAttribute.ATK, 15, 10) }) },
  },
}
