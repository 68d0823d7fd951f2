using System.Numerics;

namespace Engine;

/// <summary>
/// The whole interface of the running game. Its measure is that of a screen of 1920 × 1080, in an upright window that of 1080 × 1920,
/// whatever the window's size; a window of another shape is wider or higher in it.
/// </summary>
public sealed class UiRoot : UiComponent
{
    private readonly List<IUiAnimated> animated = [];
    private readonly UiTouchDispatcher dispatcher;
    private float designWidth = 1920f;
    private float designHeight = 1080f;

    internal UiRoot()
    {
        dispatcher = new UiTouchDispatcher(this);
        UpdateScreenSize();
    }

    public UiFonts Fonts { get; } = new();

    /// <summary>Lies between a modal window and what it covers.</summary>
    public Color ModalColor { get; set; } = new(0f, 0f, 0f, 0.5f);

    /// <summary>Makes the loaders of all components, so that the game can have a class of its own for them.</summary>
    public Func<UiLoader> MakeLoader { get; set; } = () => new UiLoader();

    /// <summary>Gives the words for a text that a package writes as "@name", in the player's language.</summary>
    public Func<string, string> FindText { get; set; } = name => name;

    /// <summary>Called when any button is clicked, before the button's own callback: the place for its sound.</summary>
    public Action<UiButton>? ButtonClicked { get; set; }

    /// <summary>Screen pixels per unit.</summary>
    public float ContentScale { get; private set; } = 1f;

    /// <summary>The text field that is being typed into.</summary>
    public UiTextInput? Focus { get; private set; }

    /// <summary>A modal window keeps all fingers and the wheel from the game below it.</summary>
    public bool HasModal => Children.Any(child => child is UiWindow { IsModal: true });

    /// <summary>What the scene looks at the screens through, if it has something for that.</summary>
    public UiCamera? Camera { get; internal set; }

    internal Dictionary<string, UiPackage> Packages { get; } = [];

    internal Dictionary<string, Func<UiComponent>> Extensions { get; } = [];

    internal List<UiPanel> Panels { get; } = [];

    /// <summary>Sets the size of the screen that all screens are designed for. For an upright window it is turned.</summary>
    public void SetDesignSize(float width, float height)
    {
        (designWidth, designHeight) = (width, height);
        UpdateScreenSize();
    }

    /// <summary>
    /// The object under a point of the screen, as touches give it; null where the interface lets the touch through to the game.
    /// Its <see cref="UiObject.Parent"/> is the component that it belongs to.
    /// </summary>
    public UiObject? UnderScreen(Vector2 point) => HitTest(FromScreen(point));

    public void SetFocus(UiTextInput? field)
    {
        if (Focus == field)
            return;
        var before = Focus;
        Focus = field;
        before?.OnFocusChanged();
        field?.OnFocusChanged();
    }

    /// <summary>Writes down how everything looks now: the panels in the scene, the farthest first, and over them the screens.</summary>
    public void Draw(UiDrawList list)
    {
        var context = new UiDrawContext(list, Fonts.Atlas, ContentScale);
        UiPanel.DrawAll(Panels, context);
        var shift = Matrix3x2.CreateTranslation(Camera?.Shift ?? Vector2.Zero);
        var before = context.Enter(Matrix3x2.CreateScale(ContentScale) * shift, Color.White);
        OnDraw(context);
        context.Leave(before);
    }

    internal void Run()
    {
        UpdateScreenSize();
        Fonts.Atlas.ClearWhenFull();
        dispatcher.Run();
        if (!Focus.Exists())
            Focus = null;
        Focus?.Type();
        for (var i = 0; i < animated.Count; i++)
            if (!animated[i].Advance(Time.RealDelta))
                animated.RemoveAt(i--);
    }

    /// <summary>Gives the keys to the text field that was touched, or takes them from the one that had them.</summary>
    internal void FocusAround(UiObject? touched) => SetFocus(touched as UiTextInput);

    internal void Animate(IUiAnimated moving)
    {
        if (!animated.ContainsReference(moving))
            animated.Add(moving);
    }

    private void UpdateScreenSize()
    {
        if (Screen.Width <= 0 || Screen.Height <= 0)
            return; // the window is minimised
        var (width, height) = Screen.Height > Screen.Width ? (designHeight, designWidth) : (designWidth, designHeight);
        ContentScale = Math.Min(Screen.Width / width, Screen.Height / height);
        SetSize(Screen.Width / ContentScale, Screen.Height / ContentScale);
    }
}

/// <summary>Something that moves by itself until <see cref="Advance"/> says that it has come to rest.</summary>
internal interface IUiAnimated
{
    bool Advance(float seconds);
}
