-- The arrow that tells a player what to touch, with words beside it. There is one.

local Pointer = {}

-- From the tip to the far end of the words
local REACH = 890

local arrow

function Pointer.Hide()
  if Exists(arrow) then
    arrow:Dispose()
  end
end

-- Points at a part of a screen, which is to be asked for in every frame; harmless for nothing.
function Pointer.At(view, target, text)
  if not target or not target.Visible or not target.Parent.Visible then
    return Pointer.Hide()
  end
  if not Exists(arrow) then
    arrow = view:Add(Screens.Make "Pointer")
  end
  local tip = target:ToRoot { x = target.Width / 2, y = 0 }
  arrow:SetPosition(tip.x - arrow.Width / 2, tip.y - arrow.Height)
  arrow:Controller("words").SelectedPage = tip.x > view.Width / 2 and "left" or "right"
  Screens.Enlarge(arrow, arrow.Width * math.max(tip.x, view.Width - tip.x) / REACH)
  arrow.Text = Text(text)
end

return Pointer
