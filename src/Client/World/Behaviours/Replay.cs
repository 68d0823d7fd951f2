using Engine;

namespace GameHost;

/// <summary>For those who make effects: plays its scene again and again, and at once on the space key.</summary>
public sealed class Replay : Component
{
    private float myTime;
    private int myScene;

    public bool AutoReplay = true;
    public float replayTimer = 1.5f;
    public float playSpeed = 1f;

    /// <summary>Loads the scene anew.</summary>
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
