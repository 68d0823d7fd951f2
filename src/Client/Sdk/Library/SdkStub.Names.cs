namespace Vrk;

internal static partial class SdkStub
{
    /// <summary>
    /// Names of the functions whose services do not exist on this platform. They do nothing and return 0, which
    /// callers read as false or null.
    /// </summary>
    private const string NoOpFunctions = """
        CAccountAddFunctionParam CAccountCallFunction CAccountCallFunctionEnd
        CAccountCallFuntionBegin CAccountClean CAccountGetAppId CAccountGetAppKey CAccountGetChannelId
        CAccountGetChannelName CAccountGetEmail CAccountGetGender CAccountGetLocale CAccountGetOtherInfo
        CAccountGetProfileImage CAccountGotoBBS CAccountGotoComment CAccountGotoEnterAPPCetner CAccountGotoServiceCenter
        CAccountGotoUserCenter CAccountHasExitWindow CAccountHasServiceCenter CAccountHasUserCenter CAccountInit
        CAccountIsDefault CAccountPrepare CAccountSetDefaultAccountSDKByClassName CAccountSetOtherInfo CAccountShowDealView
        CAccountShowToolbar CAccountShowToolbarWithPlace CAccountSwtichAccount CAccountUseSDKExitWindow
        CBugReportPrepare CBugReportReportExceptionWithCategory CBugReportSetTag CBugReportSetUserIdentifier
        CBugReportSetUserValue
        CDeviceGetAndroidId CDeviceGetNotchHeight CDeviceGetNotchWidth CDeviceHasNotchInScreen
        CGameAnalysisCommit CGameAnalysisGetOtherInfo CGameAnalysisPrepare CGameAnalysisSetOtherInfo
        CGameVoiceInit CGameVoiceIsCompleteSuccess CGameVoiceIsDefault CGameVoiceIsVoiceSuccess CGameVoiceSetCallback
        CGameVoiceSetMode
        CPurchaseAddFunctionParam CPurchaseCallFunction CPurchaseCallFunctionEnd CPurchaseCallFuntionBegin CPurchaseClean
        CPurchaseCleanSyncParam CPurchaseGetOtherInfo CPurchaseGetSyncParam CPurchaseInit CPurchaseIsDefault
        CPurchasePrepare CPurchaseRequestLocalPrice CPurchaseSetDefaultPurchaseSDKByClassName CPurchaseSetOtherInfo
        CPurchaseSetSyncParam
        CPushAddFunctionParam CPushCallFunction CPushCallFunctionEnd CPushCallFuntionBegin CPushCancelPush CPushLocalPush
        CPushPrepare CPushSetOtherInfo
        CSharePrepare CShareShareImage CShareShareLinkURL CShareShareMusicURL CShareShareText CShareShareVideoURL
        """;

    /// <summary>
    /// Names of the functions for voice chat, whose service does not exist on this platform. They always return an error.
    /// </summary>
    private const string FailingFunctions = """
        CGameVoiceApplyMessageKey CGameVoiceCloseMic CGameVoiceCloseSpeaker CGameVoiceDownloadRecordedFile
        CGameVoiceGetMicLevel CGameVoiceGetSpeakerLevel CGameVoiceJoinFMRoom CGameVoiceJoinNationalRoom
        CGameVoiceJoinTeamRoom CGameVoiceOpenMic CGameVoiceOpenSpeaker CGameVoicePlayRecordedFile CGameVoicePrepare
        CGameVoiceQuitRoom CGameVoiceSetMaxMessageLength CGameVoiceSetOpenId CGameVoiceSetSpeakerVolume
        CGameVoiceSpeechToText CGameVoiceStartRecording CGameVoiceStopPlayFile CGameVoiceStopRecording CGameVoiceTestMic
        CGameVoiceUploadRecordedFile
        """;
}
