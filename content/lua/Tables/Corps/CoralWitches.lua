-- Sea witches with ranged magic that hits several enemies, slows them and freezes them.

-- Id of the first follow-up unit of the first effect unit of their first skill
local ICE = 1040800111

local function spell(effects)
  return Strike(effects, { harmType = Kinds.Harm_Type.Magic })
end

Corps {
  id = 408, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Nagas, formation = 3, count = 11,
  name = { zh_cn = "珊瑚女巫", en = "Coral Witches" },
  des = { zh_cn = "她们不喜欢陆地，所以把海带来了。", en = "They do not care for dry land, so they have brought the sea along." },

  soldier = {
    figure = "siren", scriptName = "CMedusa", hp = 1300, atk = 105, def = 60, mDef = 130, utype = 2, speed = 3.2, atkSpeed = 1.7,
    radius = 0.65, collisionRadius = 0.65, height = 3.1,
  },
  leader = { leader = 1, hp = 2800, atk = 135, scale = 1.2 },

  attack = {
    name = { zh_cn = "浪花", en = "Spray" },
    des = { zh_cn = "以魔法伤害敌人。", en = "Hurts by magic." },
    radius = 11, actionName = "Attack", delay_logic = 0.5,
    effects = { Shot("Water", spell { Harm(100) }) },
  },
  skills = {
    {
      name = { zh_cn = "打水漂", en = "Skipping Wave" },
      des = {
        zh_cn = "冰浪弹过四名敌人，各造成{1}%伤害并减速。已经减速的，身上的冰会炸开。",
        en = "An icy wave skips over four enemies, for {1}%, and slows them. Who is slow already bursts with ice.",
      },
      cd = 10000, radius = 12, delay_logic = 0.9, actionTime_1 = 1.4,
      effects = {
        Followed(
          Bouncing(3, 4, Shot("Icicle", spell {
            Harm(Rising(100, 5)), IfAffected(Kinds.SBuffType.SBuffType_Speed, TriggerFollowUp(ICE)), Slow(30, 3),
          })),
          On.Request, Blast(1.5, { Harm(30) }, { acount = 3, harmType = Kinds.Harm_Type.Magic, look = "Crystal" })),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "分流", en = "Parting Waters" }, isSteady = true,
      des = { zh_cn = "浪花同时飞向两名敌人。", en = "Their spray goes for two enemies at once." },
      results = { { prType = Kinds.PassiveResultsType.Result_Change_Multiple_Target_Count, value = 2 } },
    },
    {
      name = { zh_cn = "涨潮", en = "Flood Tide" },
      des = {
        zh_cn = "每隔一段时间，水幕为她挡下{1}点伤害。",
        en = "At regular times a veil of water rises, and takes {1} points of harm for her.",
      },
      results = { Every(10, Bless { Shield(Rising(175, 40), 6) }) },
    },
    {
      name = { zh_cn = "深海之寒", en = "Cold of the Deep" }, look = "Frost",
      des = {
        zh_cn = "第一波中倒下时，冻住周围的敌人，造成{1}%伤害。",
        en = "In the first wave, her fall hurts all around for {1}%, and freezes them.",
      },
      results = { OnDeath(Blast(2.5, { Harm(Rising(60, 3)), Freeze(1.5) }, { harmType = Kinds.Harm_Type.Magic })) },
    },
  },
}
