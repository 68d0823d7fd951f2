namespace GameHost;

/// <summary>Sits in the scene with which the game begins, and has the scripts show the login there.</summary>
public sealed class LoginManager : Manager
{
    protected override void OnCreate() => InstanceManager.Lua.CallIfDefined("GlobalFunc.LoadingLoginUI");
}
