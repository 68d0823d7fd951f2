using Engine;

namespace Vrk;

/// <summary>Facts about the device and the installed game.</summary>
public sealed class Device
{
    /// <summary>The game presents itself to its servers as the phone build, on every device.</summary>
    public DeviceType GetDeviceType() => DeviceType.Android;

    public bool HasNotchInScreen() => VrkCore.Number("CDeviceHasNotchInScreen") != 0;

    public int GetNotchWidth() => VrkCore.Number("CDeviceGetNotchWidth");

    public int GetNotchHeight() => VrkCore.Number("CDeviceGetNotchHeight");

    public string GetDeviceModel() => Machine.Model;

    public string GetUdid() => Machine.Id;

    /// <summary>Memory in megabytes.</summary>
    public int GetDeviceRam() => Machine.MemoryMegabytes;

    public string GetDeviceSystem() => Machine.System;

    public string GetIP() => Machine.IpAddress;

    public string? GetAppVersion() => VrkCore.Text("CDeviceGetAppVersion");

    public string? GetAppBuild() => VrkCore.Text("CDeviceGetAppBuild");

    /// <summary>The expansion archive; null when the game has none.</summary>
    public string? GetObbPath() => VrkCore.Text("CDeviceGetObbPath");

    public string? GetAndroidId() => VrkCore.Text("CDeviceGetAndroidId");

    public static bool IsAndroid64bit() => nint.Size == 8;
}
