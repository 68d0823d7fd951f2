using Engine;

namespace Vrk;

/// <summary>Information about the device and the installed game.</summary>
public sealed class Device
{
    /// <summary>Always returns Android: the game identifies itself to its servers as the phone build on every device.</summary>
    public DeviceType GetDeviceType() => DeviceType.Android;

    public bool HasNotchInScreen() => NativeSdkCalls.CallInt("CDeviceHasNotchInScreen") != 0;

    public int GetNotchWidth() => NativeSdkCalls.CallInt("CDeviceGetNotchWidth");

    public int GetNotchHeight() => NativeSdkCalls.CallInt("CDeviceGetNotchHeight");

    public string GetDeviceModel() => SystemInfo.Model;

    public string GetUdid() => SystemInfo.Id;

    /// <summary>Memory in megabytes.</summary>
    public int GetDeviceRam() => SystemInfo.MemoryMegabytes;

    public string GetDeviceSystem() => SystemInfo.System;

    public string GetIP() => SystemInfo.IpAddress;

    public string? GetAppVersion() => NativeSdkCalls.CallText("CDeviceGetAppVersion");

    public string? GetAppBuild() => NativeSdkCalls.CallText("CDeviceGetAppBuild");

    /// <summary>Path of the expansion archive; null if there is none.</summary>
    public string? GetObbPath() => NativeSdkCalls.CallText("CDeviceGetObbPath");

    public string? GetAndroidId() => NativeSdkCalls.CallText("CDeviceGetAndroidId");

    public static bool IsAndroid64bit() => nint.Size == 8;
}
