-- The music of a battle. The host selects the battle's track while it loads; it starts with the fight. During the deployment and on the
-- result screen, the track of the place from which the player came is heard.

local Music = {}

-- Fraction of the volume while the winners cheer, or in the cut-scene of a boss
local SOFT = 0.35

-- Length of the sounds of victory and defeat, in seconds
local FANFARE = 3.8

local placeTrack, battleTrack

-- Call before the battle's scene is loaded.
function Music.LeavePlace()
  placeTrack = Sound.Track()
end

-- Call before the host restarts its track for a restarted battle.
function Music.Restart()
  Sound.CutMusic()
end

function Music.BeginDeployment()
  battleTrack = Sound.Track()
  Sound.FadeMusic(1)
  Sound.ChangeMusic(placeTrack)
end

function Music.BeginFight()
  Sound.ChangeMusic(battleTrack)
end

function Music.EndFight()
  Sound.FadeMusic(SOFT)
end

-- Plays a sound of "Audio/Interface" for the outcome.
function Music.ShowResult(sound)
  Sound.Play(sound)
  Sound.FadeMusic(1)
  Sound.ChangeMusic(placeTrack, FANFARE)
end

return Music
