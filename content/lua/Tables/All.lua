-- Loads all tables of soldiers and skills, before the host reads them into its catalogues.

require "Tables.SkillVisuals"
require "Tables.Levels"
require "Tables.Define"
require "Tables.Effects"
require "Tables.Summons"
require "Tables.Passives"
require "Tables.Formations"
require "Tables.Morale"
require "Tables.SoulHearts"

local corps = {
  -- Corps outside the five army types: two that can be recruited, the monsters with the corps that they summon or turn into, and the bosses
  -- with their young
  "CliffLeapers", "SunmanePride",
  "BarrowGuard", "Rattlebones", "LanternWraiths", "Wisp", "CragApes", "OneEyedHerdsmen",
  "OldIronscale", "CharcoalSow", "CharcoalLitter", "WinterKing", "WinterPack", "NestMother", "GrumblingHill", "SleeplessKing",
  -- The attackers in the defence of the city's gate
  "Looters", "GateBreakers",
  -- Assault
  "BorderMilitia", "DeepforgeHammers", "GildedBlades", "BrambleBadgers", "IronPenitents", "HedgeMantises", "FanDancers",
  "CellarBrothers", "KilnOgres", "MireBullfrogs", "ThunderDrummers", "Cinderbacks", "HarvestWidows",
  -- Defence
  "Wallbearers", "RedhornClan", "OldGrove", "SleepingStones", "TombWardens", "CookpotBrutes", "HollowHarness", "WalkingStoves",
  -- Raiders
  "CloudRiders", "DuneWolves", "StarhornRiders", "IronbrookKnights", "PennonRiders",
  "CinderWyrms", "GlassStingers", "CliffShrikes", "DuskGleaners", "UnhorsedRider",
  -- Shooters
  "MoonwoodArchers", "PowderCompany", "MarshCrossbows", "Stonethrowers",
  "AntleredHunt", "Unblinking", "ReedDarters", "CoralWitches", "Ringtails",
  -- Casters
  "EmberCircle", "SpringSisters", "StoneCallers", "DawnHeralds", "LastFerrymen", "BogHags", "VelvetMoths", "TempestSentinels",
  "BlackMourners", "BlossomRegents", "PrismWatchers",
}
for _, name in ipairs(corps) do
  require("Tables.Corps." .. name)
end

require "Tables.ArmySkills"
require "Tables.Heroes"
require "Tables.Weapons"
require "Tables.Traps"
require "Tables.Buildings"
require "Tables.Items"
require "Tables.Counters"
require "Tables.Lookups"
