using Engine;

namespace GameHost;

/// <summary>For effect artists: reloads the scene in a loop, and whenever the space key is released.</summary>
public sealed class Replay : Component
{
    private float myTime;
    private int myScene;

    public bool AutoReplay = true;
    public float replayTimer = 1.5f;
    public float playSpeed = 1f;

    /// <summary>Reloads the scene.</summary>
    public void Vandu() => Game.Current.Scenes.Load(myScene);

    protected override void OnFirstFrame()
    {
        (myTime, myScene) = (replayTimer, Game.Current.Scenes.ActiveNumber);
        Log.Info("Replay!");
    }

    protected override void OnFrame()
    {
        myTime -= Time.Delta;
        if (myTime <= 0f && AutoReplay)
        {
            Vandu();
            myTime = replayTimer;
        }
        Time.Scale = playSpeed;
        if (Input.WasReleased(Key.Space))
            Vandu();
    }
}
