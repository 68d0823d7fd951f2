-- Formations of the corps, drawn as seen from above with the front on top. Each character is a slot:
--   1 a soldier   2 the leader   c the companion, who is hidden until he is summoned   0 empty
-- The distance between two soldiers is 25 divided by the number of slots, plus "space".

local COMPANION = 99

local drawn = {}

local function check(eid, lines, source)
  if drawn[eid] then DefinitionError(source, "there already is a formation %s", eid) end
  drawn[eid] = true
  for _, line in ipairs(lines) do
    if #line ~= #lines[1] or line:find "[^012c]" then
      DefinitionError(source, 'all lines of a formation must have the same length, and only 0, 1, 2 and c: "%s"', line)
    end
  end
  if select(2, table.concat(lines):gsub("2", "")) ~= 1 then DefinitionError(source, "a formation needs exactly one leader, drawn as 2") end
end

local function draw(eid, space, lines)
  local source = Caller()
  check(eid, lines, source)
  local formation = { eid = eid, space = space, row = #lines[1], col = #lines[1], from = source }
  for i = #lines, 1, -1 do
    for slot in lines[i]:gmatch(".") do
      formation[#formation + 1] = slot == "c" and COMPANION or tonumber(slot)
    end
  end
  formation.count, formation.maxCount = #formation, #formation
  return formation
end

EmbattleConfig = {
  -- Infantry in a block
  draw(1, 0.4, {
    "11211",
    "11111",
    "11111",
    "11111",
    "11111",
  }),
  -- Riders and large beasts, with room to turn
  draw(2, 0.5, {
    "121",
    "111",
    "111",
  }),
  -- Four soldiers and their leader around the companion
  draw(9, 0.3, {
    "020",
    "1c1",
    "101",
  }),
  -- A few casters, far apart
  draw(3, 0.8, {
    "1111",
    "1211",
    "1111",
  }),
  -- A single soldier
  draw(4, 0, { "2" }),
}
