namespace Vrk;

/// <summary>Why a login or a purchase failed. The scripts get it as it is.</summary>
public sealed class Error
{
    public int Domain { get; set; }

    public int Code { get; set; }

    /// <summary>The platform library's own number.</summary>
    public int NativeCode { get; set; }

    public string? Description { get; set; } = "";

    public override string ToString() =>
        $"[Domain: {Domain} NativeCode: {NativeCode} Code: {Code} Description: {Description}]";

    /// <summary>An error that the platform's library reported.</summary>
    internal static Error FromNative(int nativeCode, string? description, int? code = null) =>
        new() { Domain = ErrorDomain.SDK, Code = code ?? nativeCode, NativeCode = nativeCode, Description = description };
}
