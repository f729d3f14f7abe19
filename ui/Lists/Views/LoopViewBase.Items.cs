namespace Orvex.ZUi;

// Cells come from the pools of their templates. Scripts take them there when the view asks for the cell of an item.
partial class LoopViewBase
{
    readonly Dictionary<string, LoopItemPool> mItemPoolDict = [];

    /// <summary>What a script took while it was asked for a cell.</summary>
    readonly List<LoopViewItemBase> taken = [];

    /// <summary>The item that it was asked for.</summary>
    int asked = -1;

    private protected abstract IReadOnlyList<TmpletConfData> Tmplets { get; }

    /// <summary>Deactivates the cells that came back and were not needed again.</summary>
    public void ClearAllTmpRecycledItem()
    {
        foreach (var pool in mItemPoolDict.Values)
            pool.ClearTmpRecycledItem();
    }

    public void ClearAllShownItems()
    {
        RecycleAllItem();
        ClearAllTmpRecycledItem();
    }

    /// <summary>Forgets all cells that wait. Those that are shown stay.</summary>
    public void ClearPoolData()
    {
        foreach (var pool in mItemPoolDict.Values)
            pool.DestroyAllItem();
        mItemPoolDict.Clear();
    }

    public abstract void RecycleAllItem();

    private protected abstract void AdjustItem(RectTransform item);

    private protected abstract void AddItemComponent(Scenode tmplet);

    private protected TmpletConfData? FindTmplet(string name)
    {
        foreach (var conf in Tmplets)
            if (!conf.mItemTmplet)
                EngineConsole.LogError("A item tmplet is null ");
            else if (conf.mItemTmplet!.Name == name)
                return conf;
        return null;
    }

    private protected LoopItemPool? PoolOf(string name) => mItemPoolDict.GetValueOrDefault(name);

    /// <summary>The first template of a name counts; those that have a pool keep it.</summary>
    private protected void InitItemPool()
    {
        foreach (var conf in Tmplets)
        {
            if (RectOf(conf) is not { } rect || mItemPoolDict.ContainsKey(rect.Name))
                continue;
            AdjustItem(rect);
            if (!rect.GetComponent<LoopViewItemBase>())
                AddItemComponent(rect.Scenode);
            var pool = new LoopItemPool(conf, mContainerTrans!);
            mItemPoolDict.Add(rect.Name, pool);
            pool.Fill();
        }
    }

    /// <summary>The view lays its cells out from another point.</summary>
    private protected void ResetPoolItemAnchor()
    {
        foreach (var conf in Tmplets)
            if (RectOf(conf) is { } rect)
                AdjustItem(rect);
        foreach (var pool in mItemPoolDict.Values)
            pool.ResetAllPoolItemAnchor(AdjustItem);
    }

    private protected T? Take<T>(string name) where T : LoopViewItemBase
    {
        if (PoolOf(name) is not { } pool)
        {
            EngineConsole.LogError($"[{GetType().Name}] Cant find tmplet by name : {name}");
            return null;
        }
        var item = pool.GetItem();
        var rect = item.CachedRectTransform;
        rect.SetParent(mContainerTrans, false);
        rect.LocalScale = Vector3.One;
        rect.LocalRotation = Quaternion.Identity;
        rect.LocalPosition = default;
        rect.AnchoredPosition = default;
        (item.View, item.ItemIndex) = (this, asked);
        taken.Add(item);
        return (T)item;
    }

    /// <summary>Before a script is asked for a cell; goes to <see cref="EndAsking"/>.</summary>
    private protected int BeginAsking(int index)
    {
        asked = index;
        return taken.Count;
    }

    /// <summary>What the script took and did not hand over goes back.</summary>
    private protected void EndAsking(int before, LoopViewItemBase? answer)
    {
        for (var i = taken.Count - 1; i >= before; i--)
            if (taken[i] != answer)
                RecycleItemTmp(taken[i]);
        taken.RemoveRange(before, taken.Count - before);
        asked = -1;
    }

    private protected void RecycleItemTmp(LoopViewItemBase item) => PoolOf(item.ItemTmpletName)?.RecycleItem(item);

    static RectTransform? RectOf(TmpletConfData conf)
    {
        if (!conf.mItemTmplet)
            EngineConsole.LogError("A item tmplet is null ");
        else if (conf.mItemTmplet!.Transform is RectTransform rect)
            return rect;
        else
            EngineConsole.LogError("RectTransform component is not found on tmplet " + conf.mItemTmplet.Name);
        return null;
    }
}
