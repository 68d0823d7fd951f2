-- The music of a battle. The host selects the battle's track during loading, and it is played from the start of the fight. During the
-- deployment and on the result screen, the track of the previous place is played.

local Music = {}

local previousTrack, battleTrack

-- Whether the music is muted because a wave with a boss follows
local isMuted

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
  previousTrack = previousTrack or battleTrack -- The first battle follows a video.
  Sound.FadeMusic(1)
  Sound.ChangeMusic(previousTrack)
end

function Music.BeginFight()
  Sound.ChangeMusic(battleTrack)
end

-- Call when a wave is won. If the next wave has a boss, the host soon changes the track without a fade, so the music is muted until then.
function Music.EndWave(nextWave)
  if not (nextWave and nextWave.boss) then return end
  local track = Sound.Track()
  isMuted = true
  Sound.MuteMusic()
  StartCoroutine(function()
    while isMuted and Sound.Track() == track do WaitFor(Engine.Wait.NextFrame) end
    Music.BeginWave()
  end)
end

-- Call when the transition to the next wave begins. The track stays the same if that is the second wave with a boss.
function Music.BeginWave()
  isMuted = false
  Sound.FadeMusic(1)
end

-- Plays the fanfare of an outcome: "victory", "gain" or "defeat".
function Music.PlayOutcome(outcome)
  Sound.ChangeMusic(previousTrack, outcome)
end

return Music
