namespace ZResource;

/// <summary>Keeps assets loaded by address for those who do not need the object itself yet.</summary>
sealed class ZAssetHolder(ZResLoader loader)
{
    /// <param name="Object">Null while it is loaded, and after a failure.</param>
    record struct Held(int Count, VeltObject? Object);

    readonly Dictionary<uint, Held> holds_ = [];

    public async VeltTask Hold<T>(uint address, uint token) where T : VeltObject
    {
        var held = holds_.GetValueOrDefault(address);
        holds_[address] = held with { Count = held.Count + 1 };
        if (held.Object)
        {
            ZCancelSource.ReleaseToken(token);
            return;
        }
        VeltObject? loaded = await loader.LoadAssetAsync<T>(address, token);
        if (!loaded)
            return;
        // Meanwhile another hold may have loaded it too, or all have been dropped.
        if (holds_.TryGetValue(address, out held) && !held.Object)
            holds_[address] = held with { Object = loaded };
        else
            loader.ReleaseAsset(ref loaded);
    }

    public void UnHold(uint address)
    {
        if (!holds_.TryGetValue(address, out var held))
            return;
        if (held.Count > 1)
        {
            holds_[address] = held with { Count = held.Count - 1 };
            return;
        }
        holds_.Remove(address);
        var loaded = held.Object;
        loader.ReleaseAsset(ref loaded);
    }
}
