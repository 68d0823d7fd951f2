-- Called when the city's screen opens: shows news since the installation. There are none yet; an update replaces this file.
return function()
end
