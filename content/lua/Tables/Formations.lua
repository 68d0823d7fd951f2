-- Formations of the corps, drawn as seen from above with the front on top. Each character is a slot:
--   1 a soldier   2 the leader   c the companion, who is hidden until he is summoned   0 nobody
-- The distance between two soldiers is 25 divided by the number of slots, plus "space".

local COMPANION = 99

local function draw(eid, space, lines)
  local formation = { eid = eid, space = space, row = #lines[1], col = #lines[1] }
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
