-- The arrow that tells a player what to touch, with words beside it. There is one.

local Pointer = {}

-- How wide the words are where there is room. Narrower ones are higher.
local WIDEST, AREA = 840, 84000

-- Between the words and the arrow, and between them and the edge of the screen
local GAP = 10

local arrow

function Pointer.Hide()
  if Exists(arrow) then
    arrow:Dispose()
  end
end

-- On the side where there is more room, with their lower edge a little above the tip
local function placeWords(tip, width)
  local ABOVE = 12
  local words, room = arrow:Child "words", math.max(tip, width - tip) - arrow.Width / 2 - 2 * GAP
  words.Width = math.min(WIDEST, room)
  words.Height = AREA / words.Width
  words:SetPosition(tip > width / 2 and -GAP - words.Width or arrow.Width + GAP, arrow.Height - ABOVE - words.Height)
end

-- Points at a part of a screen, which is to be asked for in every frame; harmless for nothing.
function Pointer.At(view, target, text)
  if not target or not target.Visible or not target.Parent.Visible then
    return Pointer.Hide()
  end
  if not Exists(arrow) then
    arrow = view:Add(Screens.Make "Pointer")
  end
  local tip, half = target:ToRoot { x = target.Width / 2, y = 0 }, arrow.Width / 2
  -- A building may lie beside the screen.
  tip.x = math.max(half, math.min(tip.x, view.Width - half))
  arrow:SetPosition(tip.x - half, tip.y - arrow.Height)
  arrow.Text = Text(text)
  placeWords(tip.x, view.Width)
end

return Pointer
