-- How corps stand. A formation is drawn as it looks from above, the front on top. Each slot shows who stands there:
--   1 the soldiers   2 their leader   c their companion, who is not seen until he is called   0 nobody
-- "space" is added to the 25 / slots paces that lie between two soldiers in any case.

local COMPANION = 99

local drawn = {}

local function check(eid, lines, place)
  if drawn[eid] then Fault(place, "there is a formation %s already", eid) end
  drawn[eid] = true
  for _, line in ipairs(lines) do
    if #line ~= #lines[1] or line:find "[^012c]" then
      Fault(place, 'the lines of a formation are equally long, and have only 0, 1, 2 and c, unlike "%s"', line)
    end
  end
  if select(2, table.concat(lines):gsub("2", "")) ~= 1 then Fault(place, "a formation needs one leader, who is drawn as 2") end
end

local function draw(eid, space, lines)
  local place = Caller()
  check(eid, lines, place)
  local formation = { eid = eid, space = space, row = #lines[1], col = #lines[1], from = place }
  for i = #lines, 1, -1 do
    for slot in lines[i]:gmatch(".") do
      formation[#formation + 1] = slot == "c" and COMPANION or tonumber(slot)
    end
  end
  formation.count, formation.maxCount = #formation, #formation
  return formation
end

EmbattleConfig = {
  -- Foot soldiers in a block
  draw(1, 0.4, {
    "11211",
    "11111",
    "11111",
    "11111",
    "11111",
  }),
  -- Riders and great beasts, with room to turn
  draw(2, 0.5, {
    "121",
    "111",
    "111",
  }),
  -- Five around their companion
  draw(9, 0.3, {
    "020",
    "1c1",
    "101",
  }),
  -- A few casters, far from each other
  draw(3, 0.8, {
    "1111",
    "1211",
    "1111",
  }),
  -- One alone
  draw(4, 0, { "2" }),
}
