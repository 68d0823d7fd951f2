namespace Vrk;

internal static partial class SdkStub
{
    /// <summary>Services that this machine does not have. Calling them does nothing and answers 0, "no" or no text.</summary>
    private const string Silent = """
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

    /// <summary>Voice needs a service behind it: every attempt to use it fails.</summary>
    private const string Failing = """
        CGameVoiceApplyMessageKey CGameVoiceCloseMic CGameVoiceCloseSpeaker CGameVoiceDownloadRecordedFile
        CGameVoiceGetMicLevel CGameVoiceGetSpeakerLevel CGameVoiceJoinFMRoom CGameVoiceJoinNationalRoom
        CGameVoiceJoinTeamRoom CGameVoiceOpenMic CGameVoiceOpenSpeaker CGameVoicePlayRecordedFile CGameVoicePrepare
        CGameVoiceQuitRoom CGameVoiceSetMaxMessageLength CGameVoiceSetOpenId CGameVoiceSetSpeakerVolume
        CGameVoiceSpeechToText CGameVoiceStartRecording CGameVoiceStopPlayFile CGameVoiceStopRecording CGameVoiceTestMic
        CGameVoiceUploadRecordedFile
        """;
}
