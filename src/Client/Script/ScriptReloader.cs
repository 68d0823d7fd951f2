using System.Text.RegularExpressions;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// For authors: restarts the scripts from their sources when F4 is released, and shows errors on the screen. Only exists if the program has
/// set <see cref="LuaManager.SourceFolders"/>.
/// </summary>
internal sealed class ScriptReloader : Component
{
    private readonly ErrorMessage message = new();
    private bool isRestartDue;

    /// <summary>Whether the game has been launched and has left its first scene.</summary>
    private static bool IsLaunched => Game.Current.Scenes.ActiveNumber > (int)SceneName.Main;

    protected override void OnCreate() => Log.Written += message.OnLogged;

    protected override void OnDestroyed() => Log.Written -= message.OnLogged;

    protected override void OnFrame()
    {
        isRestartDue |= Input.WasReleased(Key.F4);
        // After an error during the launch, the game shows that in a dialog and ends.
        if (!IsLaunched)
            return;
        if (isRestartDue)
        {
            isRestartDue = false;
            Log.Info($"you type F4, We refresh LUA files.{AppConst.LuaBundleMode}");
            message.Clear();
            ScriptRestart.Run();
        }
        message.Update();
    }

    /// <summary>A message over everything else with an error. A click removes it.</summary>
    private sealed class ErrorMessage
    {
        private const string Name = "Error";
        private const int Order = 1000;

        /// <summary>What stands before the script and line of a script's error.</summary>
        private static readonly Regex Prefix = new($"^(.*{nameof(ScriptException)}|script): ");

        private UiComponent? view;

        /// <summary>The first error since the last frame. Those that follow at once are mostly its results.</summary>
        private volatile string? unshown;

        /// <summary>Can be called on any thread.</summary>
        public void OnLogged(LogEntry entry)
        {
            if (entry.Level == LogLevel.Error)
                unshown ??= Prefix.Replace(UnexpectedErrorReporter.Summary($"{entry.Text}\n{entry.Stack}"), "");
        }

        public void Clear()
        {
            unshown = null;
            view?.Dispose();
        }

        public void Update()
        {
            if (unshown is not { } error)
                return;
            unshown = null;
            if (view.Exists())
                return; // It shows the cause of this error.
            view = Create();
            view?.Child("error/text")?.Text = TipCenter.Instance.Format("script_error", error);
        }

        private static UiComponent? Create()
        {
            ExUIPackage.LoadPackage(UpdateLoadingManager.Package);
            if (UiPackage.Create(UpdateLoadingManager.Package, Name) is not UiComponent created)
                return null;
            created.Name = Name;
            created.Order = Order;
            created.Clicked = _ => created.Dispose();
            Game.Current.Ui.Add(created);
            created.Fill();
            return created;
        }
    }
}
