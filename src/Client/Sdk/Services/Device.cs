using Engine;

namespace Vrk;

/// <summary>Facts about the device and the installed game.</summary>
public sealed class Device
{
    /// <summary>The game presents itself to its servers as the phone build, on every device.</summary>
    public DeviceType GetDeviceType() => DeviceType.Android;

    public bool HasNotchInScreen() => VrkCore.CallInt("CDeviceHasNotchInScreen") != 0;

    public int GetNotchWidth() => VrkCore.CallInt("CDeviceGetNotchWidth");

    public int GetNotchHeight() => VrkCore.CallInt("CDeviceGetNotchHeight");

    public string GetDeviceModel() => HostMachine.Model;

    public string GetUdid() => HostMachine.Id;

    /// <summary>Memory in megabytes.</summary>
    public int GetDeviceRam() => HostMachine.MemoryMegabytes;

    public string GetDeviceSystem() => HostMachine.System;

    public string GetIP() => HostMachine.IpAddress;

    public string? GetAppVersion() => VrkCore.CallText("CDeviceGetAppVersion");

    public string? GetAppBuild() => VrkCore.CallText("CDeviceGetAppBuild");

    /// <summary>The expansion archive; null when the game has none.</summary>
    public string? GetObbPath() => VrkCore.CallText("CDeviceGetObbPath");

    public string? GetAndroidId() => VrkCore.CallText("CDeviceGetAndroidId");

    public static bool IsAndroid64bit() => nint.Size == 8;
}
