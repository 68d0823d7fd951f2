/*
 * Maps attribute names to pairs of accessors, so that page controllers and transitions can read
 * and write unlike properties through one type, UiPropertyValue. The static constructor fills a
 * table through typed helpers, which wrap a getter and a setter and pass them to Add. Find looks
 * up a name, AppliesTo checks the type of an object, and Get and Set then call the stored
 * accessors. The two placement properties are created outside the table, so Find does not return
 * them, and their accessors need an object that has a parent. Controllers compare descriptors by
 * reference, which works because each property has one shared instance.
 */
namespace Engine;

/// <summary>
/// A property of interface objects that packages can set by name: as an attribute, for a page of a controller, or in a transition. The
/// static constructor lists all of them.
/// </summary>
internal sealed class UiPropertyDescriptor
{
    /// <summary>
    /// Property for horizontal position, width and anchor together. Packages set it by several attributes, such as "left" and "width".
    /// </summary>
    public static readonly UiPropertyDescriptor HorizontalPlacement = new("across", typeof(UiObject),
        o => UiAxisPlacement.FromBounds(o.X, o.Width, o.AnchorX, o.Parent!.Width).ToValue(),
        (o, v) => (o.X, o.Width, o.AnchorX) = UiAxisPlacement.FromValue(v).Resolve(o.Parent!.Width, o.Width));

    /// <summary>
    /// Property for vertical position, height and anchor together. Packages set it by several attributes, such as "top" and "height".
    /// </summary>
    public static readonly UiPropertyDescriptor VerticalPlacement = new("down", typeof(UiObject),
        o => UiAxisPlacement.FromBounds(o.Y, o.Height, o.AnchorY, o.Parent!.Height).ToValue(),
        (o, v) => (o.Y, o.Height, o.AnchorY) = UiAxisPlacement.FromValue(v).Resolve(o.Parent!.Height, o.Height));

    /// <summary>
    /// Keyed by the exact attribute name, including case. Filled once by the static constructor,
    /// and only read after that.
    /// </summary>
    private static readonly Dictionary<string, UiPropertyDescriptor> All = [];

    /// <summary>
    /// Least derived type that has the property. The accessors cast to it without a check.
    /// </summary>
    private readonly Type kind;
    /// <summary>
    /// Has to return what the setter accepts: page controllers keep this result as the fallback
    /// value and later pass it to Set.
    /// </summary>
    private readonly Func<UiObject, UiPropertyValue> get;
    private readonly Action<UiObject, UiPropertyValue> set;

    /// <summary>
    /// Field initializers run before this body, so the table already exists when the first property
    /// is added.
    /// </summary>
    static UiPropertyDescriptor()
    {
        Number<UiObject>("x", o => o.X, (o, v) => o.X = v);
        Number<UiObject>("y", o => o.Y, (o, v) => o.Y = v);
        Number<UiObject>("width", o => o.Width, (o, v) => o.Width = v);
        Number<UiObject>("height", o => o.Height, (o, v) => o.Height = v);
        Number<UiObject>("alpha", o => o.Alpha, (o, v) => o.Alpha = v);
        Number<UiObject>("rotation", o => o.Rotation, (o, v) => o.Rotation = v);
        Number<UiObject>("turn", o => o.TurnY, (o, v) => o.TurnY = v);
        // The cast drops the fraction. Halfway through a transition from 0 to 3 the number is 1.5,
        // and the order becomes 1.
        Number<UiObject>("order", o => o.Order, (o, v) => o.Order = (int)v);
        Number<UiObject>("tag", o => o.Tag, (o, v) => o.Tag = (int)v);
        // A single number in a package fills all components of the value, so "2" sets both scales
        // to 2.
        Pair<UiObject>("scale", o => (o.ScaleX, o.ScaleY), (o, x, y) => o.SetScale(x, y));
        Pair<UiObject>("pivot", o => (o.PivotX, o.PivotY), (o, x, y) => o.SetPivot(x, y));
        Paint<UiObject>("color", o => o.Color, (o, v) => o.Color = v);
        Flag<UiObject>("visible", o => o.Visible, (o, v) => o.Visible = v);
        Flag<UiObject>("touchable", o => o.Touchable, (o, v) => o.Touchable = v);
        // A leading "@" makes the rest a key that is looked up each time the property is set, not
        // when the package value is parsed. The running game is needed only then, not while this
        // table is built.
        Text<UiObject>("text", o => o.Text, (o, v) => o.Text = v.StartsWith('@') ? Game.Current.Ui.FindText(v[1..]) : v);
        Text<UiObject>("icon", o => o.Icon, (o, v) => o.Icon = v);

        Flag<UiComponent>("clip", o => o.Clips, (o, v) => o.Clips = v);
        Flag<UiComponent>("opaque", o => o.IsOpaque, (o, v) => o.IsOpaque = v);
        Flag<UiComponent>("scroll", o => o.Scrolls, (o, v) => o.Scrolls = v);

        Flag<UiButton>("enabled", o => o.Enabled, (o, v) => o.Enabled = v);
        Flag<UiButton>("selected", o => o.Selected, (o, v) => o.Selected = v);
        Flag<UiButton>("toggle", o => o.IsToggle, (o, v) => o.IsToggle = v);

        // Values hold single-precision numbers, hence the casts when reading.
        Number<UiProgressBar>("value", o => (float)o.Value, (o, v) => o.Value = v);
        Number<UiProgressBar>("max", o => (float)o.Max, (o, v) => o.Max = v);

        // The getter writes the enum name and Choice parses it back, so a stored value can be set
        // again unchanged.
        Text<UiImageOrComponentView>("fit", o => o.Fit.ToString(), (o, v) => o.Fit = Choice<UiImageFitMode>(v));

        Number<UiRoundedRect>("radius", o => o.Radius, (o, v) => o.Radius = v);

        Text<UiText>("font", o => o.Font, (o, v) => o.Font = v);
        Number<UiText>("font-size", o => o.FontSize, (o, v) => o.FontSize = v);
        Text<UiText>("align", o => $"{o.AlignX} {o.AlignY}", SetAlign);
        Number<UiText>("line-gap", o => o.LineGap, (o, v) => o.LineGap = v);
        Number<UiText>("outline", o => o.Outline, (o, v) => o.Outline = v);
        Paint<UiText>("outline-color", o => o.OutlineColor, (o, v) => o.OutlineColor = v);
        Pair<UiText>("shadow", o => (o.ShadowX, o.ShadowY), (o, x, y) => (o.ShadowX, o.ShadowY) = (x, y));
        Flag<UiText>("wrap", o => o.Wraps, (o, v) => o.Wraps = v);
        Flag<UiText>("shrink", o => o.Shrinks, (o, v) => o.Shrinks = v);
        Flag<UiText>("grow", o => o.Grows, (o, v) => o.Grows = v);

        Text<UiTextInput>("prompt", o => o.Prompt, (o, v) => o.Prompt = v);
        Number<UiTextInput>("max-length", o => o.MaxLength, (o, v) => o.MaxLength = (int)v);
        Flag<UiTextInput>("password", o => o.IsPassword, (o, v) => o.IsPassword = v);

        Text<UiList>("item", o => o.ItemAddress, (o, v) => o.ItemAddress = v);
        Text<UiList>("flow", o => o.Flow.ToString(), (o, v) => o.Flow = Choice<UiListLayoutKind>(v));
        Pair<UiList>("item-size", o => (o.ItemWidth, o.ItemHeight), (o, x, y) => o.SetItemSize(x, y));
        Pair<UiList>("gap", o => (o.GapX, o.GapY), (o, x, y) => (o.GapX, o.GapY) = (x, y));
        Flag<UiList>("snap", o => o.Snaps, (o, v) => o.Snaps = v);
    }

    private UiPropertyDescriptor(string name, Type kind, Func<UiObject, UiPropertyValue> get, Action<UiObject, UiPropertyValue> set)
    {
        Name = name;
        this.kind = kind;
        this.get = get;
        this.set = set;
    }

    public string Name { get; }

    /// <summary>Whether the values of this property are numbers or pairs of numbers.</summary>
    public bool IsNumeric { get; private init; }

    /// <summary>Whether the values of this property are "true" and "false".</summary>
    public bool IsFlag { get; private init; }

    /// <summary>Returns the property with this attribute name; null if packages can set no such property.</summary>
    public static UiPropertyDescriptor? Find(string name) => All.GetValueOrDefault(name);

    /// <summary>
    /// True for derived types too: a property registered for UiObject applies to all interface
    /// objects. Check this before Get or Set, which throw InvalidCastException for an object of
    /// another type.
    /// </summary>
    public bool AppliesTo(UiObject target) => kind.IsInstanceOfType(target);

    public UiPropertyValue Get(UiObject target) => get(target);

    public void Set(UiObject target, UiPropertyValue value) => set(target, value);

    /// <summary>
    /// The type argument becomes the kind that AppliesTo tests. Names share one table across all
    /// types, and assigning through the indexer lets a later property replace an earlier one of the
    /// same name without an error.
    /// </summary>
    private static void Add<T>(
        string name, Func<UiObject, UiPropertyValue> get, Action<UiObject, UiPropertyValue> set, bool isNumeric = false,
        bool isFlag = false) =>
        All[name] = new UiPropertyDescriptor(name, typeof(T), get, set) { IsNumeric = isNumeric, IsFlag = isFlag };

    /// <summary>
    /// Reads only the first component; the getter's value has the number in all four.
    /// </summary>
    private static void Number<T>(string name, Func<T, float> get, Action<T, float> set) where T : UiObject =>
        Add<T>(name, o => new UiPropertyValue(get((T)o)), (o, v) => set((T)o, v.Number), isNumeric: true);

    /// <summary>
    /// Uses the first two components, X and Y, and leaves the others at 0 when reading.
    /// </summary>
    private static void Pair<T>(string name, Func<T, (float X, float Y)> get, Action<T, float, float> set) where T : UiObject =>
        Add<T>(
            name, o => new UiPropertyValue(new(get((T)o).X, get((T)o).Y, 0f, 0f), ""), (o, v) => set((T)o, v.Numbers.X, v.Numbers.Y),
            isNumeric: true);

    /// <summary>
    /// Not marked as numeric, although the four channels are stored as numbers and are interpolated
    /// like them.
    /// </summary>
    private static void Paint<T>(string name, Func<T, Color> get, Action<T, Color> set) where T : UiObject =>
        Add<T>(name, o => UiPropertyValue.From(get((T)o)), (o, v) => set((T)o, v.Color));

    /// <summary>
    /// Anything but 0 counts as true. In a linear transition from false to true the flag is
    /// therefore set as soon as the number leaves 0, and from true to false it stays set until the
    /// number reaches 0.
    /// </summary>
    private static void Flag<T>(string name, Func<T, bool> get, Action<T, bool> set) where T : UiObject =>
        Add<T>(name, o => UiPropertyValue.From(get((T)o)), (o, v) => set((T)o, v.Flag), isFlag: true);

    /// <summary>
    /// Uses the text and ignores the numbers. A parsed "12" keeps its text and arrives here as
    /// "12". Interpolation takes the text of the end value, so a transition shows the final text
    /// from its first update.
    /// </summary>
    private static void Text<T>(string name, Func<T, string> get, Action<T, string> set) where T : UiObject =>
        Add<T>(name, o => UiPropertyValue.From(get((T)o)), (o, v) => set((T)o, v.Text));

    /// <summary>
    /// Ignores case, so "Left" and "left" are the same. An unknown or empty name throws
    /// ArgumentException.
    /// </summary>
    private static T Choice<T>(string name) where T : struct, Enum => Enum.Parse<T>(name, ignoreCase: true);

    /// <summary>
    /// Sets a text's horizontal and, if given, vertical alignment from words such as "centre", "right middle" or "left bottom".
    /// </summary>
    private static void SetAlign(UiText text, string words)
    {
        // The position of a word decides its axis: the first is always horizontal. Words are
        // separated by exactly one space, since a second space would yield an empty part, which
        // Choice rejects.
        var parts = words.Split(' ');
        text.AlignX = Choice<UiAxisAlignment>(parts[0]);
        // With one word, as in "right", the vertical alignment stays as it is. Words after the
        // second are ignored.
        if (parts.Length > 1)
            text.AlignY = Choice<UiAxisAlignment>(parts[1]);
    }
}
