-- The items of the game: coins and gems, as they come out of a box or as a gift among the recruits.

local ITEMS = {
  { sIcon = "ui://Common/icons/coin", qualityLv = 1, modelPath = "Model/CopyItem/Items_dnf_jinbi03" },
  { sIcon = "ui://Common/icons/gem", qualityLv = 3, modelPath = "Model/CopyItem/Items_dnf_shuijing03" },
}

-- The host asks for much more than this game's items have.
local LACKING = { __index = function() return 0 end }

for id, item in ipairs(ITEMS) do
  setmetatable(item, LACKING).id = id
end

BaseOutfitDataMgr = {}

function BaseOutfitDataMgr.FunGetById(id)
  return ITEMS[id]
end
