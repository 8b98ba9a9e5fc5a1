using System.Net.NetworkInformation;

namespace Grimsquad.Services;

/// <summary>Knows whether the publisher can be reached: the built-in one always, any other while the device has a network.</summary>
public static class InternetConnectionManager
{
    public static bool isConnected => FennickServer.inst is not { isBuiltIn: false } || NetworkInterface.GetIsNetworkAvailable();
}
