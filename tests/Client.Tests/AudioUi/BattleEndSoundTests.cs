using Engine;
using GameHost;
using Xunit;

/// <summary>The sounds between the last blow of a fight and the music of the result screen.</summary>
public sealed class BattleEndSoundTests : ISoundPlayer, IDisposable
{
    /// <summary>The softest moment of the music is at twice this volume, as the root mean square of the samples.</summary>
    private const float Inaudible = 0.01f;

    /// <summary>Longest silence in seconds: a change of the music before a wave with a boss, if there is no other sound.</summary>
    private const float MaxSilence = 0.3f;

    /// <summary>Seconds of which the volume is measured.</summary>
    private const float Window = 0.1f;

    private readonly TestBattle game = new(null);
    private readonly List<PlayingSound> playing = [];
    private float lastAudible;

    public BattleEndSoundTests() => Game.Current.Sound.Output = this;

    public void Dispose() => game.Dispose();

    void ISoundPlayer.Start(PlayingSound playingSound) => playing.Add(playingSound);

    void ISoundPlayer.Stop(PlayingSound playingSound) => playing.Remove(playingSound);

    [Theory]
    [InlineData("enemy = { 101 }", CampIds.Enemy)]
    [InlineData("enemy = { 101 }", CampIds.Self)]
    [InlineData("waves = { { 101 }, { 101, boss = 1 } }, gain = function() return 'boss.gain' end", CampIds.Self)]
    public void The_sounds_follow_each_other_without_a_silence(string battle, int loser)
    {
        game.Load($"{{ {battle}, seconds = 0 }}");
        var track = SoundController.Instance!.mBGMResource;
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => game.Logic.IsFighting && SoundController.Instance.mBGMResource != track && LoudnessNow() > Inaudible);
        lastAudible = Time.RealNow;
        if (battle.Contains("waves"))
            Defeat(CampIds.Enemy);
        AwaitAudibly(() => game.Logic.IsFighting);
        Defeat(loser);
        AwaitAudibly(() => SoundController.Instance.mBGMResource == track);
        var end = Time.RealNow + 2f;
        AwaitAudibly(() => Time.RealNow > end);
    }

    private void Defeat(int camp)
    {
        foreach (var troop in new CampTroopEnumerator(game.Logic.TroopObjDic, camp))
            troop.SetDead();
        AwaitAudibly(() => !game.Logic.IsFighting);
    }

    private void AwaitAudibly(Func<bool> happened) => game.Await(() =>
    {
        if (LoudnessNow() > Inaudible)
            lastAudible = Time.RealNow;
        Assert.InRange(Time.RealNow - lastAudible, 0f, MaxSilence);
        return happened();
    });

    private float LoudnessNow() => MathF.Sqrt(playing.Where(sound => !sound.IsPaused && !sound.HasEnded).Sum(LoudnessOf));

    /// <summary>Returns the mean square of the next samples.</summary>
    private static float LoudnessOf(PlayingSound sound)
    {
        var (clip, count) = (sound.Clip, (int)(Window * sound.Clip.Rate) * sound.Clip.Channels);
        var first = (int)(sound.Position % clip.Length * clip.Rate) * clip.Channels;
        var sum = 0.0;
        foreach (var sample in clip.Samples.AsSpan(first, Math.Min(count, clip.Samples.Length - first)))
            sum += Math.Pow(sample / (double)short.MaxValue * sound.Left, 2);
        return (float)(sum / count);
    }
}
