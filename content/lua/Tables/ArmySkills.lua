-- Skills that a whole army brings into a battle. A battle names them: { ArmySkills.Drill, ArmySkills.OpeningVolley }

-- The soldiers who learn a skill, or the target at which the camp casts it
local Target = Strict("Target.", {
  Everybody = 0,
  ToughestOfTheLine = 54, -- the soldier with the most health in the largest melee troop
  EnemyShooters = 55, -- the strongest ranged troop
  Champion = 56, -- the strongest soldier of the strongest troop
  TheLine = 58, -- all soldiers of the largest melee troop
})

local function wholeTroop(unit)
  return With({ scope = Kinds.ScopeType.Team }, unit)
end

ArmySkills = Strict("ArmySkills.", {})

-- Passive skills, which soldiers learn. With "assignmented_by_fighting = 1" troops of either side that join later learn the skill too.

ArmySkills.Drill = ArmySkill {
  id = 1, skills_auto_location = Target.Everybody,
  name = { zh_cn = "操练", en = "Drill" },
  des = { zh_cn = "全军防御提高。", en = "The whole army defends itself better." },
  results = { MoreDefence(8) },
}

ArmySkills.SerratedSteel = ArmySkill {
  id = 2, skills_auto_location = Target.TheLine,
  name = { zh_cn = "锯齿钢刃", en = "Serrated Steel" },
  des = { zh_cn = "人数最多的近战部队，攻击会使敌人流血。", en = "The blows of the largest troop in close combat leave bleeding wounds." },
  results = { OnEveryHit { Bleed(6, 3) } },
}

ArmySkills.Champion = ArmySkill {
  id = 3, skills_auto_location = Target.Champion,
  name = { zh_cn = "冠军勇士", en = "Champion" },
  des = {
    zh_cn = "最强的战士更加勇猛，带盾上阵，重伤时会恢复生命。",
    en = "The best fighter strikes harder, begins behind a shield, and rallies once when he is badly hurt.",
  },
  results = { MoreAttack(40), AtTheStart(Bless { Shield(500, 30) }), OnceHealthBelow(30, Bless { Recover(8, 5) }) },
}

ArmySkills.Standard = ArmySkill {
  id = 4, skills_auto_location = Target.ToughestOfTheLine,
  name = { zh_cn = "军旗", en = "The Standard" },
  des = { zh_cn = "前排的旗手不时鼓舞身边的战友。", en = "A bearer in the front line spurs on those around him, time and again." },
  cd = 6000, radius = 5, skillPriority = 2,
  effects = { BlessAround(5, { Strengthen(Kinds.SAttribute.ATK, 15, 3) }) },
}

-- Skills that the camp itself casts before the troops set out

ArmySkills.OpeningVolley = ArmySkill {
  id = 5, skills_auto_location = Target.EnemyShooters, useTimes = 1,
  name = { zh_cn = "先声夺人", en = "Opening Volley" }, look = "Quake",
  des = { zh_cn = "开战前，投石机轰击敌方最强的远程部队。", en = "Before the armies meet, catapults fall on the enemy's best shooters." },
  radius = 5, isShowNum = 1,
  effects = { wholeTroop(Strike({ HarmByMaxHealth(12) }, { radius = 7 })) },
}

ArmySkills.DawnPrayer = ArmySkill {
  id = 6, skills_auto_location = Target.TheLine, useTimes = 1,
  name = { zh_cn = "黎明祷告", en = "Dawn Prayer" }, look = "Holy",
  des = { zh_cn = "开战前，前排获得护盾。", en = "Before the armies meet, the front line is given shields." },
  radius = 5, effectMode = "HolyBurst", sustainTime = 2.6,
  effects = { Bless { Shield(150, 25) } },
}

-- Converts army skills to the rows that the host expects from "GlobalFunc.GetMobilizationData".
function Mobilize(skills)
  local rows = {}
  for i, skill in ipairs(skills or {}) do
    rows[i] = { sid = skill.sid or skill.psid, ntype = skill.utype, lev = 1, intensifyLev = 0 }
  end
  return rows
end
