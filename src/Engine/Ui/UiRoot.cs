using System.Numerics;

namespace Engine;

/// <summary>
/// The root of the running game's interface. Its coordinates are based on a screen of 1920 × 1080 units, or 1080 × 1920 in a portrait
/// window, whatever the window's size. In a window with another aspect ratio the root is wider or higher.
/// </summary>
public sealed class UiRoot : UiComponent
{
    private readonly List<IUiAnimation> animation = [];
    private readonly UiTouchDispatcher dispatcher;
    private float designWidth = 1920f;
    private float designHeight = 1080f;

    internal UiRoot()
    {
        dispatcher = new UiTouchDispatcher(this);
        UpdateScreenSize();
    }

    public UiFonts Fonts { get; } = new();

    /// <summary>Colour of the backdrop between a modal window and everything behind it.</summary>
    public Color ModalColor { get; set; } = new(0f, 0f, 0f, 0.5f);

    /// <summary>Creates the loaders in all components, so that the game can use its own class.</summary>
    public Func<UiLoader> MakeLoader { get; set; } = () => new UiLoader();

    /// <summary>Translates a text that a package gives as "@name" to the player's language.</summary>
    public Func<string, string> FindText { get; set; } = name => name;

    /// <summary>Called when any button is clicked, before the button's own callback; for click sounds.</summary>
    public Action<UiButton>? ButtonClicked { get; set; }

    /// <summary>Screen pixels per interface unit.</summary>
    public float ContentScale { get; private set; } = 1f;

    /// <summary>The text field that has the keyboard focus.</summary>
    public UiTextInput? Focus { get; private set; }

    /// <summary>Whether a modal window is open, which keeps touches and the mouse wheel from the game behind it.</summary>
    public bool HasModal => Children.Any(child => child is UiWindow { IsModal: true });

    /// <summary>Shifts the screens and changes their colours; null if the scene has none.</summary>
    public UiCamera? Camera { get; internal set; }

    internal Dictionary<string, UiPackage> Packages { get; } = [];

    internal Dictionary<string, Func<UiComponent>> Extensions { get; } = [];

    internal List<WorldUiPanel> Panels { get; } = [];

    /// <summary>Sets the size in units for which screens are designed. In a portrait window width and height are swapped.</summary>
    public void SetDesignSize(float width, float height)
    {
        (designWidth, designHeight) = (width, height);
        UpdateScreenSize();
    }

    /// <summary>
    /// The object at a point in screen pixels; null if the interface does not cover the game there. Its <see cref="UiObject.Parent"/> is
    /// the component that it belongs to.
    /// </summary>
    public UiObject? HitTestScreen(Vector2 point) => HitTest(FromScreen(point));

    public void SetFocus(UiTextInput? field)
    {
        if (Focus == field)
            return;
        var before = Focus;
        Focus = field;
        before?.OnFocusChanged();
        field?.OnFocusChanged();
    }

    /// <summary>
    /// Adds the current state of the interface to a draw list: first the panels in the scene, farthest first, then the screens.
    /// </summary>
    public void Draw(UiDrawList list)
    {
        var painter = new UiPainter(list, Fonts.Atlas, ContentScale);
        WorldUiPanel.DrawAll(Panels, painter);
        var shift = Matrix3x2.CreateTranslation(Camera?.Shift ?? Vector2.Zero);
        var before = painter.Enter(Matrix3x2.CreateScale(ContentScale) * shift, Color.White);
        OnDraw(painter);
        painter.Leave(before);
    }

    internal void Run()
    {
        UpdateScreenSize();
        Fonts.Atlas.ClearWhenFull();
        dispatcher.Run();
        if (!Focus.Exists())
            Focus = null;
        Focus?.Type();
        for (var i = 0; i < animation.Count; i++)
            if (!animation[i].Advance(Time.RealDelta))
                animation.RemoveAt(i--);
    }

    /// <summary>Sets the keyboard focus to the touched object if it is a text field, and clears it otherwise.</summary>
    internal void FocusTouched(UiObject? touched) => SetFocus(touched as UiTextInput);

    internal void Animate(IUiAnimation moving)
    {
        if (!animation.ContainsReference(moving))
            animation.Add(moving);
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

/// <summary>An animation of the interface. <see cref="Advance"/> returns false when it has ended.</summary>
internal interface IUiAnimation
{
    bool Advance(float seconds);
}
