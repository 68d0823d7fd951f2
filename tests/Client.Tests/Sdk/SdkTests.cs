/*
 * Runs the C# side of the native SDK against a table of function pointers, NativeSdk.Functions,
 * whose entries the tests replace with static methods of their own. Calls go through SDKCenter to
 * such an entry, and answers come back through callbacks that are delivered while frames run. The
 * table and NativeSdk.Free are process-wide, so each test instance copies them when it is
 * constructed and puts them back in Dispose. Replacements must therefore be in place before the
 * SDK call that is to meet them.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Engine;
using Vrk;
using Xunit;

public sealed unsafe class SdkTests : HeadlessGame
{
    /// <summary>
    /// Static because AnswerAtOnce, as an UnmanagedCallersOnly method, has no instance; its thread
    /// reads the pointer from here.
    /// </summary>
    private static delegate* unmanaged<int, nint, void> loginFinished;

    /// <summary>
    /// Static for the same reason: TakeBug fills it without an instance. It outlives a single test,
    /// so ListenForBugs empties it first.
    /// </summary>
    private static readonly List<string> Bugs = [];

    private readonly Dictionary<string, nint> functions = new(NativeSdk.Functions);
    private readonly Action<nint> free = NativeSdk.Free;
    private readonly List<string?> answers = [];

    public override void Dispose()
    {
        foreach (var (name, address) in functions)
            NativeSdk.Functions[name] = address;
        NativeSdk.Free = free;
        base.Dispose();
    }

    [Fact]
    public void SDK_stub_implements_every_library_function()
    {
        Assert.Equal(127, NativeSdk.Functions.Count);
        using var program = new PEReader(File.OpenRead(typeof(NativeSdk).Assembly.Location));
        var reader = program.GetMetadataReader();
        var called = new List<string>();
        // Walks the literals of the compiled assembly. Offset 0 of that heap is the empty entry,
        // so the walk starts at 1, and GetNextHandle returns a nil handle at the end. The pattern
        // keeps names such as CAccountGetName but drops those with Did after the prefix.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            if (Regex.IsMatch(reader.GetUserString(text),
                "^C(Account|BugReport|Device|Dictiona|GameAnalysis|GameVoice|Purchase|Push|Share)(?!Did)[A-Za-z]+$"))
                called.Add(reader.GetUserString(text));
        // Assert.All passes on an empty list, so a pattern that no longer matches would go
        // unnoticed without this line.
        Assert.NotEmpty(called);
        Assert.All(called, name => Assert.Contains(name, NativeSdk.Functions.Keys));
    }

    [Fact]
    public void Callbacks_during_initialization_arrive_once_in_the_next_frame()
    {
        NativeSdk.Functions["CAccountSetCallback"] = (nint)(delegate* unmanaged<nint, void>)&AnswerAtOnce;
        SDKCenter.GetAccount().DidLoginFinishedCallback = error => answers.Add(error?.ToString());
        // AnswerAtOnce has joined its thread before it returns, so an answer given by now is
        // waiting for a frame and has not been lost.
        Assert.Empty(answers);
        GameHost.Runloop.Instance();
        // The second frame would reveal an answer that is delivered twice.
        Frames(2);
        Assert.Equal(["[Domain: -5000 NativeCode: 3 Code: 3 Description: 取消]"], answers);
    }

    [Fact]
    public void Library_strings_are_freed_exactly_once()
    {
        var freed = 0;
        // Counts each release and then passes it on to the saved function, so the memory is really
        // freed.
        NativeSdk.Free = text =>
        {
            freed++;
            free(text);
        };
        NativeSdk.Functions["CGameAnalysisPrepare"] = NativeSdk.Functions["CAccountGetName"];
        SDKCenter.GetGameAnalysis().Prepare();
        var account = SDKCenter.GetAccount();
        Assert.Equal("Guest", account.Name());
        Assert.Null(account.Email());
        Assert.Equal(2, freed);
        account.SetSyncParam("服", "一");
        account.SetSyncParam("b", "2");
        // The second value of b replaces the first: three writes leave two entries, and reading
        // them back raises the count from 2 to 6.
        account.SetSyncParam("b", "3");
        Assert.Equal(new Dictionary<string, string?> { ["服"] = "一", ["b"] = "3" }, account.GetAllSyncParam());
        Assert.Equal(6, freed);
        account.CleanSyncParam();
        Assert.Empty(account.GetAllSyncParam());
    }

    [Fact]
    public void Guests_can_log_in_but_not_purchase()
    {
        GameHost.Runloop.Instance();
        // A null error means success. Each step below waits for its answer before the next
        // request, which fixes the order of the list.
        SDKCenter.GetAccount().DidLoginFinishedCallback = error => answers.Add(error?.Description ?? "logged in");
        SDKCenter.GetPurchase().DidPurchaseFinishedCallback = error => answers.Add(error?.Code.ToString());
        SDKCenter.GetAccount().Login();
        FramesUntil(() => answers.Count == 1);
        SDKCenter.GetPurchase().StartPurchase();
        FramesUntil(() => answers.Count == 2);
        SDKCenter.GetAccount().DidBindingFinishedCallback = error => answers.Add(error?.Code.ToString());
        SDKCenter.GetAccount().BindingAccount();
        FramesUntil(() => answers.Count == 3);
        Assert.Equal(["logged in", "-5002", "-1"], answers);
        Assert.False(SDKCenter.GetGameVoice().IsVoiceSuccess(SDKCenter.GetGameVoice().OpenMic()));
    }

    [Fact]
    public void Native_bools_are_true_only_for_1_except_HasNotch()
    {
        // Both entries now return 2, which is neither 0 nor 1: IsDefault must take it as false,
        // HasNotchInScreen as true.
        NativeSdk.Functions["CAccountIsDefault"] = NativeSdk.Functions["CDeviceHasNotchInScreen"] =
            (nint)(delegate* unmanaged<int>)&Two;
        Assert.False(SDKCenter.GetAccount().IsDefault());
        Assert.True(SDKCenter.GetDevice().HasNotchInScreen());
    }

    /// <summary>
    /// In the second row the text before the exception name is dropped, "A:B" becomes "A.B", the
    /// constructor frame disappears and the path is cut to start at /Assets. Text without an
    /// exception name, as in the first row, is filed under EngineLogError.
    /// </summary>
    [Theory]
    [InlineData("no luck: none", "", "EngineLogError|no luck: none|")]
    [InlineData("a.b: c: IOException: disk: full", "A:B ()\nA..ctor ()\nC:D (at /home/Assets/c.cs:3)",
        "IOException|disk: full|A.B ()\nC.D (at /Assets/c.cs:3)\n")]
    [InlineData("Unhandled Exception: System.Oops: It broke. at A.B at C.D", "", "Oops|It broke.|A.B\nC.D\n")]
    [InlineData("Unhandled Exception: LuaException: a.lua: no stack traceback: [C] [D]", "", "LuaException|a.lua: no |[C]\n[D]\n")]
    public void Logged_errors_are_reported_once_with_type_reason_and_stack(string text, string stack, string report)
    {
        ListenForBugs();
        Log.Warning("only a warning");
        Log.Failure(text, stack);
        Assert.StartsWith(report, Assert.Single(Bugs));
    }

    [Fact]
    public void Unhandled_exceptions_are_reported()
    {
        ListenForBugs();
        // The exception has to be thrown, not just created, because only then does it carry the
        // stack with file and line that the pattern expects.
        var exception = Record.Exception(void () => throw new InvalidOperationException("damaged"));
        SDKCenter.GetBugReport().OnUncaughtExceptionHandler(this, new UnhandledExceptionEventArgs(exception!, isTerminating: true));
        Assert.Matches(@"^InvalidOperationException\|damaged\|.* \(\) \(at .*SdkTests.cs.\d+\)\n", Assert.Single(Bugs));
    }

    private static void ListenForBugs()
    {
        Bugs.Clear();
        NativeSdk.Functions["CBugReportReportExceptionWithCategory"] =
            (nint)(delegate* unmanaged<int, nint, nint, nint, void>)&TakeBug;
        SDKCenter.GetInstance();
    }

    /// <summary>A bug reporter that logs an error itself, which must not be reported again.</summary>
    [UnmanagedCallersOnly]
    private static void TakeBug(int category, nint name, nint reason, nint stack)
    {
        Bugs.Add(string.Join('|', new[] { name, reason, stack }.Select(text => Marshal.PtrToStringUTF8(text))));
        Log.Error("the library is unwell");
    }

    [UnmanagedCallersOnly]
    private static int Two() => 2;

    /// <summary>Responds on another thread, and frees its text immediately afterwards.</summary>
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
        // Waiting here makes the answer arrive while the library function is still running, yet
        // from a foreign thread.
        thread.Join();
    }
}
