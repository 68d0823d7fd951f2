using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Vrk;
using Xunit;

public sealed unsafe class SdkTests : HeadlessGame
{
    private static delegate* unmanaged<int, nint, void> loginFinished;

    private readonly Dictionary<string, nint> functions = new(VrkCore.Functions);
    private readonly Action<nint> free = VrkCore.Free;
    private readonly List<string?> answers = [];

    public override void Dispose()
    {
        foreach (var (name, address) in functions)
            VrkCore.Functions[name] = address;
        VrkCore.Free = free;
        base.Dispose();
    }

    [Fact]
    public void The_stand_in_has_every_function_of_the_library_and_all_that_the_game_calls()
    {
        Assert.Equal(127, VrkCore.Functions.Count);
        using var program = new PEReader(File.OpenRead(typeof(VrkCore).Assembly.Location));
        var reader = program.GetMetadataReader();
        var called = new List<string>();
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            if (Regex.IsMatch(reader.GetUserString(text), "^C(Account|BugReport|Device|Dictiona|GameAnalysis|GameVoice|Purchase|Push|Share)(?!Did)[A-Za-z]+$"))
                called.Add(reader.GetUserString(text));
        Assert.NotEmpty(called);
        Assert.All(called, name => Assert.Contains(name, VrkCore.Functions.Keys));
    }

    [Fact]
    public void An_answer_during_initialisation_arrives_once_in_the_next_frame()
    {
        VrkCore.Functions["CAccountSetCallback"] = (nint)(delegate* unmanaged<nint, void>)&AnswerAtOnce;
        SDKCenter.GetAccount().DidLoginFinishedCallback = error => answers.Add(error?.ToString());
        Assert.Empty(answers);
        GameHost.Runloop.Instance();
        Frames(2);
        Assert.Equal(["[Domain: -5000 NativeCode: 3 Code: 3 Description: 取消]"], answers);
    }

    [Fact]
    public void Every_text_of_the_library_is_freed_once()
    {
        var freed = 0;
        VrkCore.Free = text =>
        {
            freed++;
            free(text);
        };
        VrkCore.Functions["CGameAnalysisPrepare"] = VrkCore.Functions["CAccountGetName"];
        SDKCenter.GetGameAnalysis().Prepare();
        var account = SDKCenter.GetAccount();
        Assert.Equal("Guest", account.Name());
        Assert.Null(account.Email());
        Assert.Equal(2, freed);
        account.SetSyncParam("服", "一");
        account.SetSyncParam("b", "2");
        account.SetSyncParam("b", "3");
        Assert.Equal(new Dictionary<string, string?> { ["服"] = "一", ["b"] = "3" }, account.GetAllSyncParam());
        Assert.Equal(6, freed);
        account.CleanSyncParam();
        Assert.Empty(account.GetAllSyncParam());
    }

    [Fact]
    public void A_guest_can_log_in_but_not_buy()
    {
        GameHost.Runloop.Instance();
        SDKCenter.GetAccount().DidLoginFinishedCallback = error => answers.Add(error?.Description ?? "logged in");
        SDKCenter.GetPurchase().DidPurchaseFinishedCallback = error => answers.Add(error?.Code.ToString());
        SDKCenter.GetAccount().Login();
        FramesUntil(() => answers.Count == 1);
        SDKCenter.GetPurchase().StartPurchase();
        FramesUntil(() => answers.Count == 2);
        Assert.Equal(["logged in", "-5002"], answers);
        Assert.False(SDKCenter.GetGameVoice().IsVoiceSuccess(SDKCenter.GetGameVoice().OpenMic()));
    }

    [Fact]
    public void Only_one_means_yes_but_any_number_means_a_notch()
    {
        VrkCore.Functions["CAccountIsDefault"] = VrkCore.Functions["CDeviceHasNotchInScreen"] = (nint)(delegate* unmanaged<int>)&Two;
        Assert.False(SDKCenter.GetAccount().IsDefault());
        Assert.True(SDKCenter.GetDevice().HasNotchInScreen());
    }

    [UnmanagedCallersOnly]
    private static int Two() => 2;

    /// <summary>Answers on a thread of its own, and takes its text back right after.</summary>
    [UnmanagedCallersOnly]
    private static void AnswerAtOnce(nint login)
    {
        loginFinished = (delegate* unmanaged<int, nint, void>)login;
        var thread = new Thread(() =>
        {
            var text = Marshal.StringToCoTaskMemUTF8("取消");
            loginFinished(3, text);
            Marshal.WriteInt64(text, 0);
            Marshal.FreeCoTaskMem(text);
        });
        thread.Start();
        thread.Join();
    }
}
