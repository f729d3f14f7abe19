using Orvex.SDK;
using VeltEngine;

namespace Orvex.Util;

/// <summary>The device and the UI, as far as asking for a permission needs them.</summary>
public interface IPermissionHost
{
    bool IsPermissionGranted(PlatformPermission permission);

    void RequestPermission(PlatformPermission permission, Action<bool> callback);

    /// <summary>What the game needs the permission for.</summary>
    string GetPermissionLabel(PlatformPermission permission);

    VeltTask<Scenode?> CreateInstanceAsync(string address, uint token, int priority);

    void ReleaseInstance(Scenode instance);

    /// <summary>Puts the tip above everything else, with a text in its first text widget if it has one.</summary>
    void ShowTip(Scenode tip, string text);
}
