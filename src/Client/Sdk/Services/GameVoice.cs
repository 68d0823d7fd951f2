namespace Vrk;

/// <summary>
/// The platform's voice service: rooms, voice messages and speech recognition. Operations return the library's status code immediately and
/// their result later through one of the callbacks.
/// </summary>
public sealed partial class GameVoice
{
    public int SetOpenId(string openId) => VrkCore.CallInt("CGameVoiceSetOpenId", openId);

    public int Prepare() => VrkCore.CallInt("CGameVoicePrepare");

    public int ApplyMessageKey(int msTime) => VrkCore.CallInt("CGameVoiceApplyMessageKey", msTime);

    public bool IsDefault() => VrkCore.CallBool("CGameVoiceIsDefault");

    public bool IsCompleteSuccess(int code) => VrkCore.CallBool("CGameVoiceIsCompleteSuccess", code);

    public bool IsVoiceSuccess(int code) => VrkCore.CallBool("CGameVoiceIsVoiceSuccess", code);

    public int SetMaxMessageLength(int msTime) => VrkCore.CallInt("CGameVoiceSetMaxMessageLength", msTime);

    public int StartRecording(string savePath) => VrkCore.CallInt("CGameVoiceStartRecording", savePath);

    public int StopRecording() => VrkCore.CallInt("CGameVoiceStopRecording");

    public int UploadRecordedFile(string savePath, int timeout) => VrkCore.CallInt("CGameVoiceUploadRecordedFile", savePath, timeout);

    public int DownloadRecordedFile(string fileID, string savePath, int timeout) =>
        VrkCore.CallInt("CGameVoiceDownloadRecordedFile", fileID, savePath, timeout);

    public int PlayRecordedFile(string voiceFilePath) => VrkCore.CallInt("CGameVoicePlayRecordedFile", voiceFilePath);

    public int StopPlayFile() => VrkCore.CallInt("CGameVoiceStopPlayFile");

    public int SpeechToText(string fileId, int timeout, int language) =>
        VrkCore.CallInt("CGameVoiceSpeechToText", fileId, timeout, language);

    public int JoinTeamRoom(string roomName, int msTime) => VrkCore.CallInt("CGameVoiceJoinTeamRoom", roomName, msTime);

    public int JoinNationalRoom(string roomName, int msTime) => VrkCore.CallInt("CGameVoiceJoinNationalRoom", roomName, msTime);

    public int JoinFMRoom(string roomName, int msTime) => VrkCore.CallInt("CGameVoiceJoinFMRoom", roomName, msTime);

    public int QuitRoom(string roomName, int msTime) => VrkCore.CallInt("CGameVoiceQuitRoom", roomName, msTime);

    public void SetMode(GameVoiceMode mode) => VrkCore.Call("CGameVoiceSetMode", (int)mode);

    public int GetMicLevel(bool fadeOut) => VrkCore.CallInt("CGameVoiceGetMicLevel", fadeOut);

    public int GetSpeakerLevel() => VrkCore.CallInt("CGameVoiceGetSpeakerLevel");

    public int SetSpeakerVolume(int vol) => VrkCore.CallInt("CGameVoiceSetSpeakerVolume", vol);

    public int TestMic() => VrkCore.CallInt("CGameVoiceTestMic");

    public int OpenMic() => VrkCore.CallInt("CGameVoiceOpenMic");

    public int CloseMic() => VrkCore.CallInt("CGameVoiceCloseMic");

    public int OpenSpeaker() => VrkCore.CallInt("CGameVoiceOpenSpeaker");

    public int CloseSpeaker() => VrkCore.CallInt("CGameVoiceCloseSpeaker");
}
