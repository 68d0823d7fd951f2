using System.Net.NetworkInformation;
using Engine;

namespace GameHost;

/// <summary>What the scripts may know about the device.</summary>
public static class DeviceUtil
{
    public static bool NetAvailable => HostMachine.IsOnline;

    /// <summary>Reachable without paying for each byte, as a computer always is.</summary>
    public static bool IsWifi => HostMachine.IsOnline;

    public static string GetSystemLanguage => HostMachine.Language;

    public static string UUID => HostMachine.Id;

    public static string DeviceModel => HostMachine.Model;

    public static string SystemVersion => HostMachine.System;

    public static string DeviceType => "Android";

    public static string IpAddress => HostMachine.IpAddress;

    /// <summary>The hardware address of the last network interface, or an empty text.</summary>
    public static string MacAddress => NetworkInterface.GetAllNetworkInterfaces().LastOrDefault()?.GetPhysicalAddress().ToString() ?? "";
}
