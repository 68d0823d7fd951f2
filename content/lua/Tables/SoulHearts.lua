-- The soul hearts: three passive skills for each army type, which all its corps share.

local Army_Type = Kinds.Army_Type

local kinds = {
  [Army_Type.Army_Aggressivity] = { zh_cn = "猛攻", en = "the Charge" },
  [Army_Type.Army_Defensive] = { zh_cn = "坚守", en = "the Shield" },
  [Army_Type.Army_Surprise] = { zh_cn = "奇袭", en = "the Raid" },
  [Army_Type.Army_Shoot] = { zh_cn = "远射", en = "the Bow" },
  [Army_Type.Army_Magic] = { zh_cn = "秘法", en = "the Flame" },
}

local hearts = {
  { zh_cn = "力量之心", en = "Heart of Strength", raises = MoreAttack, percent = 4,
    des = { zh_cn = "攻击提高{1}%。", en = "Raises the attack by {1}%." } },
  { zh_cn = "守护之心", en = "Heart of Warding", raises = MoreDefence, percent = 5,
    des = { zh_cn = "防御提高{1}%。", en = "Raises the defence by {1}%." } },
  { zh_cn = "生命之心", en = "Heart of Life", raises = MoreHealth, percent = 6,
    des = { zh_cn = "生命上限提高{1}%。", en = "Raises the health by {1}%." } },
}

-- An additional result of an army type's second heart
local secondHearts = {
  [Army_Type.Army_Aggressivity] = {
    result = With({ maxLayers = 3, percent = 0.03 }, OnKills(2)),
    des = {
      zh_cn = "防御提高{1}%；每两次击杀提高攻击，至多三次。",
      en = "Raises the defence by {1}%, and with every second kill the attack, up to three times.",
    },
  },
  [Army_Type.Army_Defensive] = {
    result = OnHealthBelow(30, Bless { ShieldByHealth(5, 6) }),
    des = { zh_cn = "防御提高{1}%；重伤时获得一次护盾。", en = "Raises the defence by {1}%, and gives a shield once when he is badly wounded." },
  },
}

for kind, name in pairs(kinds) do
  for i, heart in ipairs(hearts) do
    local extra = i == 2 and secondHearts[kind] or {}
    PassiveSkill(SoulHeartId(kind, i), {
      name = { zh_cn = name.zh_cn .. "·" .. heart.zh_cn, en = heart.en .. " of " .. name.en },
      des = extra.des or heart.des,
      results = { heart.raises(Rising(heart.percent, 0.5)), extra.result },
    })
  end
end
