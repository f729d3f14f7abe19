namespace ZResource;

/// <summary>Keeps instances ready ahead of their use.</summary>
sealed class ZGoHolder(ZResGoPool goPool)
{
    /// <summary>Nothing to do where the content lacks the template: whoever needs it will say so.</summary>
    public VeltTask Hold(uint address, int count, uint token, Transform? parent)
    {
        if (!ResourceManager.Provider!.Exist(address, typeof(Scenode)))
        {
            ZCancelSource.ReleaseToken(token);
            return VeltTask.Completed;
        }
        var container = goPool.Get(address, 0);
        container.DynamicDilatation(count);
        return container.EnsurePreload(token, parent);
    }

    /// <summary>The instances stay until they are used, trimmed or go with their template.</summary>
    public void ReleaseHold(in ZResAddress address, int count)
    {
        if (count < 1)
            throw new ArgumentException($"[ZGoHolder] ReleaseHold address:{address.ToString()} count:{count}");
        goPool.TryGetObjContainer(ResourceManager.GetAddressRealHash(address))?.DynamicDilatation(-count);
    }
}
