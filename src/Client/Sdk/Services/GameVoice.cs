/*
 * Forwards voice requests to the native library and keeps no state in these methods. Each one
 * passes its arguments on in the same order to a single native function, whose name is
 * "CGameVoice" followed by the method's own name, and the methods with a result hand it back
 * untouched. The names are plain strings, so the compiler does not notice when one no longer
 * matches the library.
 */
namespace Vrk;

/// <summary>
/// The platform's voice service: rooms, voice messages and speech recognition. Operations return the library's status code immediately and
/// their result later through one of the callbacks.
/// </summary>
public sealed partial class GameVoice
{
    public int SetOpenId(string openId) => NativeSdk.CallInt("CGameVoiceSetOpenId", openId);

    public int Prepare() => NativeSdk.CallInt("CGameVoicePrepare");

    public int ApplyMessageKey(int msTime) => NativeSdk.CallInt("CGameVoiceApplyMessageKey", msTime);

    public bool IsDefault() => NativeSdk.CallBool("CGameVoiceIsDefault");

    /// <summary>
    /// The library itself judges the code, so callers need not compare it with numbers of their
    /// own.
    /// </summary>
    public bool IsCompleteSuccess(int code) => NativeSdk.CallBool("CGameVoiceIsCompleteSuccess", code);

    public bool IsVoiceSuccess(int code) => NativeSdk.CallBool("CGameVoiceIsVoiceSuccess", code);

    public int SetMaxMessageLength(int msTime) => NativeSdk.CallInt("CGameVoiceSetMaxMessageLength", msTime);

    public int StartRecording(string savePath) => NativeSdk.CallInt("CGameVoiceStartRecording", savePath);

    public int StopRecording() => NativeSdk.CallInt("CGameVoiceStopRecording");

    public int UploadRecordedFile(string savePath, int timeout) => NativeSdk.CallInt("CGameVoiceUploadRecordedFile", savePath, timeout);

    /// <summary>
    /// The file's id comes before the path here, while UploadRecordedFile starts with the path.
    /// Both are strings, so swapped arguments would still compile.
    /// </summary>
    public int DownloadRecordedFile(string fileID, string savePath, int timeout) =>
        NativeSdk.CallInt("CGameVoiceDownloadRecordedFile", fileID, savePath, timeout);

    public int PlayRecordedFile(string voiceFilePath) => NativeSdk.CallInt("CGameVoicePlayRecordedFile", voiceFilePath);

    public int StopPlayFile() => NativeSdk.CallInt("CGameVoiceStopPlayFile");

    /// <summary>
    /// Takes a file id, as DownloadRecordedFile does, and not a local path as PlayRecordedFile
    /// does.
    /// </summary>
    public int SpeechToText(string fileId, int timeout, int language) =>
        NativeSdk.CallInt("CGameVoiceSpeechToText", fileId, timeout, language);

    public int JoinTeamRoom(string roomName, int msTime) => NativeSdk.CallInt("CGameVoiceJoinTeamRoom", roomName, msTime);

    public int JoinNationalRoom(string roomName, int msTime) => NativeSdk.CallInt("CGameVoiceJoinNationalRoom", roomName, msTime);

    public int JoinFMRoom(string roomName, int msTime) => NativeSdk.CallInt("CGameVoiceJoinFMRoom", roomName, msTime);

    /// <summary>
    /// Nothing here remembers which room was joined, so the caller has to keep the name and pass it
    /// again.
    /// </summary>
    public int QuitRoom(string roomName, int msTime) => NativeSdk.CallInt("CGameVoiceQuitRoom", roomName, msTime);

    /// <summary>
    /// The mode crosses over as its number, so the values of GameVoiceMode must stay those the
    /// library expects. There is no status code to check here.
    /// </summary>
    public void SetMode(GameVoiceMode mode) => NativeSdk.Call("CGameVoiceSetMode", (int)mode);

    public int GetMicLevel(bool fadeOut) => NativeSdk.CallInt("CGameVoiceGetMicLevel", fadeOut);

    public int GetSpeakerLevel() => NativeSdk.CallInt("CGameVoiceGetSpeakerLevel");

    public int SetSpeakerVolume(int vol) => NativeSdk.CallInt("CGameVoiceSetSpeakerVolume", vol);

    public int TestMic() => NativeSdk.CallInt("CGameVoiceTestMic");

    public int OpenMic() => NativeSdk.CallInt("CGameVoiceOpenMic");

    public int CloseMic() => NativeSdk.CallInt("CGameVoiceCloseMic");

    public int OpenSpeaker() => NativeSdk.CallInt("CGameVoiceOpenSpeaker");

    public int CloseSpeaker() => NativeSdk.CallInt("CGameVoiceCloseSpeaker");
}
