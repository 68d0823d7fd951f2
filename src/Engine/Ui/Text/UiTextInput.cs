using System.Numerics;

namespace Engine;

/// <summary>A single-line text field. It receives keyboard input after it was clicked.</summary>
public sealed class UiTextInput : UiText
{
    private const float CaretWidth = 2f;

    private int caret;

    public UiTextInput()
    {
        Touchable = true;
        AlignY = UiAxisAlignment.Middle;
    }

    public override string Text
    {
        get => base.Text;
        set
        {
            base.Text = value;
            caret = Math.Min(caret, CharacterCount);
        }
    }

    /// <summary>Placeholder text that is shown faintly while the field is empty and not focused, except in a password field.</summary>
    public string Prompt { get; set; } = "";

    /// <summary>Maximum number of characters that the player can enter; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    public bool IsPassword { get; set; }

    public bool IsFocused => Game.Current.Ui.Focus == this;

    /// <summary>Called with the new text each time the player has changed it.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Called with the text when the player presses Enter in this field.</summary>
    public Action<string>? Submitted { get; set; }

    private protected override string ShownText =>
        IsPassword ? new string('•', CharacterCount) : base.Text.Length == 0 && !IsFocused ? Prompt : base.Text;

    private int CharacterCount => base.Text.EnumerateRunes().Count();

    protected internal override void OnDraw(UiPainter painter)
    {
        var isPrompt = base.Text.Length == 0 && !IsFocused;
        var position = PositionOf(caret);
        var clip = painter.Clip;
        painter.ClipTo(Width, Height);
        var before = painter.Enter(
            Matrix3x2.CreateTranslation(Math.Min(0f, Width - CaretWidth - position.X), 0f), new Color(1f, 1f, 1f, isPrompt ? 0.5f : 1f));
        base.OnDraw(painter);
        if (IsFocused && Time.RealNow % 1f < 0.5f)
            painter.Rectangle(position.X, position.Y, CaretWidth, FontSize * 1.2f, Color.White);
        painter.Leave(before);
        painter.Clip = clip;
    }

    protected internal override bool OnClicked(UiTouch touch)
    {
        base.OnClicked(touch);
        return true;
    }

    internal void OnFocusChanged() => caret = CharacterCount;

    /// <summary>Handles the keyboard input of this frame.</summary>
    internal void Type()
    {
        var before = base.Text;
        foreach (var character in Input.Typed.EnumerateRunes())
            if (MaxLength == 0 || CharacterCount < MaxLength)
                Replace(caret++, 0, character.ToString());
        if (Input.WasPressed(Key.Backspace) && caret > 0)
            Replace(--caret, 1, "");
        if (Input.WasPressed(Key.Delete) && caret < CharacterCount)
            Replace(caret, 1, "");
        caret = Input.WasPressed(Key.Home) ? 0 : Input.WasPressed(Key.End) ? CharacterCount : caret;
        if (Input.WasPressed(Key.Left))
            caret = Math.Max(0, caret - 1);
        if (Input.WasPressed(Key.Right))
            caret = Math.Min(CharacterCount, caret + 1);
        if (before != base.Text)
            Changed.Call(base.Text, this);
        if (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.KeypadEnter))
            Submitted.Call(base.Text, this);
    }

    private void Replace(int at, int count, string by)
    {
        var letters = base.Text.EnumerateRunes().ToArray();
        base.Text = string.Concat(letters[..at]) + by + string.Concat(letters[(at + count)..]);
    }
}
