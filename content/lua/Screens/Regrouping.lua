-- Covers the field while the host sets up a battle again.

return { Package = "Battle", Open = function() end }
