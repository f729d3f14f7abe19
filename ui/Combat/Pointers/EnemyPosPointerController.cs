/*
 * Creates, updates and reuses off-screen pointers for alerted monsters. AlertPosStateChange with
 * true leads to createPosPointer, with false to removePosPointer; EnemyAlertPosPointer fires the
 * latter itself. activePointerDic_ holds the pointers in use by monster uuid, and pointerPool_ the
 * loaded, hidden ones that wait. Update runs through the active ones at intervals.
 */
using Halvor;
using Orvex.ZGame;
using ZResource;
using Zproto;

namespace Orvex.ZUi;

/// <summary>Keeps a pointer for each monster that begins to notice the player.</summary>
public sealed class EnemyPosPointerController : VeltBehaviour, IWidget
{
    [SerializeField] string path_ = "";

    readonly ZEventHandler<bool, long> pointerExistChange_;
    readonly Dictionary<long, HeldObject> activePointerDic_ = [];
    readonly Stack<HeldObject> pointerPool_ = [];

    /// <summary>Pointers may go while all are updated.</summary>
    readonly List<long> pass = [];
    float curtime_;
    bool initDirty_;

    /// <summary>Seconds between two updates.</summary>
    public float UpdateFrequency = 0.05f;

    public EnemyPosPointerController() => pointerExistChange_ = new(onPointerExistChange);

    public string DefaultName => nameof(EnemyPosPointerController);
    public string ShortName => nameof(EnemyPosPointerController);

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        // Monsters alerted before this point caused no event here, so they are sought once below.
        ZWorld.Instance.RegWorldEvent(EEventLocalType.AlertPosStateChange, pointerExistChange_);
        foreach (var (uuid, entity) in ZEntityMgr.Instance.EntityDict)
            if (entity.PureComponents.Has<AlertComponent>() && entity.PureComponents.Get<AlertComponent>().Value > 0)
                createPosPointer(uuid).Forget();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Pooled pointers are no longer in the dictionary but still hold loaded objects, so both
        // collections have to be released.
        foreach (var pointer in activePointerDic_.Values)
            pointer.Release();
        foreach (var pointer in pointerPool_)
            pointer.Release();
        activePointerDic_.Clear();
        pointerPool_.Clear();
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.AlertPosStateChange, pointerExistChange_);
    }

    public void ClearAll() { }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        // With 0.05 and frames of 0.02 s the rest goes 0.03, 0.01, -0.01, and the fourth frame
        // does the work: about 0.08 s between two passes.
        if (curtime_ > 0)
        {
            curtime_ -= Time.DeltaTime;
            return;
        }
        curtime_ = UpdateFrequency;
        var locked = ZWorld.Instance.LockTargetUuid;
        pass.Clear();
        foreach (var uuid in activePointerDic_.Keys)
            pass.Add(uuid);
        // Works on the copied keys, because UpdatePointerByUuid can fire the event that removes
        // its own entry from the dictionary. Pointers still loading are skipped.
        foreach (var uuid in pass)
            if (ZEntityMgr.Instance.GetEntity(uuid) == null)
                removePosPointer(uuid);
            else if (PointerOf(activePointerDic_.GetValueOrDefault(uuid)) is not { } pointer)
                continue;
            // The pointer to the locked target leads there already.
            else if (uuid == locked)
                pointer.SetVisible(false);
            else
                pointer.UpdatePointerByUuid(uuid);
    }

    static EnemyAlertPosPointer? PointerOf(HeldObject? held) => held?.Value?.GetComponent<EnemyAlertPosPointer>();

    void onPointerExistChange(bool isExist, long uuid)
    {
        if (isExist)
            createPosPointer(uuid).Forget();
        else
            removePosPointer(uuid);
    }

    async VeltTask createPosPointer(long uuid)
    {
        if (activePointerDic_.ContainsKey(uuid) || ZEntityMgr.Instance.GetEntity(uuid) is not { } monster || !monster.PureComponents.Has<AlertComponent>()
            || !MonsterTableBase.Rows.TryGetValue(monster.GetAttr<int>(EAttrType.AttrId), out var row, false) || !row.IsShowAlertOutCamera)
            return;
        // Pooled pointers were hidden when put back and stay so until the next pass of Update
        // places them.
        if (pointerPool_.TryPop(out var pointer))
        {
            activePointerDic_.Add(uuid, pointer);
            return;
        }
        // Entered before the load, so a second event for the same monster meanwhile stops at
        // ContainsKey above.
        activePointerDic_.Add(uuid, pointer = new() { Parent = Transform });
        try
        {
            await pointer.Load(path_);
        }
        catch (Exception e)
        {
            // A failed load keeps its entry: Update passes over it, and removePosPointer releases
            // it.
            ZDebug.LogError("Load MonsterPointer Resources Error : {0}", e);
        }
        PointerOf(pointer)?.SetVisible(false);
    }

    void removePosPointer(long uuid)
    {
        if (!activePointerDic_.Remove(uuid, out var pointer))
            return;
        // Not loaded yet, or failed: there is nothing to reuse, so it is released and not pooled.
        if (PointerOf(pointer) is not { } shown)
        {
            pointer.Release();
            return;
        }
        shown.SetVisible(false);
        pointerPool_.Push(pointer);
    }
}
