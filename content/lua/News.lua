-- Tells the player what has happened since the game was installed. An update brings another one.
return function()
end
