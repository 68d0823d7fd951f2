namespace Vrk;

/// <summary>
/// The platform's voice service: rooms, voice messages and speech recognition. Operations return the library's status code immediately and
/// their result later through one of the callbacks.
/// </summary>
public sealed partial class GameVoice
{
    public int SetOpenId(string openId) => NativeSdkCalls.CallInt("CGameVoiceSetOpenId", openId);

    public int Prepare() => NativeSdkCalls.CallInt("CGameVoicePrepare");

    public int ApplyMessageKey(int msTime) => NativeSdkCalls.CallInt("CGameVoiceApplyMessageKey", msTime);

    public bool IsDefault() => NativeSdkCalls.CallBool("CGameVoiceIsDefault");

    public bool IsCompleteSuccess(int code) => NativeSdkCalls.CallBool("CGameVoiceIsCompleteSuccess", code);

    public bool IsVoiceSuccess(int code) => NativeSdkCalls.CallBool("CGameVoiceIsVoiceSuccess", code);

    public int SetMaxMessageLength(int msTime) => NativeSdkCalls.CallInt("CGameVoiceSetMaxMessageLength", msTime);

    public int StartRecording(string savePath) => NativeSdkCalls.CallInt("CGameVoiceStartRecording", savePath);

    public int StopRecording() => NativeSdkCalls.CallInt("CGameVoiceStopRecording");

    public int UploadRecordedFile(string savePath, int timeout) =>
        NativeSdkCalls.CallInt("CGameVoiceUploadRecordedFile", savePath, timeout);

    public int DownloadRecordedFile(string fileID, string savePath, int timeout) =>
        NativeSdkCalls.CallInt("CGameVoiceDownloadRecordedFile", fileID, savePath, timeout);

    public int PlayRecordedFile(string voiceFilePath) => NativeSdkCalls.CallInt("CGameVoicePlayRecordedFile", voiceFilePath);

    public int StopPlayFile() => NativeSdkCalls.CallInt("CGameVoiceStopPlayFile");

    public int SpeechToText(string fileId, int timeout, int language) =>
        NativeSdkCalls.CallInt("CGameVoiceSpeechToText", fileId, timeout, language);

    public int JoinTeamRoom(string roomName, int msTime) => NativeSdkCalls.CallInt("CGameVoiceJoinTeamRoom", roomName, msTime);

    public int JoinNationalRoom(string roomName, int msTime) => NativeSdkCalls.CallInt("CGameVoiceJoinNationalRoom", roomName, msTime);

    public int JoinFMRoom(string roomName, int msTime) => NativeSdkCalls.CallInt("CGameVoiceJoinFMRoom", roomName, msTime);

    public int QuitRoom(string roomName, int msTime) => NativeSdkCalls.CallInt("CGameVoiceQuitRoom", roomName, msTime);

    public void SetMode(GameVoiceMode mode) => NativeSdkCalls.Call("CGameVoiceSetMode", (int)mode);

    public int GetMicLevel(bool fadeOut) => NativeSdkCalls.CallInt("CGameVoiceGetMicLevel", fadeOut);

    public int GetSpeakerLevel() => NativeSdkCalls.CallInt("CGameVoiceGetSpeakerLevel");

    public int SetSpeakerVolume(int vol) => NativeSdkCalls.CallInt("CGameVoiceSetSpeakerVolume", vol);

    public int TestMic() => NativeSdkCalls.CallInt("CGameVoiceTestMic");

    public int OpenMic() => NativeSdkCalls.CallInt("CGameVoiceOpenMic");

    public int CloseMic() => NativeSdkCalls.CallInt("CGameVoiceCloseMic");

    public int OpenSpeaker() => NativeSdkCalls.CallInt("CGameVoiceOpenSpeaker");

    public int CloseSpeaker() => NativeSdkCalls.CallInt("CGameVoiceCloseSpeaker");
}
