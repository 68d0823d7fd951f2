-- The player's weapons, and the combos: a skill that a pair of weapons unlocks when both are cast within COMBO_SECONDS of each other.
-- "Auto" casts each weapon as soon as its cooldown "cd" is over. The cooldowns of a pair differ by 4.5 to 6 seconds, so Auto hardly ever
-- triggers a combo. A player can, by casting both in turn, or by holding the first back. "bench -- road hands" measures both.
-- Rising(first, step) adds the step 29 times up to a weapon's last level (levels from 11 on count twice), and 19 times up to a combo's. No
-- percentage may exceed 100 there, or the last levels would have no effect. The texts say "up to", since armour reduces the damage, and
-- giants lose a smaller part of their health.

local SAttribute = Kinds.SAttribute

Weapon {
  id = 1, icon = "sword",
  name = { zh_cn = "风暴之刃", en = "Stormblade" },
  des = { zh_cn = "剑锋里困着一道闪电。", en = "A bolt of lightning has been caught in its edge since the old wars." },
  skill = {
    name = { zh_cn = "雷霆一击", en = "Thunderstroke" },
    des = {
      zh_cn = "闪电劈向一小片敌人，最多夺走{1}%的生命。",
      en = "Lightning takes up to {1}% of their health from a small group of enemies.",
    },
    cd = 15500, look = "Lightning", autoTarget = AutoTarget.SturdiestEnemy,
    effects = { Blast(3.5, { HarmByCappedHealth(Rising(50, 1.7)) }) },
  },
}

Weapon {
  id = 2, icon = "bow",
  name = { zh_cn = "烈日之弓", en = "Sunbow" },
  des = { zh_cn = "弓弦是一束清晨的阳光。", en = "Its string is a ray of the first morning sun." },
  skill = {
    name = { zh_cn = "晨光箭", en = "Arrow of Dawn" },
    des = {
      zh_cn = "一支光箭横穿战场，最多夺走沿途所有敌人{1}%的生命。",
      en = "An arrow of light crosses the field, and takes up to {1}% of their health from all in its way.",
    },
    cd = 20000, autoTarget = AutoTarget.SturdiestEnemy, delay_logic = 0.1, delay_shakeTime = 0.7,
    -- The projectile starts at the commander's line; the target marker shows its path.
    isBehined = 1, rect = 9004, collectionAnchors = Kinds.CollectionAnchors.Center,
    effects = {
      PiercingProjectile({ summonedObjectMode = "Sunbeam", speed = 40, lifeTime = 3, sradius = 2 },
        Strike({ HarmByCappedHealth(Rising(48, 1.7)) }, { look = "Holy" })),
    },
  },
}

Weapon {
  id = 3, icon = "orb",
  name = { zh_cn = "寒霜宝珠", en = "Frost Orb" },
  des = { zh_cn = "里面的雪从未停过。", en = "It has been snowing in there for a hundred years." },
  skill = {
    name = { zh_cn = "凛冬", en = "Deep Winter" },
    des = {
      zh_cn = "冻伤一大片敌人，最多夺走{1}%的生命，并使其减速50%，持续6秒。",
      en = "Takes up to {1}% of their health from the enemies in a wide place, and halves their speed for 6 seconds.",
    },
    cd = 26500, look = "Frost", autoTarget = AutoTarget.SturdiestEnemy,
    effects = { Blast(6, { HarmByCappedHealth(Rising(38, 2)), Slow(50, 6) }) },
  },
}

Weapon {
  id = 4, icon = "horn",
  name = { zh_cn = "战争号角", en = "Horn of War" },
  des = { zh_cn = "听过它的人都会站得更直。", en = "Whoever hears it stands a little straighter." },
  skill = {
    name = { zh_cn = "集结", en = "Rally" },
    des = {
      zh_cn = "范围内友军的攻击提高{1}%，持续12秒。",
      en = "Friends who hear it strike {1}% harder for 12 seconds.",
    },
    cd = 20000, effects = { BlessAround(9, { Strengthen(SAttribute.ATK, Rising(130, 4), 12) }) },
  },
}

Weapon {
  id = 5, icon = "shield",
  name = { zh_cn = "铁壁之盾", en = "Ironwall" },
  des = { zh_cn = "一座城墙，刚好能用一只手举起。", en = "A city wall, just light enough for one arm." },
  skill = {
    name = { zh_cn = "坚不可摧", en = "Not One Step" },
    des = {
      zh_cn = "护盾在10秒内为范围内的友军各吸收{1}点伤害。",
      en = "For 10 seconds a shield takes the next {1} points of harm for each friend behind it.",
    },
    cd = 26000, effects = { BlessAround(9, { Shield(Rising(1250, 200), 10) }) },
  },
}

Weapon {
  id = 6, icon = "fire",
  name = { zh_cn = "凤凰之羽", en = "Phoenix Feather" },
  des = { zh_cn = "它烧了一千次，也重生了一千次。", en = "It has burned a thousand times, and grown back a thousand and one." },
  skill = {
    name = { zh_cn = "浴火重生", en = "From the Ashes" },
    des = {
      zh_cn = "范围内的友军恢复六次生命，每次{1}%，队长加倍。",
      en = "Friends around recover {1}% of their health, six times over. Leaders recover twice that.",
    },
    cd = 20500, autoTarget = AutoTarget.WeakestFriend, effects = { BlessAround(8, { Recover(Rising(5, 0.6), 5) }) },
  },
}

-- Combos. Their level is the lower one of their two weapons.

Combo {
  weapon1 = 1, weapon2 = 2,
  skill = {
    name = { zh_cn = "日光风暴", en = "Storm in the Sun" },
    des = {
      zh_cn = "后一件武器瞄准之处阳光普照，最多夺走{1}%的生命；闪电从那里跳过十五名敌人，各夺走{2}%。",
      en = "Where you aimed last, sunlight takes up to {1}% of the enemies' health, and lightning {2}% from fifteen.",
    },
    autoTarget = AutoTarget.LastWeaponTarget, intervalTime = 0.25,
    effects = {
      Blast(4.5, { HarmByCappedHealth(Rising(60, 2)) }, { look = "Holy" }),
      Leaping(15, 5, Strike({ HarmByCappedHealth(Rising(50, 2)) }, { look = "Lightning" })),
    },
  },
}

Combo {
  weapon1 = 3, weapon2 = 6,
  skill = {
    name = { zh_cn = "冰火同源", en = "Ice and Ember" },
    des = {
      zh_cn = "敌方最大的部队整队先被冻住4秒，再被灼烧，最多失去{1}%的生命。",
      en = "The whole of the enemy's largest troop freezes for 4 seconds, then burns, and loses up to {1}% of its health.",
    },
    intervalTime = 2,
    -- A troop may be scattered, so the effect is shown on each of its soldiers.
    effects = {
      AtTroop(Strike({ Freeze(4) }, { look = "Frost", modeName = "IceCall", endMode = "IceHit" })),
      AtTroop(Strike({ HarmByCappedHealth(Rising(65, 1.8)) }, { look = "Fire", modeName = "EmberCall", endMode = "EmberHit" })),
    },
  },
}

Combo {
  weapon1 = 4, weapon2 = 5,
  skill = {
    name = { zh_cn = "永不陷落", en = "The City Stands" },
    des = {
      zh_cn = "全军每人获得护盾，在10秒内吸收{1}点伤害；每次施放，我军士气略升，敌军士气略降。",
      en = "For 10 seconds a shield takes {1} points of harm for every friend. Their spirits rise a little, the enemy's sink.",
    },
    effects = {
      With({ modeName = "CityStands", target = Kinds.STarget.Custom },
        Everywhere({ Shield(Rising(300, 70), 10), Encourage(1) }, { Dishearten(1) })),
    },
  },
}
