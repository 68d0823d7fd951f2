-- The music of a battle. The host selects the battle's track during loading, and it is played from the start of the fight. During the
-- deployment and on the result screen, the track of the previous place is played.

local Music = {}

-- Fraction of the volume while the winners cheer, or in the cut-scene of a boss
local SOFT_VOLUME = 0.35

-- Duration of the sounds of victory and defeat, in seconds
local FANFARE_SECONDS = 3.8

local previousTrack, battleTrack

-- Call before the battle's scene is loaded.
function Music.RememberTrack()
  previousTrack = Sound.Track()
end

-- Call before a battle is restarted, because the host then restarts its track.
function Music.Restart()
  Sound.MuteMusic()
end

function Music.BeginDeployment()
  battleTrack = Sound.Track()
  Sound.FadeMusic(1)
  Sound.ChangeMusic(previousTrack)
end

function Music.BeginFight()
  Sound.ChangeMusic(battleTrack)
end

-- Call when a wave is won. Mutes the music if the next wave has a boss, because the host then changes the track without a fade.
function Music.EndWave(nextWave)
  if nextWave and nextWave.boss then Sound.MuteMusic() end
end

function Music.BeginWave()
  Sound.FadeMusic(1)
end

function Music.EndFight()
  Sound.FadeMusic(SOFT_VOLUME)
end

-- Plays a sound of "Audio/Interface" for the outcome.
function Music.PlayOutcome(sound)
  Sound.Play(sound)
  Sound.FadeMusic(1)
  Sound.ChangeMusic(previousTrack, FANFARE_SECONDS)
end

return Music
