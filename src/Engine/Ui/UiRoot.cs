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

    /// <summary>Colour that is drawn over everything behind an open modal window, to darken it.</summary>
    public Color ModalColor { get; set; } = new(0f, 0f, 0f, 0.5f);

    /// <summary>
    /// Creates each <see cref="UiImageOrComponentView"/> that a package describes. The game sets it to use its own derived class.
    /// </summary>
    public Func<UiImageOrComponentView> CreateImageOrComponentView { get; set; } = () => new UiImageOrComponentView();

    /// <summary>
    /// Returns the text for a key in the player's language. Called for texts that packages write as "@key"; the game sets it.
    /// </summary>
    public Func<string, string> FindText { get; set; } = name => name;

    /// <summary>Called when any enabled button is clicked, before the button's own callback; for click sounds.</summary>
    public Action<UiButton>? ButtonClicked { get; set; }

    /// <summary>Screen pixels per interface unit.</summary>
    public float ContentScale { get; private set; } = 1f;

    /// <summary>The text field that currently receives keyboard input; null for none.</summary>
    public UiTextInput? Focus { get; private set; }

    /// <summary>Whether a modal window is open. Game code that reads touches or the mouse wheel itself should then ignore them.</summary>
    public bool HasModal => Children.Any(child => child is UiWindow { IsModal: true });

    /// <summary>
    /// Optional component in the scene that shifts all screens and changes the colours of the whole image. If several are active, it is the
    /// one that was enabled last; null if there is none.
    /// </summary>
    public UiViewShifter? ViewShifter => ViewShifters.LastOrDefault();

    /// <summary>The active <see cref="UiViewShifter"/> components, in the order in which they were enabled.</summary>
    internal List<UiViewShifter> ViewShifters { get; } = [];

    internal Dictionary<string, UiPackage> Packages { get; } = [];

    internal Dictionary<string, Func<UiComponent>> Extensions { get; } = [];

    internal List<WorldUiPanel> Panels { get; } = [];

    /// <summary>
    /// Sets the screen size in interface units for which the game's screens are designed; the interface is scaled accordingly. In a
    /// portrait window width and height are swapped.
    /// </summary>
    public void SetDesignSize(float width, float height)
    {
        (designWidth, designHeight) = (width, height);
        UpdateScreenSize();
    }

    /// <summary>
    /// Returns the innermost interface object at a point on the screen, in pixels from the lower left corner; its parent is the component
    /// that it belongs to. Null if only the game is visible there.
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
    /// Adds the triangles of the whole interface to a draw list: first the panels in the 3D scene, farthest first, and then the screens.
    /// </summary>
    public void Draw(UiDrawList list)
    {
        var painter = new UiPainter(list, Fonts.Atlas, ContentScale);
        WorldUiPanel.DrawAll(Panels, painter);
        var shift = Matrix3x2.CreateTranslation(ViewShifter?.Shift ?? Vector2.Zero);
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

    /// <summary>
    /// Called with the object that the player touches: gives it the keyboard focus if it is a text field, and else removes the focus.
    /// </summary>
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
