return {
  ["title.Corps"] = "Corps",
  ["title.Heroes"] = "Heroes",
  ["title.Weapons"] = "Weapons",
  ["title.LineUp"] = "Line-up",

  ["connect.connecting"] = "Calling the banners …",
  ["connect.failed"] = "The game's server does not answer.",
  ["connect.retry"] = "Try again",
  ["server.refused"] = "That is not possible now.",

  ["home.corps"] = "Corps",
  ["home.heroes"] = "Heroes",
  ["home.weapons"] = "Weapons",
  ["home.lineUp"] = "Line-up",
  ["home.power"] = "Army strength %s",

  ["corps.level"] = "Lv %d",
  ["corps.health"] = "Health",
  ["corps.attack"] = "Attack",
  ["corps.defence"] = "Defence",
  ["corps.soldiers"] = "Soldiers",
  ["corps.cost"] = "Next level: %s coins",
  ["corps.recruitCost"] = "They join for %s coins",
  ["corps.levelUp"] = "Train",
  ["corps.recruit"] = "Recruit",
  ["corps.grown"] = "%s: ready for more!",

  ["heroes.lead"] = "Lead the army",
  ["heroes.leads"] = "Leads the army",

  ["weapons.combos"] = "Unlocked together",
  ["weapons.level"] = "Level %d",
  ["weapons.missing"] = "Not forged yet",
  ["weapons.levelUp"] = "Forge",
  ["weapons.forged"] = "%s shines brighter.",

  ["lineUp.front"] = "Front",
  ["lineUp.middle"] = "Middle",
  ["lineUp.back"] = "Back",
  ["lineUp.hint"] = "Strength in the field: %s. Touch a corps, then its place.",
  ["lineUp.choosePlace"] = "Where shall the %s stand?",

  ["settings.title"] = "Settings",
  ["settings.sound"] = "Sound",
  ["settings.music"] = "Music",
  ["settings.effects"] = "Effects",
  ["settings.language"] = "Language",
}
