-- Covers the field while the host sets a battle up anew.

return { Package = "Battle", Open = function() end }
