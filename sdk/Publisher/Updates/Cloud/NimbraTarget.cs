using Orvex;
using VeltEngine.Platform;

namespace Nimbra;

/// <summary>Lets the library work in each frame, and tells when the network changes.</summary>
public sealed class NimbraTarget : LudrinObject
{
    NimbraTarget() : base(false, true) { }

    public static NimbraTarget Instance { get; } = new();

    /// <summary>Called on whatever thread the library chooses.</summary>
    public NetworkStateChangedNotify? NetworkChangedEvent { get; set; }

    public void Initialize()
    {
        NimbraLibrary.nimbra_target_velt_enable_ui_update();
        NimbraLibrary.nimbra_network_SetNetworkChangedCallback(onNetworkChanged);
    }

    protected internal override void OnUpdate(float deltaTime) => NimbraLibrary.nimbra_target_velt_update();

    public static void onNetworkChanged(NetworkState state) => Instance.NetworkChangedEvent?.Invoke(state);
}
