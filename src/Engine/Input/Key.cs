namespace Engine;

/// <summary>The keys that the game and its text fields know; what they type arrives as <see cref="Input.Typed"/>.</summary>
public enum Key { Enter, KeypadEnter, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab, Escape, Space, F4 }
