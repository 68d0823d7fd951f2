-- The items: coins and gems, which the player finds in boxes or gets as a gift when recruiting.

local ITEMS = {
  { sIcon = "ui://Common/icons/coin", qualityLv = 1, modelPath = "Model/CopyItem/Items_dnf_jinbi03" },
  { sIcon = "ui://Common/icons/gem", qualityLv = 3, modelPath = "Model/CopyItem/Items_dnf_shuijing03" },
}

-- The host reads many more fields than these items have; they are 0.
local DEFAULTS = { __index = function() return 0 end }

for id, item in ipairs(ITEMS) do
  setmetatable(item, DEFAULTS).id = id
end

BaseOutfitDataMgr = {}

function BaseOutfitDataMgr.FunGetById(id)
  return ITEMS[id]
end
