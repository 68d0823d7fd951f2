namespace Vrk;

/// <summary>
/// The platform's voice service: rooms, voice messages and speech recognition. Operations return the library's status code immediately and
/// their result later through one of the callbacks.
/// </summary>
public sealed partial class GameVoice
{
    public int SetOpenId(string openId) => PlatformSdkLibrary.CallInt("CGameVoiceSetOpenId", openId);

    public int Prepare() => PlatformSdkLibrary.CallInt("CGameVoicePrepare");

    public int ApplyMessageKey(int msTime) => PlatformSdkLibrary.CallInt("CGameVoiceApplyMessageKey", msTime);

    public bool IsDefault() => PlatformSdkLibrary.CallBool("CGameVoiceIsDefault");

    public bool IsCompleteSuccess(int code) => PlatformSdkLibrary.CallBool("CGameVoiceIsCompleteSuccess", code);

    public bool IsVoiceSuccess(int code) => PlatformSdkLibrary.CallBool("CGameVoiceIsVoiceSuccess", code);

    public int SetMaxMessageLength(int msTime) => PlatformSdkLibrary.CallInt("CGameVoiceSetMaxMessageLength", msTime);

    public int StartRecording(string savePath) => PlatformSdkLibrary.CallInt("CGameVoiceStartRecording", savePath);

    public int StopRecording() => PlatformSdkLibrary.CallInt("CGameVoiceStopRecording");

    public int UploadRecordedFile(string savePath, int timeout) =>
        PlatformSdkLibrary.CallInt("CGameVoiceUploadRecordedFile", savePath, timeout);

    public int DownloadRecordedFile(string fileID, string savePath, int timeout) =>
        PlatformSdkLibrary.CallInt("CGameVoiceDownloadRecordedFile", fileID, savePath, timeout);

    public int PlayRecordedFile(string voiceFilePath) => PlatformSdkLibrary.CallInt("CGameVoicePlayRecordedFile", voiceFilePath);

    public int StopPlayFile() => PlatformSdkLibrary.CallInt("CGameVoiceStopPlayFile");

    public int SpeechToText(string fileId, int timeout, int language) =>
        PlatformSdkLibrary.CallInt("CGameVoiceSpeechToText", fileId, timeout, language);

    public int JoinTeamRoom(string roomName, int msTime) => PlatformSdkLibrary.CallInt("CGameVoiceJoinTeamRoom", roomName, msTime);

    public int JoinNationalRoom(string roomName, int msTime) => PlatformSdkLibrary.CallInt("CGameVoiceJoinNationalRoom", roomName, msTime);

    public int JoinFMRoom(string roomName, int msTime) => PlatformSdkLibrary.CallInt("CGameVoiceJoinFMRoom", roomName, msTime);

    public int QuitRoom(string roomName, int msTime) => PlatformSdkLibrary.CallInt("CGameVoiceQuitRoom", roomName, msTime);

    public void SetMode(GameVoiceMode mode) => PlatformSdkLibrary.Call("CGameVoiceSetMode", (int)mode);

    public int GetMicLevel(bool fadeOut) => PlatformSdkLibrary.CallInt("CGameVoiceGetMicLevel", fadeOut);

    public int GetSpeakerLevel() => PlatformSdkLibrary.CallInt("CGameVoiceGetSpeakerLevel");

    public int SetSpeakerVolume(int vol) => PlatformSdkLibrary.CallInt("CGameVoiceSetSpeakerVolume", vol);

    public int TestMic() => PlatformSdkLibrary.CallInt("CGameVoiceTestMic");

    public int OpenMic() => PlatformSdkLibrary.CallInt("CGameVoiceOpenMic");

    public int CloseMic() => PlatformSdkLibrary.CallInt("CGameVoiceCloseMic");

    public int OpenSpeaker() => PlatformSdkLibrary.CallInt("CGameVoiceOpenSpeaker");

    public int CloseSpeaker() => PlatformSdkLibrary.CallInt("CGameVoiceCloseSpeaker");
}
