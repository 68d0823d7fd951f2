-- Covers the field while the host sets a battle up anew.

return { Package = "Battle", Open = function() end, Lost = function() Battle.Leave() end }
