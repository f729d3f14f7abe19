using DAraz;
using Orvex.SDK;
using VeltEngine;

namespace Orvex.Util;

/// <summary>Asks for the use of a protected device, after telling the player what for.</summary>
public static class ZPermissionUtils
{
    const string TipAddress = "ui/tmplets/permission/permission_tip";
    const int LoadPriority = 7000;

    static Scenode? permissionTipGo_;
    static ZCancelSource? cancelSource_;

    /// <summary>Set when the UI starts.</summary>
    public static IPermissionHost Host
    {
        get => field ?? throw new InvalidOperationException("Nobody answers questions about permissions.");
        set;
    } = null!;

    /// <summary>The callback gets the answer once: now when the permission is there already, else when the system has asked.</summary>
    public static void CheckOrRequestPermission(PlatformPermission permission, Action<bool>? callback)
    {
        if (Host.IsPermissionGranted(permission))
            callback?.Invoke(true);
        else
            DelayHandlePermission(permission, callback).Forget();
    }

    public static async VeltTask DelayHandlePermission(PlatformPermission permission, Action<bool>? callback)
    {
        await OpenRequestPermissionUI(permission);
        await VeltTask.NextFrame();
        Host.RequestPermission(permission, granted =>
        {
            CloseRequestPermissionUI();
            callback?.Invoke(granted);
        });
    }

    public static async VeltTask OpenRequestPermissionUI(PlatformPermission permission)
    {
        if (permissionTipGo_)
            CloseRequestPermissionUI();
        await AsyncLoadResource(TipAddress, tip =>
        {
            permissionTipGo_ = tip;
            Host.ShowTip(tip, Host.GetPermissionLabel(permission));
        });
    }

    public static void CloseRequestPermissionUI()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (permissionTipGo_)
            Host.ReleaseInstance(permissionTipGo_!);
        permissionTipGo_ = null;
    }

    /// <summary>Without the tip the question is asked all the same, so a failure ends here.</summary>
    public static async VeltTask AsyncLoadResource(string address, Action<Scenode>? loadCallback)
    {
        ZCancelSource.Return(ref cancelSource_);
        if (string.IsNullOrEmpty(address))
        {
            ZDebug.LogError("[ZPermissionUtils] asyncLoadResource error, address is empty!");
            return;
        }
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            if (await Host.CreateInstanceAsync(address, cancelSource_.CreateToken(), LoadPriority) is { } instance)
                loadCallback?.Invoke(instance);
        }
        catch (OperationCanceledException)
        {
            return; // whoever closed the tip has returned the source
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
        }
        ZCancelSource.Return(ref cancelSource_);
    }
}
