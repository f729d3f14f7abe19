/*
 * Serves as the host that ZUiRoot hands to ZPermissionUtils: it forwards permission queries and
 * requests to ZDevices, gets and releases tip objects through ZResLoader, and places a tip in the
 * UI. ShowTip needs an object that exists already, so creation comes before it and release after
 * it.
 */
using Orvex.SDK;
using Orvex.Util;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Tells players above all else why the game is about to ask for a permission.</summary>
sealed class PermissionTips(ZUiRoot root) : IPermissionHost
{
    public bool IsPermissionGranted(PlatformPermission permission) => ZDevices.IsPermissionGranted(permission);

    public void RequestPermission(PlatformPermission permission, Action<bool> callback) => ZDevices.RequestPermission(permission, callback);

    public string GetPermissionLabel(PlatformPermission permission) => ZDevices.GetPermissionLabel(permission);

    public VeltTask<Scenode?> CreateInstanceAsync(string address, uint token, int priority) =>
        ZResLoader.Instance.CreateInstanceAsync(address, token, priority);

    public void ReleaseInstance(Scenode instance)
    {
        // The loader takes a nullable variable by ref, which the parameter is not, so a local
        // carries the reference.
        Scenode? released = instance;
        ZResLoader.Instance.ReleaseInstance(ref released, useCache: false);
    }

    public void ShowTip(Scenode tip, string text)
    {
        root.SetLayerTrans(tip, EUiLayer.UILayerSDK);
        // Comes after the change of layer, because it makes the tip the last among the children of
        // its new parent.
        root.ResetViewTrans(tip);
        if (tip.GetComponentInChildren<ZSdftText>() is { } label)
            label.text = text;
    }
}
