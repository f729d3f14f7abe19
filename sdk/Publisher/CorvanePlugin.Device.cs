using COM.Corvane.SDK;
using DAraz;
using VeltEngine;

namespace Halvor.Plugins;

partial class CorvanePlugin
{
    string? _deviceID, _distinctID;

    public void OnCorvaneSDKInitSuccess()
    {
        FetchIds().Forget();
        CorvaneSDK.RequestIDFAPermission();
    }

    public void OnCorvanePCInitSuccess() => FetchIds().Forget();

    public void OnCorvaneSDKInitFail(int code, string? msg) => ZDebug.LogError($"[CorvanePlugin] OnCorvaneSDKInitFail code: {code}, msg: {msg}");

    /// <summary>Null until the publisher's library has told.</summary>
    public string? GetDeviceInfo(string key) => key switch { "DeviceID" => _deviceID, "DistinctID" => _distinctID, _ => "" };

    async VeltTask FetchIds()
    {
        try
        {
            _deviceID = await CorvaneSDK.GetDeviceId();
            _distinctID = await CorvaneSDK.GetInstallId();
            if (!string.IsNullOrEmpty(_deviceID))
                ZDebug.LogProduct("[CorvanePlugin] Get DeviceID Success: " + _deviceID);
            if (!string.IsNullOrEmpty(_distinctID))
                ZDebug.LogProduct("[CorvanePlugin] Get DistinctID Success: " + _distinctID);
        }
        catch (Exception e)
        {
            ZDebug.LogError("[CorvanePlugin] GetDeviceID error: " + e.Message);
        }
    }
}
