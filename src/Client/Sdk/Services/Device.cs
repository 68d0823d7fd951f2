using Engine;

namespace Vrk;

/// <summary>Information about the device and the installed game.</summary>
public sealed class Device
{
    /// <summary>Always returns Android: the game identifies itself to its servers as the phone build on every device.</summary>
    public DeviceType GetDeviceType() => DeviceType.Android;

    public bool HasNotchInScreen() => NativeSdk.CallInt("CDeviceHasNotchInScreen") != 0;

    public int GetNotchWidth() => NativeSdk.CallInt("CDeviceGetNotchWidth");

    public int GetNotchHeight() => NativeSdk.CallInt("CDeviceGetNotchHeight");

    public string GetDeviceModel() => SystemInfo.Model;

    public string GetUdid() => SystemInfo.Id;

    /// <summary>Memory in megabytes.</summary>
    public int GetDeviceRam() => SystemInfo.MemoryMegabytes;

    public string GetDeviceSystem() => SystemInfo.System;

    public string GetIP() => SystemInfo.IpAddress;

    public string? GetAppVersion() => NativeSdk.CallText("CDeviceGetAppVersion");

    public string? GetAppBuild() => NativeSdk.CallText("CDeviceGetAppBuild");

    /// <summary>Path of the expansion archive; null if there is none.</summary>
    public string? GetObbPath() => NativeSdk.CallText("CDeviceGetObbPath");

    public string? GetAndroidId() => NativeSdk.CallText("CDeviceGetAndroidId");

    public static bool IsAndroid64bit() => nint.Size == 8;
}
