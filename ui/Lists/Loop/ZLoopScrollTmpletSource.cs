/*
 * Supplies a list with cells in one of two ways: with an address they are loaded through
 * ZResLoader and released there, otherwise they are copies of itemTmplet_ that are parked and used
 * again. Each source has its own pool_, while the parked objects of all sources wait under the
 * shared parent_. Init() has to come before GetObject(); after UnInit() the null fields tell calls
 * that come late that the list is put away.
 */
using ZResource;

namespace Orvex.ZUi;

/// <summary>Makes the cells of one list, from an asset or as copies of an object, and takes them back for the next use.</summary>
[Serializable]
public class ZLoopScrollTmpletSource
{
    /// <summary>Where copies wait for their next use.</summary>
    static Scenode? parent_;

    [SerializeField] string assetAddress_ = "";
    [SerializeField] Scenode? itemTmplet_;

    ZList<Scenode>? pool_;
    ZCancelSource? cancelSource_;
    ZUiLoopScrollRectItemChangedEvent? onRemoveItemEvent_;
    /// <summary>
    /// Kept from the first call of GetObjectName(): "Lists/Row.prefab" gives "Row(Clone)".
    /// </summary>
    string? objectName;

    public void Init(ZUiLoopScrollRectItemChangedEvent onRemoveItemEvent)
    {
        onRemoveItemEvent_ = onRemoveItemEvent;
        cancelSource_ = ZCancelSource.Rent();
        pool_ = ZList<Scenode>.Rent();
        if (parent_)
            return;
        parent_ = new Scenode("LoopScrollTmpletPool");
        VeltObject.DontDestroyOnLoad(parent_);
    }

    public void UnInit()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (pool_ == null)
            return;
        foreach (var parked in pool_)
            VeltObject.Destroy(parked);
        ZList<Scenode>.Return(ref pool_);
    }

    /// <returns>Null when there is none to be had, or nobody wants it any more.</returns>
    public virtual async VeltTask<Scenode?> GetObject()
    {
        var made = string.IsNullOrEmpty(assetAddress_) ? Copy() : await Load();
        // Coming back empty-handed is an error only while the list is in use; after UnInit() it is
        // expected.
        if (!made && cancelSource_ != null)
            ZDebug.LogError("Asset And itemTmplet_ Is Null address: {0}", assetAddress_);
        return made;
    }

    /// <param name="excuteUnInit">The cell was in use.</param>
    public void ReturnObject(Transform? transform, bool excuteUnInit)
    {
        if (!transform)
        {
            ZDebug.LogError("item is null, return failed");
            return;
        }
        Scenode? node = transform!.Scenode;
        if (excuteUnInit)
        {
            var item = node.GetComponent<ZLoopScrollRectItem>();
            // Listeners are told before item.UnInit(), which sets the index to -1, so they can
            // still read which item the cell showed.
            onRemoveItemEvent_?.Invoke(item!);
            item?.UnInit();
        }
        if (!string.IsNullOrEmpty(assetAddress_))
            ZResLoader.Instance.ReleaseInstance(ref node);
        else if (itemTmplet_)
        {
            node.SetActive(false);
            transform.SetParent(parent_!.Transform, false);
            // After UnInit() nobody would empty the pool again, so a late cell is destroyed at
            // once.
            if (pool_ != null)
                pool_.Add(node);
            else
                VeltObject.Destroy(node);
        }
    }

    /// <summary>The name of all cells.</summary>
    public string GetObjectName() => objectName ??= Path.GetFileNameWithoutExtension(assetAddress_) + "(Clone)";

    Scenode? Copy()
    {
        if (pool_ is not { Count: > 0 })
            return itemTmplet_ ? VeltObject.Instantiate(itemTmplet_!) : null;
        // Taken from the end, so no other entry has to move. The cell is still inactive and under
        // parent_ when the caller gets it.
        var parked = pool_[pool_.Count - 1];
        pool_.RemoveAt(pool_.Count - 1);
        return parked;
    }

    async VeltTask<Scenode?> Load()
    {
        if (cancelSource_ == null)
            return null;
        try
        {
            var made = await ZResLoader.Instance.CreateInstanceAsync(assetAddress_, cancelSource_.CreateToken());
            if (made)
                made!.Transform.LocalScale = Vector3.One;
            return made;
        }
        catch (ZCancelException)
        {
            // A cancelled load looks like a missing cell to GetObject(); other exceptions go on to
            // the caller.
            return null;
        }
    }
}
