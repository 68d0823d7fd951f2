using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Vrk;

/// <summary>
/// Calls functions of the platform's native library "vrkcore" by name, or of <see cref="SdkStub"/> where it is not installed. Must be
/// called on the main thread, except for crash reports. Arguments can be strings, numbers and handles. Each is passed as one machine word,
/// and functions ignore surplus arguments.
/// </summary>
internal static unsafe class NativeSdk
{
    public const string VRKCoreDLL = "vrkcore";

    private const int MaxArguments = 9;

    // Only with an assembly does this also look beside the program, and for the system's usual names, such as "libvrkcore.so".
    private static readonly nint Library = NativeLibrary.TryLoad(VRKCoreDLL, typeof(NativeSdk).Assembly, null, out var loaded) ? loaded : 0;

    /// <summary>
    /// Addresses of the native library's functions, by name. A function is looked up when it is first called. Without a library, the
    /// functions of <see cref="SdkStub"/> take their place.
    /// </summary>
    internal static ConcurrentDictionary<string, nint> Functions { get; } = new(Library == 0 ? SdkStub.Functions() : []);

    /// <summary>Releases the memory of a string that the native library has returned.</summary>
    internal static Action<nint> Free { get; set; } = text => NativeMemory.Free((void*)text);

    public static nint Call(string function, params ReadOnlySpan<object?> arguments)
    {
        var call = (delegate* unmanaged[Cdecl]<nint, nint, nint, nint, nint, nint, nint, nint, nint, nint>)AddressOf(function);
        Span<nint> words = stackalloc nint[MaxArguments];
        words.Clear();
        try
        {
            for (var i = 0; i < arguments.Length; i++)
                words[i] = ToNativeWord(arguments[i]);
            return call(words[0], words[1], words[2], words[3], words[4], words[5], words[6], words[7], words[8]);
        }
        finally
        {
            for (var i = 0; i < arguments.Length; i++)
                if (arguments[i] is string)
                    Marshal.FreeCoTaskMem(words[i]);
        }
    }

    public static int CallInt(string function, params ReadOnlySpan<object?> arguments) => (int)Call(function, arguments);

    /// <summary>Calls a function of the native library that returns a truth value. Only the number 1 counts as true.</summary>
    public static bool CallBool(string function, params ReadOnlySpan<object?> arguments) => CallInt(function, arguments) == 1;

    /// <summary>
    /// Calls a function of the native library that returns a string or null. Returns a copy of the string, and releases the library's own.
    /// </summary>
    public static string? CallText(string function, params ReadOnlySpan<object?> arguments)
    {
        var text = Call(function, arguments);
        if (text == 0)
            return null;
        var copy = Marshal.PtrToStringUTF8(text);
        Free(text);
        return copy;
    }

    private static nint AddressOf(string function)
    {
        if (Functions.TryGetValue(function, out var address))
            return address;
        if (Library == 0 || !NativeLibrary.TryGetExport(Library, function, out address))
            throw new EntryPointNotFoundException($"\"{VRKCoreDLL}\" has no function \"{function}\".");
        return Functions[function] = address;
    }

    private static nint ToNativeWord(object? argument) => argument switch
    {
        null => 0,
        string text => Marshal.StringToCoTaskMemUTF8(text),
        int number => number,
        bool flag => flag ? 1 : 0,
        nint handle => handle,
        _ => throw new ArgumentException($"A {argument.GetType().Name} cannot be passed to \"{VRKCoreDLL}\"."),
    };
}
