-- The dialog window of a node

local Dialog = {}

local Plans = require "Campaign.Plans"

local BUTTONS, GAP = 3, 24

local ICONS = { Well = "coin", Font = "book", Temple = "star", Jail = "skull", Airship = "time", Altar = "skull", Portal = "trophy" }

-- An answer that only closes the window
function Dialog.CloseAnswer()
  return { Text "dialog.later" }
end

-- Opens the dialog with a text and up to three answers { text, function }. The function is optional: every answer closes the window.
-- Without answers there is a button "OK".
function Dialog.Open(node, words, ...)
  local answers = select("#", ...) > 0 and { ... } or { { Text "dialog.ok" } }
  local view = Screens.OpenWindow "Dialog"
  local figure = Campaign.Data():GetModelSaogaoInNodeId(node.Id) == 1 and node.ChangedFigure or node.Figure
  local camp = node.Kind == "Person" and Battle.Camp.Own or Battle.Camp.Enemy
  view:Child("frame").Text, view:Child("words").Text = Plans.NameOf(node), words
  view:Child("frame/close").Clicked = Screens.CloseWindow
  view:Child("portrait").Icon = ICONS[node.Kind] and Pictures.Icon(ICONS[node.Kind]) or Pictures.Figure(figure, camp)
  for i = 1, BUTTONS do
    local button, answer = view:Child("answer" .. i), answers[i]
    button.Visible = answer ~= nil
    if answer then
      button.Text = answer[1]
      button.X = (view.Width + GAP) / 2 + (i - 1 - #answers / 2) * (button.Width + GAP)
      button:Controller("kind").SelectedPage = (answer[2] or #answers == 1) and "gold" or "blue"
      button.Clicked = function()
        Screens.CloseWindow()
        if answer[2] then answer[2]() end
      end
    end
  end
end

return Dialog
