using Engine;

namespace Vrk;

/// <summary>Information about the device and the installed game.</summary>
public sealed class Device
{
    /// <summary>Always returns Android: the game identifies itself to its servers as the phone build on every device.</summary>
    public DeviceType GetDeviceType() => DeviceType.Android;

    public bool HasNotchInScreen() => VrkCore.CallInt("CDeviceHasNotchInScreen") != 0;

    public int GetNotchWidth() => VrkCore.CallInt("CDeviceGetNotchWidth");

    public int GetNotchHeight() => VrkCore.CallInt("CDeviceGetNotchHeight");

    public string GetDeviceModel() => SystemInfo.Model;

    public string GetUdid() => SystemInfo.Id;

    /// <summary>Memory in megabytes.</summary>
    public int GetDeviceRam() => SystemInfo.MemoryMegabytes;

    public string GetDeviceSystem() => SystemInfo.System;

    public string GetIP() => SystemInfo.IpAddress;

    public string? GetAppVersion() => VrkCore.CallText("CDeviceGetAppVersion");

    public string? GetAppBuild() => VrkCore.CallText("CDeviceGetAppBuild");

    /// <summary>Path of the expansion archive; null if there is none.</summary>
    public string? GetObbPath() => VrkCore.CallText("CDeviceGetObbPath");

    public string? GetAndroidId() => VrkCore.CallText("CDeviceGetAndroidId");

    public static bool IsAndroid64bit() => nint.Size == 8;
}
