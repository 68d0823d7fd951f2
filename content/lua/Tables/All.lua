-- All tables of soldiers and skills. They must stand before the host fills its catalogues.

require "Tables.Define"
require "Tables.Effects"
require "Tables.Formations"
require "Tables.Morale"
require "Tables.SoulHearts"

local corps = {
  -- Assault
  "BorderMilitia", "DeepforgeHammers", "GreymanePack",
  -- Defence
  "Wallbearers", "RedtuskClan", "OldGrove",
  -- Raiders
  "CliffGriffins", "DuneTigers", "StarhornRiders",
  -- Shooters
  "MoonwoodArchers", "PowderCompany", "MarshTrolls",
  -- Casters
  "EmberCircle", "SpringSisters", "GateWardens",
}
for _, name in ipairs(corps) do
  require("Tables.Corps." .. name)
end

require "Tables.Heroes"
require "Tables.Weapons"
require "Tables.Lookups"
