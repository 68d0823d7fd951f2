namespace Vrk;

/// <summary>Error of a login or purchase. Passed to scripts unchanged.</summary>
public sealed class Error
{
    public int Domain { get; set; }

    public int Code { get; set; }

    /// <summary>Error code of the platform's library.</summary>
    public int NativeCode { get; set; }

    public string? Description { get; set; } = "";

    public override string ToString() =>
        $"[Domain: {Domain} NativeCode: {NativeCode} Code: {Code} Description: {Description}]";

    /// <summary>
    /// Creates an error from the code and the description that the native library has reported. <paramref name="code"/> replaces the native
    /// code as the error's own code.
    /// </summary>
    internal static Error FromNative(int nativeCode, string? description, int? code = null) =>
        new() { Domain = ErrorDomain.SDK, Code = code ?? nativeCode, NativeCode = nativeCode, Description = description };
}
