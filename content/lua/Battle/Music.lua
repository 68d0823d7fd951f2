-- The music of a battle. The host chooses its piece while it loads. That waits for "Fight!": until then, and after the end, the player
-- hears the music of the place that he has come from.

local Music = {}

-- While the winners cheer, or a boss falls
local SOFT = 0.35

-- Seconds that the sounds of victory and defeat last
local FANFARE = 3.8

local ofPlace, ofBattle

-- The player leaves for a battle.
function Music.SetOut()
  ofPlace = Sound.Piece()
end

-- The host takes the armies down, and begins its music anew.
function Music.Restart()
  Sound.CutMusic()
end

-- The armies stand, but do not fight.
function Music.Await()
  ofBattle = Sound.Piece()
  Sound.FadeMusic(1)
  Sound.ChangeMusic(ofPlace)
end

function Music.Begin()
  Sound.ChangeMusic(ofBattle)
end

function Music.Soften()
  Sound.FadeMusic(SOFT)
end

-- With "victory", "defeat" or another sound of "Audio/Interface"
function Music.End(sound)
  Sound.Play(sound)
  Sound.FadeMusic(1)
  Sound.ChangeMusic(ofPlace, FANFARE)
end

return Music
