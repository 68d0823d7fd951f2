using Engine;

namespace GameHost;

/// <summary>
/// Identifies an effect: effects with equal keys stack or refresh each other. The default value means no effect. For scripts a key is a
/// text: "sid/uid/id", with "/serial" if there is one, or a name that the script chose.
/// </summary>
/// <param name="Sid">Id of the skill.</param>
/// <param name="Uid">Id of the effect unit.</param>
/// <param name="Id">Id of the attribute effect or periodic effect.</param>
/// <param name="Serial">0 for an effect that stacks; otherwise unique in the battle.</param>
public readonly record struct StatusEffectKey(int Sid, int Uid, int Id, long Serial = 0)
{
    /// <summary>
    /// Texts that scripts have chosen as keys of their effects. The key of the text at index n has the serial number −1 − n; effects of
    /// skills never have negative ones.
    /// </summary>
    private static readonly PerGame<List<string>> ScriptKeys = new(() => []);

    public static implicit operator string?(StatusEffectKey key) => key switch
    {
        { Serial: < 0 } => ScriptKeys.Value[(int)(-1 - key.Serial)],
        { Serial: > 0 } => $"{key.Sid}/{key.Uid}/{key.Id}/{key.Serial}",
        _ => key == default ? null : $"{key.Sid}/{key.Uid}/{key.Id}",
    };

    public static implicit operator StatusEffectKey(string? text)
    {
        if (text is null)
            return default;
        if (Parse(text) is { } key && (string?)key == text)
            return key;
        var index = ScriptKeys.Value.IndexOf(text);
        if (index < 0)
        {
            index = ScriptKeys.Value.Count;
            ScriptKeys.Value.Add(text);
        }
        return new StatusEffectKey(Sid: 0, Uid: 0, Id: 0, Serial: -1 - index);
    }

    private static StatusEffectKey? Parse(string text) =>
        text.Split('/') is { Length: 3 or 4 } parts
        && int.TryParse(parts[0], out var sid) && int.TryParse(parts[1], out var uid) && int.TryParse(parts[2], out var id)
        && uint.TryParse(parts.ElementAtOrDefault(3) ?? "0", out var serial)
            ? new StatusEffectKey(sid, uid, id, serial)
            : default(StatusEffectKey?);
}
