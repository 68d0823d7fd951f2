-- The arena: battles against the line-up of another player, chosen by the server. Both commanders cast automatically.

local StrengthGaps = require "Battle.StrengthGaps"

local Arena = { Title = "city.arena", Stage = "stage.arena" }

-- Id of the request for the rival's corps and soldiers. The host processes the response.
local CHALLENGE = 452

function Arena.Battle(state)
  local rival = state.rival
  local army = { weapons = rival.weapons, weaponLevel = state.stage }
  for _, corps in ipairs(rival.corps) do
    army[corps.place] = { corps.kind, id = corps.id, level = rival.level }
  end
  local battle = Battle {
    kind = Battle.Kind.Arena, name = "rival." .. rival.name, goal = "goal.arena", afterDefeat = "arena.defeat",
    field = state.stage % 2 == 0 and "ruins" or "meadow", enemy = army, rival = { level = rival.level },
  }
  return battle
end

function Arena.Show(view, state)
  local rival = state.rival
  Pictures.ShowFigure(view:Child("figure"), "Model/Monster/" .. BaseHeroDataMgr.FunGetById(rival.hero).figure, 175, 200, Battle.Camp.Enemy)
  view:Child("about").Text = Text("boast." .. rival.name)
  view:Child("remark").Text = Text("arena.army", rival.level, #rival.weapons) .. StrengthGaps.Describe(Challenges.Battle "arena")
end

function Arena.Prepare(_, _, ready)
  Screens.Request(CHALLENGE, ready)
end

return Arena
