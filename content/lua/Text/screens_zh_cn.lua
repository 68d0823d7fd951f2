return {
  ["title.Corps"] = "军团",
  ["title.Heroes"] = "英雄",
  ["title.Weapons"] = "神兵",
  ["title.LineUp"] = "布阵",

  ["connect.connecting"] = "正在集结旗下勇士……",
  ["connect.failed"] = "游戏服务器没有回应。",
  ["connect.retry"] = "重试",
  ["server.refused"] = "现在还不行。",

  ["home.corps"] = "军团",
  ["home.heroes"] = "英雄",
  ["home.weapons"] = "神兵",
  ["home.lineUp"] = "布阵",
  ["home.power"] = "总战力 %s",

  ["corps.level"] = "%d级",
  ["corps.health"] = "生命",
  ["corps.attack"] = "攻击",
  ["corps.defence"] = "防御",
  ["corps.soldiers"] = "兵力",
  ["corps.cost"] = "下一级：%s金币",
  ["corps.recruitCost"] = "招募需要%s金币",
  ["corps.levelUp"] = "训练",
  ["corps.recruit"] = "招募",
  ["corps.grown"] = "%s整装待发！",

  ["heroes.lead"] = "担任统帅",
  ["heroes.leads"] = "现任统帅",

  ["weapons.combos"] = "组合技能",
  ["weapons.level"] = "%d级",
  ["weapons.missing"] = "尚未打造",
  ["weapons.levelUp"] = "锻造",
  ["weapons.forged"] = "%s更加锋芒毕露。",

  ["lineUp.front"] = "前排",
  ["lineUp.middle"] = "中排",
  ["lineUp.back"] = "后排",
  ["lineUp.hint"] = "上阵战力：%s。先点军团，再点位置。",
  ["lineUp.choosePlace"] = "%s要站在哪里？",

  ["settings.title"] = "设置",
  ["settings.sound"] = "声音",
  ["settings.music"] = "音乐",
  ["settings.effects"] = "音效",
  ["settings.language"] = "语言",
}
