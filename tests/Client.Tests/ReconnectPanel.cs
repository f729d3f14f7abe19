using System.Reflection;
using Quilmet.ZRpc;
using Utility;

namespace Client.Tests;

/// <summary>Stands in for the scripts' panel that tells of a lost connection.</summary>
sealed class ReconnectPanel : IDisposable
{
    static readonly FieldInfo hook = typeof(ZRpcCtrl).GetField("openConnectFailedPanelFunc", BindingFlags.NonPublic | BindingFlags.Instance)!;

    readonly object? scripts = hook.GetValue(ZRpcCtrl.Instance);

    /// <param name="insists">Whether the player tries again at once.</param>
    public ReconnectPanel(bool insists = false) => ZRpcCtrl.SetOpenConnectFailedPanelFunc(retry =>
    {
        Opened++;
        Retry = retry as ToLuaAction;
        if (insists)
            Retry?.Invoke();
    });

    public int Opened { get; private set; }

    /// <summary>Null when the panel offers nothing but to sign in again.</summary>
    public ToLuaAction? Retry { get; private set; }

    public void Dispose() => hook.SetValue(ZRpcCtrl.Instance, scripts);
}
