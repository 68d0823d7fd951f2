using System.Net.NetworkInformation;
using Engine;

namespace GameHost;

/// <summary>What the scripts may know about the device.</summary>
public static class DeviceUtil
{
    public static bool NetAvailable => Machine.IsOnline;

    /// <summary>Reachable without paying for each byte, as a computer always is.</summary>
    public static bool IsWifi => Machine.IsOnline;

    public static string GetSystemLanguage => Machine.Language;

    public static string UUID => Machine.Id;

    public static string DeviceModel => Machine.Model;

    public static string SystemVersion => Machine.System;

    public static string DeviceType => "Android";

    public static string IpAddress => Machine.IpAddress;

    /// <summary>The hardware address of the last network interface, or an empty text.</summary>
    public static string MacAddress => NetworkInterface.GetAllNetworkInterfaces().LastOrDefault()?.GetPhysicalAddress().ToString() ?? "";
}
