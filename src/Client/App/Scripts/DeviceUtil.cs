using System.Net.NetworkInformation;
using Engine;

namespace GameHost;

/// <summary>Information about the device, for scripts.</summary>
public static class DeviceUtil
{
    public static bool NetAvailable => HostMachine.IsOnline;

    /// <summary>Whether the device is online without paying for the traffic, which is always the case for a computer.</summary>
    public static bool IsWifi => HostMachine.IsOnline;

    public static string GetSystemLanguage => HostMachine.Language;

    public static string UUID => HostMachine.Id;

    public static string DeviceModel => HostMachine.Model;

    public static string SystemVersion => HostMachine.System;

    public static string DeviceType => "Android";

    public static string IpAddress => HostMachine.IpAddress;

    /// <summary>Hardware address of the last network interface; empty if there is none.</summary>
    public static string MacAddress => NetworkInterface.GetAllNetworkInterfaces().LastOrDefault()?.GetPhysicalAddress().ToString() ?? "";
}
