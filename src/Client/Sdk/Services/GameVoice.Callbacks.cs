/*
 * Receives the results of the native voice service and passes them to the handlers set on the
 * GameVoice. The constructor registers one static function per kind of result. Each function
 * copies its texts into managed strings while the native pointers are still valid, then
 * PostCallback queues the handler call for the main thread. Codes are passed on as they come,
 * without being judged or turned into an Error, so handlers must check them. A handler that is not
 * set is skipped.
 */
using System.Runtime.InteropServices;

namespace Vrk;

public sealed unsafe partial class GameVoice
{
    public GameVoice()
    {
        NativeSdk.Call("CGameVoiceInit");
        // Position alone decides which event a pointer receives. Several functions share a
        // signature, such as those for upload and download, so swapping two would compile and run
        // but deliver results to the wrong handler.
        NativeSdk.Call("CGameVoiceSetCallback",
            (nint)(delegate* unmanaged<int, nint, int, void>)&CGameVoiceDidJoinRoom,
            (nint)(delegate* unmanaged<int, nint, int, void>)&CGameVoiceDidStatusUpdate,
            (nint)(delegate* unmanaged<int, nint, void>)&CGameVoiceDidQuitRoom,
            (nint)(delegate* unmanaged<int, nint, nint, void>)&CGameVoiceDidUpdloadFile,
            (nint)(delegate* unmanaged<int, nint, nint, void>)&CGameVoiceDidDownloadFile,
            (nint)(delegate* unmanaged<int, nint, void>)&CGameVoiceDidPlayRecordedFile,
            (nint)(delegate* unmanaged<int, void>)&CGameVoiceDidApplyMessageKey,
            (nint)(delegate* unmanaged<int, nint, nint, void>)&CGameVoiceDidSpeechToText,
            (nint)(delegate* unmanaged<int, int, nint, void>)&CGameVoiceDidStreamSpeechToText);
    }

    /// <summary>Parameters: completion code, room name, member id.</summary>
    public Action<int, string?, int>? DidJoinRoomCallback { get; set; }

    /// <summary>Parameters: status code, room name, member id.</summary>
    public Action<int, string?, int>? DidStatusUpdateCallback { get; set; }

    /// <summary>Parameters: completion code, room name.</summary>
    public Action<int, string?>? DidQuitRoomCallback { get; set; }

    /// <summary>Parameters: completion code, local path, file id of the service.</summary>
    public Action<int, string?, string?>? DidUpdloadFileCallback { get; set; }

    /// <inheritdoc cref="DidUpdloadFileCallback"/>
    public Action<int, string?, string?>? DidDownloadFileCallback { get; set; }

    /// <summary>Parameters: completion code, local path.</summary>
    public Action<int, string?>? DidPlayRecordedFileCallback { get; set; }

    /// <summary>Parameter: completion code.</summary>
    public Action<int>? DidApplyMessageKeyCallback { get; set; }

    /// <summary>Parameters: completion code, file id of the service, recognised text.</summary>
    public Action<int, string?, string?>? DidSpeechToTextCallback { get; set; }

    /// <summary>Parameters: completion code, error code, recognised text.</summary>
    public Action<int, int, string?>? DidStreamSpeechToTextCallback { get; set; }

    /// <summary>
    /// The attribute makes the function callable from native code only; managed code can take its
    /// address but not call it. An exception must not leave it, which is one reason to run handlers
    /// later, inside SDKSyncEvent.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CGameVoiceDidJoinRoom(int compleCode, nint roomName, int memberID)
    {
        // The lambda runs in a later frame, when the native text may be gone, so it captures this
        // copy and not the address. Address 0 gives null.
        var room = Marshal.PtrToStringUTF8(roomName);
        PostCallback("CGameVoiceDidJoinRoomError", voice => voice.DidJoinRoomCallback?.Invoke(compleCode, room, memberID));
    }

    [UnmanagedCallersOnly]
    private static void CGameVoiceDidStatusUpdate(int compleCode, nint roomName, int memberID)
    {
        var room = Marshal.PtrToStringUTF8(roomName);
        // Every update is posted as its own event, so updates are not merged even if several
        // arrive before the next frame.
        PostCallback("CGameVoiceDidStatusUpdateError", voice => voice.DidStatusUpdateCallback?.Invoke(compleCode, room, memberID));
    }

    [UnmanagedCallersOnly]
    private static void CGameVoiceDidQuitRoom(int compleCode, nint roomName)
    {
        var room = Marshal.PtrToStringUTF8(roomName);
        PostCallback("CGameVoiceDidQuitRoomError", voice => voice.DidQuitRoomCallback?.Invoke(compleCode, room));
    }

    [UnmanagedCallersOnly]
    private static void CGameVoiceDidUpdloadFile(int compleCode, nint filePath, nint fileID)
    {
        // Both texts are copied before posting, and either can be null independently of the code.
        var (path, id) = (Marshal.PtrToStringUTF8(filePath), Marshal.PtrToStringUTF8(fileID));
        PostCallback("CGameVoiceDidUpdloadFileError", voice => voice.DidUpdloadFileCallback?.Invoke(compleCode, path, id));
    }

    [UnmanagedCallersOnly]
    private static void CGameVoiceDidDownloadFile(int compleCode, nint filePath, nint fileID)
    {
        var (path, id) = (Marshal.PtrToStringUTF8(filePath), Marshal.PtrToStringUTF8(fileID));
        PostCallback("CGameVoiceDidDownloadFileError", voice => voice.DidDownloadFileCallback?.Invoke(compleCode, path, id));
    }

    [UnmanagedCallersOnly]
    private static void CGameVoiceDidPlayRecordedFile(int compleCode, nint filePath)
    {
        var path = Marshal.PtrToStringUTF8(filePath);
        PostCallback("CGameVoiceDidPlayRecordedFileError", voice => voice.DidPlayRecordedFileCallback?.Invoke(compleCode, path));
    }

    /// <summary>
    /// The only argument is a number passed by value, so there is nothing to copy before posting.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CGameVoiceDidApplyMessageKey(int compleCode) =>
        PostCallback("CGameVoiceDidApplyMessageKeyError", voice => voice.DidApplyMessageKeyCallback?.Invoke(compleCode));

    [UnmanagedCallersOnly]
    private static void CGameVoiceDidSpeechToText(int compleCode, nint fileID, nint result)
    {
        // The file id lets a handler match the text to its request, as results arrive separately
        // from the calls that caused them.
        var (id, text) = (Marshal.PtrToStringUTF8(fileID), Marshal.PtrToStringUTF8(result));
        PostCallback("CGameVoiceDidSpeechToTextError", voice => voice.DidSpeechToTextCallback?.Invoke(compleCode, id, text));
    }

    /// <summary>
    /// The second argument is a number here, where CGameVoiceDidSpeechToText has a text address.
    /// The two functions therefore cannot stand in for each other in the registration.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CGameVoiceDidStreamSpeechToText(int compleCode, int erroCode, nint result)
    {
        var text = Marshal.PtrToStringUTF8(result);
        PostCallback("CGameVoiceDidStreamSpeechToTextError", voice =>
            voice.DidStreamSpeechToTextCallback?.Invoke(compleCode, erroCode, text));
    }

    /// <summary>
    /// The GameVoice is looked up when the event runs, not when the library calls, so SDKCenter is
    /// used on the main thread. The handler is also read at that moment, so replacing it in between
    /// redirects results already queued. The name only identifies the event in the log if the
    /// handler throws.
    /// </summary>
    private static void PostCallback(string name, Action<GameVoice> call) =>
        SDKSyncEvent.Post(name, () => call(SDKCenter.GetGameVoice()));
}
