namespace GameHost;

/// <summary>Plays the music and sounds of a battle. Scenes without a <see cref="SoundController"/> stay silent.</summary>
internal static class BattleMusicPlayer
{
    public static void Begin()
    {
        Play("battleBGM");
        SoundController.Instance?.InitBattleSoundData();
    }

    public static void Play(string piece) => SoundController.Instance?.BGMPlay(piece, SoundController.eResType.BGM);

    public static void LoadSounds() => SoundController.Instance?.LoadAudioResource("Audio/BattleAudio/Common");

    public static void End() => SoundController.Instance?.GameOverStop();
}
