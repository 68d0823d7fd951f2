-- Fire mages, whose damage grows with the number of sparks on their target.

local function spark()
  return Shown("null", Stacking(4, Kindle(4, 12)))
end

Corps {
  id = 501, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "余烬法会", en = "Ember Circle" },
  des = { zh_cn = "会长说：先瞄准，再念咒。新人总是记反。", en = "First aim, then speak, says the master. The novices always mix it up." },

  soldier = {
    figure = "firemage", scriptName = "CFireMage", hp = 600, atk = 100, def = 40, mDef = 150, utype = 2, speed = 3.2, atkSpeed = 1.9,
  },
  leader = { leader = 1, hp = 1400, atk = 140, scale = 1.15 },

  attack = {
    name = { zh_cn = "火花", en = "Spark" },
    des = { zh_cn = "射出火花，火花会在敌人身上越积越多。", en = "Throws a spark at one enemy, and it goes on glowing." },
    radius = 10, actionName = "Attack",
    effects = { Spell(Strike { Harm(100), spark() }, "Spark") },
  },
  skills = {
    {
      name = { zh_cn = "火球", en = "Fireball" }, look = "Fire",
      des = {
        zh_cn = "爆炸造成{1}%伤害，并点燃一片敌人。身上的火花越多，烧得越旺。",
        en = "Bursts for {1}%, and sets a group on fire: the more sparks on a man, the fiercer.",
      },
      cd = 11000, radius = 11, skillPriority = 1, delay_logic = 0.6,
      effects = { Spell(Blast(2.5, { Harm(Rising(140, 7)), spark(), Smoulder(Rising(8, 0.4), 4) }), "Fireball") },
    },
    {
      name = { zh_cn = "焰墙", en = "Wall of Flame" }, look = "Fire",
      des = { zh_cn = "大火蔓延，造成{1}%伤害，余烬久久不熄。", en = "A great fire for {1}%, and embers that glow for long." },
      cd = 24000, radius = 11, skillPriority = 2, delay_logic = 0.8, intervalTime = 1,
      effects = {
        Spell(Blast(4, { Harm(Rising(120, 6)) })),
        Totem(4, 1, Spell(Blast(3, { Harm(Rising(25, 1)) }, { modeName = "Embers" }))),
      },
    },
  },
}
