using System.Net.NetworkInformation;
using Engine;

namespace GameHost;

/// <summary>Information about the device, for scripts.</summary>
public static class DeviceUtil
{
    public static bool NetAvailable => SystemInfo.IsOnline;

    /// <summary>Whether the device is online without paying for the traffic, which is always the case for a computer.</summary>
    public static bool IsWifi => SystemInfo.IsOnline;

    public static string GetSystemLanguage => SystemInfo.Language;

    public static string UUID => SystemInfo.Id;

    public static string DeviceModel => SystemInfo.Model;

    public static string SystemVersion => SystemInfo.System;

    public static string DeviceType => "Android";

    public static string IpAddress => SystemInfo.IpAddress;

    /// <summary>Hardware address of the last network interface; empty if there is none.</summary>
    public static string MacAddress => NetworkInterface.GetAllNetworkInterfaces().LastOrDefault()?.GetPhysicalAddress().ToString() ?? "";
}
