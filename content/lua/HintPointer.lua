-- The arrow that shows the player what to touch, with a text next to it. There is only one at a time.

local HintPointer = {}

-- Distance from the text to the arrow and to the edge of the screen
local GAP = 10

-- Distance of the text from the lower edge of the screen if it is there
local BOTTOM = 36

-- The arrow, what it points at, and the part of the screen whose place the text takes, or nil
local arrow, target, replaced

function HintPointer.Hide()
  if Exists(arrow) then
    arrow:Dispose()
  end
  if Exists(replaced) then
    replaced.Visible = true
  end
  replaced = nil
end

-- Points at the target from above, or from the side if it is outside the screen. "tip" is the middle of the target's upper edge.
local function pointFromAbove(tip)
  local half = arrow.Width / 2
  -- The sign of a building may be outside the screen. Then the arrow stays at the edge and points sideways.
  local x = math.max(half, math.min(tip.x, arrow.Parent.Width - half))
  arrow:Child("arrow").Rotation = tip.x < x and 90 or tip.x > x and -90 or 0
  arrow:SetPosition(x - half, tip.y - arrow.Height)
end

-- Points at the target from its right side: for targets at the upper edge of the screen.
local function pointFromRight()
  local picture = arrow:Child "arrow"
  local tip = target:ToRoot { x = target.Width, y = target.Height / 2 }
  picture.Rotation = 90
  arrow:SetPosition(tip.x, tip.y - picture.Y - picture.Height / 2)
end

-- Places the text next to the arrow, or above it if neither side has room.
local function placeTextAtArrow()
  local words, half, width = arrow:Child "words", arrow.Width / 2, arrow.Parent.Width
  local tip = arrow.X + half
  if math.max(tip, width - tip) > half + words.Width + 2 * GAP then
    words:SetPosition(tip > width / 2 and -GAP - words.Width or arrow.Width + GAP, -16)
  else
    local left = math.min(math.max(GAP, tip - words.Width / 2), width - words.Width - GAP)
    words:SetPosition(left - tip + half, -GAP - words.Height)
  end
end

local function areaOf(part)
  local low, high = part:ToRoot { x = 0, y = 0 }, part:ToRoot { x = part.Width, y = part.Height }
  return { left = low.x, top = low.y, right = high.x, bottom = high.y }
end

local function overlap(a, b)
  return a.left < b.right and a.right > b.left and a.top < b.bottom and a.bottom > b.top
end

-- Returns the areas of the screen that the text should not cover: the arrow, its target and the parts beside that, without backgrounds, on
-- which the target lies.
local function findObstacles()
  local own = areaOf(target)
  local obstacles = { own, areaOf(arrow) }
  for _, part in pairs(target.Parent.Children) do
    local area = part.Visible and part.Alpha > 0 and areaOf(part)
    if area and not overlap(area, own) then obstacles[#obstacles + 1] = area end
  end
  return obstacles
end

-- Moves the text up or down to the nearest place where it covers no other part of the screen. Without such a place it stays.
local function moveTextClear()
  local words, height = arrow:Child "words", arrow.Parent.Height
  local left, top = arrow.X + words.X, arrow.Y + words.Y
  -- The ranges of the text's upper edge in which it would cover something
  local covered, places = {}, { top }
  for _, area in ipairs(findObstacles()) do
    if area.left < left + words.Width and area.right > left then
      local range = { from = area.top - GAP - words.Height, to = area.bottom + GAP }
      covered[#covered + 1], places[#places + 1], places[#places + 2] = range, range.from, range.to
    end
  end
  local best = math.huge
  for _, place in ipairs(places) do
    local isFree = place == top or place >= GAP and place + words.Height <= height - GAP
    for _, range in ipairs(covered) do isFree = isFree and (place <= range.from or place >= range.to) end
    if isFree and math.abs(place - top) < math.abs(best) then best = place - top end
  end
  if best < math.huge then words.Y = words.Y + best end
end

-- Places the middle of the text at a point of the screen.
local function centreText(x, y)
  local words = arrow:Child "words"
  words:SetPosition(x - words.Width / 2 - arrow.X, y - words.Height / 2 - arrow.Y)
end

-- Places the text where the replaced part is, or below the target if the text would cover that or the arrow on its right, as in the header
-- of a narrow window.
local function placeTextOverReplaced()
  local middle = replaced:ToRoot { x = replaced.Width / 2, y = replaced.Height / 2 }
  centreText(middle.x, middle.y)
  local words, taken = arrow:Child "words", areaOf(target)
  taken.right = taken.right + arrow.Width
  if overlap(areaOf(words), taken) then
    centreText(arrow.Parent.Width / 2, taken.bottom + GAP + words.Height / 2)
  end
end

-- Hides the text while a notice covers part of it: notices are short-lived, and more recent.
local function giveWayToNotices()
  local words, isCovered = arrow:Child "words", false
  for _, notice in ipairs(Screens.Notices()) do isCovered = isCovered or overlap(areaOf(words), areaOf(notice)) end
  words.Visible = not isCovered
end

local function updatePosition()
  if not Exists(arrow) or not Exists(target) then
    return LateUpdateBeat:Remove(updatePosition)
  end
  local tip, screen = target:ToRoot { x = target.Width / 2, y = 0 }, arrow.Parent
  local isAtUpperEdge = tip.y >= 0 and tip.y < arrow.Height
  if isAtUpperEdge then pointFromRight() else pointFromAbove(tip) end
  if replaced then
    placeTextOverReplaced()
  elseif isAtUpperEdge then
    centreText(screen.Width / 2, screen.Height - BOTTOM - arrow:Child("words").Height / 2)
  else
    placeTextAtArrow()
    moveTextClear()
  end
  giveWayToNotices()
end

-- Points at a child of a screen, with the text of a key. If the text would cover something there, it can take the place of another child,
-- "over", which is hidden meanwhile. Call this in every frame; if the child to point at is nil or hidden, the arrow is hidden.
function HintPointer.PointAt(view, part, text, over)
  if not part or not part.Visible or not part.Parent.Visible then
    return HintPointer.Hide()
  end
  target, replaced = part, over
  if over then over.Visible = false end
  if not Exists(arrow) then
    arrow = view:Add(Screens.Create "Pointer")
    -- Added only now, so that it runs after the functions that move the child itself, such as a sign in the city.
    LateUpdateBeat:Add(updatePosition)
  end
  arrow.Text = Text(text)
end

return HintPointer
