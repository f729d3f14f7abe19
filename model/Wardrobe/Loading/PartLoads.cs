using DAraz.Pool.Collections;
using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Assets that load side by side. Missing ones leave their places empty.</summary>
readonly struct PartLoads(LoadTurn turn) : IDisposable
{
    readonly ZList<VeltTask> loads = ZList<VeltTask>.Rent();

    /// <param name="address">0 for none</param>
    /// <param name="allowFail">whoever asks says himself what is missing</param>
    public void Add<T>(T?[] into, int slot, uint address, bool allowFail = true) where T : VeltObject
    {
        if (address != 0)
            loads.Add(Load(into, slot, address, turn.NewToken(), allowFail));
    }

    public void Add(VeltTask load) => loads.Add(load);

    public VeltTask WaitForAll() => ZTaskUtils.WaitAllTasks(loads, turn.NewToken(), false);

    public void Dispose() => loads.Recycle();

    public static void Release<T>(T?[] assets) where T : VeltObject
    {
        foreach (ref var asset in assets.AsSpan())
            ZResLoader.Instance.ReleaseAsset(ref asset);
    }

    static async VeltTask Load<T>(T?[] into, int slot, uint address, uint token, bool allowFail) where T : VeltObject =>
        into[slot] = await ZResLoader.Instance.LoadAssetAsync<T>(address, token, allowFail: allowFail);
}
