namespace GameHost;

/// <summary>Component of the first scene that makes the scripts show the login screen.</summary>
public sealed class LoginManager : Manager
{
    protected override void OnCreate() => InstanceManager.Lua.CallIfDefined("GlobalFunc.LoadingLoginUI");
}
