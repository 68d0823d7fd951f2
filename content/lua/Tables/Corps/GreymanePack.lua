-- Wolves on two legs. What bleeds is already theirs.

Corps {
  id = 103, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Ghost, formation = 1, count = 24,
  name = { zh_cn = "灰鬃狼群", en = "Greymane Pack" },
  des = { zh_cn = "月亮升起时，没有人数他们有多少。", en = "When the moon is up, nobody stays to count them." },

  soldier = {
    modeName = "footman", scriptName = "CWerewolf", hp = 1050, atk = 125, def = 70, speed = 4.6, atkSpeed = 1.2,
    height = 2, hpHeight = 2.4,
  },
  leader = { leader = 1, hp = 2300, atk = 160, scale = 1.2 },

  attack = {
    name = { zh_cn = "利爪", en = "Claws" },
    des = { zh_cn = "撕咬一名敌人，有机会暴击。", en = "Tears at one enemy, at times to the bone." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100), Critical(0.1, 60) } },
  },
  skills = {
    {
      name = { zh_cn = "撕裂", en = "Rend" },
      des = { zh_cn = "使敌人流血6秒。", en = "The enemy bleeds for 6 seconds." },
      cd = 7000, radius = 1.5, skillPriority = 1,
      effects = { Strike({ Harm(90) }, { sequelaes = { Bleed(0.25, 6) } }) },
      levAnalysis = HarmRises(1, 4) .. "&uid:{1}:sequelaes:sequelaeid:6:percent:-0.01",
    },
    {
      name = { zh_cn = "嗥叫", en = "Howl" },
      des = { zh_cn = "周围的友军攻击速度提高。", en = "Friends around him strike faster." },
      cd = 20000, radius = 5, nocuity = Kinds.Nocuity.Friendly, destinationType = Kinds.DesType.Self,
      effects = { BlessAround(5, { Strengthen(Kinds.SAttribute.ATKSpeed, 20, 6) }) },
      levAnalysis = "uid:{1}:toAttributes:attributesid:5:time:0.1",
    },
  },
}
