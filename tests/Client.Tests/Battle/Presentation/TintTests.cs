/*
 * Checks how a figure's material is tinted and faded, and how its model settings follow the screen
 * it is shown on. The constructor builds a figure with one renderer, and each test adds the
 * component it needs, then reads the result from the material or the figure's parts. Time passes
 * only through Frames, where 50 frames make one second, so expected opacities can be worked out by
 * frame count.
 */
using Engine;
using GameHost;
using Xunit;
using static GameHost.EColorType;

public sealed class TintTests : HeadlessGame
{
    private readonly SceneObject figure;
    private readonly Renderer skin;

    public TintTests()
    {
        figure = new SceneObject("figure");
        skin = figure.Add<ModelRenderer>();
    }

    private float Opacity => skin.Material.GetFloat("_TransVal");

    [Theory]
    [InlineData(ENoneColor, EHitColor, "_Color1")]
    [InlineData(EMoraleUpColor, EHitColor, null)]
    [InlineData(EUseSkill1Color, EHitColor, null)]
    [InlineData(EHitColor, EMoraleUpColor, "_Color2")]
    [InlineData(EMoraleUpColor, EMoraleDownColor, "_Color2")]
    [InlineData(EMoraleDownColor, EMoraleUpColor, null)]
    [InlineData(EUseSkill1Color, EMoraleDownColor, null)]
    [InlineData(EMoraleUpColor, EUseSkill1Color, "_Color3")]
    [InlineData(EUseSkill1Color, EUseSkill2Color, "_Color3")]
    [InlineData(EUseSkill2Color, EUseSkill1Color, null)]
    [InlineData(EDeadColor, EDeadColor, null)]
    [InlineData(ENoneColor, EFrozenColor, null)]
    [InlineData(ENoneColor, ETypeCount, null)]
    public void Tints_replace_only_lower_priorities(EColorType running, EColorType next, string? written)
    {
        var tint = Add(seconds: 1f);
        tint.SetColorChange(running);
        // A new material has none of the colour properties, so one found afterwards was written by
        // the second tint. Null means that the second tint was refused, and more than one property
        // would make SingleOrDefault throw.
        skin.Material = new Material();
        tint.SetColorChange(next);
        Assert.Equal(written, new[] { "_Color1", "_Color2", "_Color3" }.SingleOrDefault(skin.Material.Has));
    }

    [Fact]
    public void Tints_fade_to_their_opacity_and_back_even_with_zero_duration()
    {
        var tint = Add(seconds: 1f);
        tint.SetColorChange(EDeadColor);
        // Changing, staying and reverting take 50 frames each. Opacity goes from 1 to the dead
        // colour's alpha of 0.5, so the samples at frames 25, 50, 100, 125 and 150 give 0.75, 0.5,
        // 0.5, 0.75 and 1.
        float[] seen = [.. Enumerable.Range(0, 7).Select(_ => After(25))];
        Assert.Equal([0.75f, 0.5f, 0.5f, 0.5f, 0.75f, 1f, 1f], seen, (a, b) => MathF.Abs(a - b) < 0.04f);

        // Zero durations must still show the tint for a frame and then end, without a division by
        // zero spoiling the opacity.
        tint.mChangeTimes = tint.mStayTimes = tint.mRevertTimes = tint.mHitColorsDelayTimes = new float[10];
        tint.SetColorChange(EDeadColor);
        Assert.Equal((0.5f, 1f), (After(1), After(4)));
        tint.SetColorChange(EHitColor);
        Frames(1);
        Assert.Equal(Color.Black, skin.Material.GetColor("_Color1"));

        float After(int frames)
        {
            Frames(frames);
            return Opacity;
        }
    }

    [Fact]
    public void Each_screen_applies_its_own_model_settings()
    {
        var bones = new SceneObject("Bip", figure);
        var capsule = figure.Add<CapsuleCollider>();
        var tint = Add(seconds: 1f);
        var config = figure.Add<CorpConfigBehaviour>();
        (config.bipScaleList, config.colliderRadiusList) = ([new(2f), new(3f)], [4f]);
        // Copy uses the first scale and Battle the second, while UI and Slg go back to 1. The
        // calls share one figure, so each also shows that the previous screen's settings are
        // undone.
        Assert.Equal((2f, true, 4f, false, false), Show(CorpConfigBehaviour.CorpType.Copy));
        Assert.Equal((1f, false, 4f, false, true), Show(CorpConfigBehaviour.CorpType.UI));
        Assert.Equal((3f, true, 4f, true, false), Show(CorpConfigBehaviour.CorpType.Battle));
        Assert.Equal((1f, false, 4f, false, false), Show(CorpConfigBehaviour.CorpType.Slg));

        (float Scale, bool Collides, float Radius, bool Tints, bool IsInScreen) Show(CorpConfigBehaviour.CorpType place)
        {
            config.SetShowType(place);
            var isInScreen = figure.Get<ShaderColorController_Show>()?.Enabled == true;
            return (bones.LocalScale.X, capsule.Enabled, capsule.Radius, tint.Enabled, isInScreen);
        }
    }

    [Fact]
    public void Script_fade_outs_are_delayed_and_fully_reset()
    {
        figure.Add<SMRFadeOutBehaviour>().StartFadeOut(delay: 0.5f, duration: 2f, null);
        // Frame 20 lies within the delay of 25 frames. Frame 75 is one second into the two-second
        // fade, hence 0.5, and frame 130 is past its end at 125, where full opacity returns.
        Frames(20);
        Assert.Equal(1f, Opacity);
        Frames(55);
        Assert.Equal(0.5f, Opacity, 0.03f);
        Frames(55);
        Assert.Equal(1f, Opacity);
    }

    private ShaderColorController Add(float seconds)
    {
        float[] times = [.. Enumerable.Repeat(seconds, 10)];
        return (ShaderColorController)figure.Add(new ShaderColorController
        {
            mChangeTimes = times,
            mStayTimes = times,
            mRevertTimes = times,
            mHitColors = [Color.White],
            mHitColorsDelayTimes = [seconds],
            mDeadColor = new Color(0f, 0f, 0f, 0.5f),
        });
    }
}
