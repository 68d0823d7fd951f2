namespace Vrk;

/// <summary>
/// The platform's voice service: rooms, voice messages and their texts. Operations answer with the library's code at once,
/// and later through one of the callbacks.
/// </summary>
public sealed partial class GameVoice
{
    public int SetOpenId(string openId) => VrkCore.Number("CGameVoiceSetOpenId", openId);

    public int Prepare() => VrkCore.Number("CGameVoicePrepare");

    public int ApplyMessageKey(int msTime) => VrkCore.Number("CGameVoiceApplyMessageKey", msTime);

    public bool IsDefault() => VrkCore.IsYes("CGameVoiceIsDefault");

    public bool IsCompleteSuccess(int code) => VrkCore.IsYes("CGameVoiceIsCompleteSuccess", code);

    public bool IsVoiceSuccess(int code) => VrkCore.IsYes("CGameVoiceIsVoiceSuccess", code);

    public int SetMaxMessageLength(int msTime) => VrkCore.Number("CGameVoiceSetMaxMessageLength", msTime);

    public int StartRecording(string savePath) => VrkCore.Number("CGameVoiceStartRecording", savePath);

    public int StopRecording() => VrkCore.Number("CGameVoiceStopRecording");

    public int UploadRecordedFile(string savePath, int timeout) => VrkCore.Number("CGameVoiceUploadRecordedFile", savePath, timeout);

    public int DownloadRecordedFile(string fileID, string savePath, int timeout) =>
        VrkCore.Number("CGameVoiceDownloadRecordedFile", fileID, savePath, timeout);

    public int PlayRecordedFile(string voiceFilePath) => VrkCore.Number("CGameVoicePlayRecordedFile", voiceFilePath);

    public int StopPlayFile() => VrkCore.Number("CGameVoiceStopPlayFile");

    public int SpeechToText(string fileId, int timeout, int language) =>
        VrkCore.Number("CGameVoiceSpeechToText", fileId, timeout, language);

    public int JoinTeamRoom(string roomName, int msTime) => VrkCore.Number("CGameVoiceJoinTeamRoom", roomName, msTime);

    public int JoinNationalRoom(string roomName, int msTime) => VrkCore.Number("CGameVoiceJoinNationalRoom", roomName, msTime);

    public int JoinFMRoom(string roomName, int msTime) => VrkCore.Number("CGameVoiceJoinFMRoom", roomName, msTime);

    public int QuitRoom(string roomName, int msTime) => VrkCore.Number("CGameVoiceQuitRoom", roomName, msTime);

    public void SetMode(GameVoiceMode mode) => VrkCore.Call("CGameVoiceSetMode", (int)mode);

    public int GetMicLevel(bool fadeOut) => VrkCore.Number("CGameVoiceGetMicLevel", fadeOut);

    public int GetSpeakerLevel() => VrkCore.Number("CGameVoiceGetSpeakerLevel");

    public int SetSpeakerVolume(int vol) => VrkCore.Number("CGameVoiceSetSpeakerVolume", vol);

    public int TestMic() => VrkCore.Number("CGameVoiceTestMic");

    public int OpenMic() => VrkCore.Number("CGameVoiceOpenMic");

    public int CloseMic() => VrkCore.Number("CGameVoiceCloseMic");

    public int OpenSpeaker() => VrkCore.Number("CGameVoiceOpenSpeaker");

    public int CloseSpeaker() => VrkCore.Number("CGameVoiceCloseSpeaker");
}
