namespace GameHost;

/// <summary>What the course of a battle does to its sound. A scene without a <see cref="SoundController"/> is silent.</summary>
internal static class BattleMusic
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
