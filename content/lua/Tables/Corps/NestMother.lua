-- Boss: a dragon that cannot move, and her whelp. Both share one health.

local function fire(radius, maxTargets, effects, projectile)
  return Spell(Blast(radius, effects, { acount = maxTargets, senderPointY = 3, senderPointZ = 2 }), projectile)
end

Corps {
  id = 451, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Hell, formation = 2, count = 1, isEnemyOnly = true,
  name = { zh_cn = "守巢母龙", en = "Nest Mother" },
  des = { zh_cn = "伤了幼龙，母龙也会流血。然后你就会知道。", en = "Wound the whelp, and the mother bleeds. She will let you know." },

  soldier = {
    figure = "dragon", scriptName = "CBalckDragon", hp = 36000, atk = 160, def = 150, mDef = 150, utype = 2, speed = 3.5, atkSpeed = 2,
    scale = 0.8, radius = 0.9, collisionRadius = 0.9, height = 3, moveCollision = 40, stopCollision = 40,
  },
  leader = { leader = 5, atk = 400, scale = 2.1, radius = 2.2, collisionRadius = 2.2, height = 7, guardDis = 80 },

  attack = {
    name = { zh_cn = "火球", en = "Spit of Fire" },
    des = {
      zh_cn = "向一小群敌人喷吐火球；白热时火球更大，并点燃敌人。",
      en = "Spits fire at a small group. While white-hot it spits more, and sets them alight.",
    },
    radius = 80, actionName = "Attack",
    effects = { Followed(fire(1.5, 3, { Harm(100) }, "Spark"), On.Strengthened, fire(2.5, 6, { Harm(110), Burn(6, 3) }, "Fireball")) },
  },
  skills = {
    {
      name = { zh_cn = "白热", en = "White Heat" }, look = "Fire", leaderOnly = true,
      des = {
        zh_cn = "8秒内火球更猛烈。即使被控制也能使用。",
        en = "For 8 seconds her fire is fiercer. Nothing that holds her can prevent it.",
      },
      cd = 17000, radius = 80, utype = Kinds.SkillsType.forcibly, actionName = "Skill_1",
      effects = { Bless { Shown("Enraged", Mark(Kinds.Identifiers.SelfStrengthenSkill_Statue, 8)) } },
    },
    {
      name = { zh_cn = "落烬", en = "Falling Cinders" }, look = "Meteor", leaderOnly = true,
      des = { zh_cn = "烈火从天而降，落向人数最多的部队。", en = "A great fire falls from the sky on the largest troop." },
      cd = 13000, radius = 80, delay_logic = 0.7, destinationType = Kinds.DesType.Opposite_Troop_Max_Amount_Unit_Max_Hp,
      effects = { Erupting(Spell(Blast(3.5, { Harm(90) }))) },
    },
  },
  passives = {
    {
      name = { zh_cn = "龙血", en = "Wyrm Blood" },
      des = { zh_cn = "伤口缓缓愈合。", en = "Their wounds close slowly." },
      results = { Regenerates(0.3, 3) },
    },
  },
}
