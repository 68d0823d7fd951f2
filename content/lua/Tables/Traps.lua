-- Traps on the battlefield. A battle places a trap for one side: it harms that side's enemies and helps its soldiers.
--   traps = { Traps.Spikes(Battle.Camp.Enemy, -6, 4) }
-- Soldiers of both sides trigger it.

Traps = Strict("Traps.", {})

Traps.Spikes = Trap {
  id = 1, figure = "spikes", radius = 2.5, pause = 4,
  skill = {
    name = { zh_cn = "尖桩", en = "Stakes" },
    des = { zh_cn = "刺伤经过的敌人，并使其减速。", en = "Hurt the enemies who cross them, and slow them down." },
    look = "Blood", effects = { Blast(2.5, { HarmByMaxHealth(8), Weaken(Kinds.SAttribute.MoveSpeed, 40, 3) }) },
  },
}

Traps.Powder = Trap {
  id = 2, figure = "powder", radius = 2,
  skill = {
    name = { zh_cn = "火药桶", en = "Powder Kegs" },
    des = { zh_cn = "只炸一次，但这就够了。", en = "They go off only once, and that is enough." },
    delay_logic = 0.5, sustainTime = 1.4, look = "Fire",
    effects = { Blast(5, { HarmByMaxHealth(30), Stun(1.5) }, { acount = 30 }) },
  },
}

Traps.Spring = Trap {
  id = 3, figure = "spring", radius = 4, pause = 5,
  skill = {
    name = { zh_cn = "圣泉", en = "Holy Spring" },
    des = { zh_cn = "泉边的友军逐渐恢复生命。", en = "Friends beside it recover slowly." },
    look = "Heal", effects = { BlessAround(4, { Recover(2, 4) }, { acount = 30 }) },
  },
}
