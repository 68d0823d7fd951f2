-- All words in which battles and armies are written, each with the check of what stands under it, or "true". Any other is refused.

local Fields = require "Battle.Fields"

-- The script and line of the battle that is being checked
local place

local function one(what, rows)
  return function(name)
    if not rawget(rows, name) then Fault(place, "there is no %s %s", what, name) end
  end
end

local function partsOf(written)
  if type(written) == "table" then return pairs(written) end
  Fault(place, "braces are missing around %s", written)
  return pairs {}
end

local function each(check)
  return function(list)
    for _, item in partsOf(list) do check(item) end
  end
end

local function has(what, words)
  return function(written)
    for word, value in partsOf(written) do
      local check = words[word]
      if not check then
        Fault(place, '%s has no "%s"', what, word)
      elseif check ~= true then
        check(value)
      end
    end
  end
end

local kind = one("corps", CorpsRows)
local placed = has("a corps", { kind, level = true, star = true, id = true })

local function corps(value)
  if type(value) == "table" then placed(value) else kind(value) end
end

-- A corps in some of the places 1 to 12, four to a rank from the front: its kind, or { kind, level = 1, star = 1 }
local ARMY = {
  level = true, -- that of all its corps: it is as strong as if its player had trained it up to there
  strength = true, -- factor for health, attack and defence
  health = true, -- the factors for these alone
  attack = true,
  tough = true, -- factor for its health, by which its attack is divided: the fight takes longer, and is no harder
  skills = true, -- how many its soldiers know beside their common attack; 5, as a given army does. An enemy's may be WITH_SOUL_HEARTS
  skillLevel = true, -- of those; as "level" gives it, or 1
  weapons = each(one("weapon", WeaponRows)), -- up to four kinds. What two of them do together stays at its first level
  weaponLevel = true,
  boss = true, -- the place of the enemy's boss. He has his music, and his end a cut-scene
  bossStrength = true, -- factor for him alone
  hero = one("hero", HeroRows), -- of "own"
  camp = true, -- of "relief": whom it helps
  time = true, -- when it comes; one of the player's without a time stands with him from the start
  talk = true, -- after which talk it comes
}
for number = 1, Player.PLACES do ARMY[number] = corps end
local army = has("an army", ARMY)

local line = has("a line of talk", {
  by = kind, text = true, camp = true, at = true, every = true, health = true, troopsLeft = true, kills = true, troopsBeaten = true,
  skill = true,
})

local sides = { own = true, enemy = true }
local victory = has("a victory", Like(sides, { troops = true, relief = true, target = true, health = true }))
local troop = has("a troop", { kind, delay = true, strength = true, skills = true, skillLevel = true })

local function building(value)
  each(each(troop))(value.sends or {})
end

-- Only "enemy" is needed, or "waves" in its place.
local battle = has("a battle", {
  kind = true, -- one of Battle.Kind; Field, or Given when it has "own"
  field = one("field", Fields.All), -- "meadow"
  enemy = army,
  -- In its place: armies that come one after another. Each wave has the field, its traps, the ways to win, the "seconds", "passives" and
  -- "armySkills" anew; "relief" comes in the first. Between two waves the fallen and the wounded stay so, and every effect ends.
  waves = each(army),
  own = army, -- Given only: what the player has in place of his line-up. It has no levels and no "strength"
  reserves = true, -- line-ups of the player's corps, by their ids, that go on when his army is beaten
  relief = each(army), -- armies that come to help
  strength = true, -- factor for all armies but "own"
  traps = true, -- each { at = { x, z }, ... } with the members of the host's Ambush_Kid
  -- Each { at = { x, z }, turn = degrees, ... } with the members of the host's BuildingDataInfo. One that "sends" troops has rounds of
  -- them, each troop as { kind, delay = seconds } with an army's "strength", "skills" and "skillLevel".
  buildings = each(building),
  -- { own = ways, enemy = ways }: a way to win is a list of Battle.Goal that must all be reached. With what the goals need: "troops",
  -- "relief", "target" (a kind of soldier) and his "health" (0 to 1). Usually a side must beat all.
  victory = victory,
  seconds = true, -- how long a wave may take; then the enemy has held out, unless "victory" says otherwise. 0: no limit
  -- What helps the player, by Kinds.BattlePrivilegeBuffType. How kinds of army counter each other is told in "Tables/Counters.lua", and
  -- can be changed here.
  benefits = true,
  flinches = true, -- the enemy loses heart before a much stronger army, see "Battle/Gaps.lua"
  passives = true, -- passive army skills that the enemy has in all waves
  armySkills = has("a battle's armySkills", sides), -- { own = skills, enemy = skills }, from "Tables/ArmySkills.lua"
  talk = each(line), -- what leaders say, see "Battle/Talk.lua"; there are usual lines

  -- Before it and after it; who started it gets the result { won, seconds, reward = { coin, gold } or nil }.
  name = true, -- the key of its title among the texts
  lord = true, -- the kind of the corps after which it is named
  goal = true, -- the key of a text that says how it is won, if that is worth saying
  progress = true, -- progress(fight): a line about how it stands, for under the clock
  patience = true, -- seconds after which the fight begins by itself
  back = true, -- see Battle.Leave
  reward = true, -- the name by which the server knows it, if the server pays for a victory
  messages = true, -- { begin, claim }: the ids under which the server hears of it, if they are not the world map's
  soldiersLeft = true, -- soldiersLeft(report): what the server is to keep of it, won or lost. Such a battle is not fought "once more"
  afterDefeat = true, -- the key of what the player is told then, where the usual advice does not help
  gain = true, -- gain(report): after a battle that was not won, but not in vain, the key of what it has brought

  -- Another player leads the enemy: { level, strong, intelligence, knowledge, leadership }. Each of his corps then has the "id" under
  -- which the server has described it.
  rival = true,
  wounds = true, -- Boss and Tower: the enemy's soldiers by place, each { kind, hp, maxHp } and perhaps an "id"
  armies = true, -- Challenges: by camp the corps that still fight, each with the "share" that is left of it
  survivors = true, -- Tower: { selfDetail, targetDetail }, the reports of the troops that have fought before
  charms = true, -- Tower: the passive army skills that the floor lays on each camp
})

-- Those that were found to be good. What is made after one of them, with "Like", is another battle.
local good = setmetatable({}, { __mode = "k" })

-- Gives a battle back, once it is found to be good. "from" is the script and line that has it checked.
return function(written, from)
  if not good[written] then
    place = from
    battle(written)
    if not (written.enemy or written.waves) then Fault(place, "a battle needs an enemy") end
    good[written] = true
  end
  return written
end
