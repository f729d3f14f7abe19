/*
 * Leads to a mount point on one entity's model. UpdatePointerByUuid first lets checkAndBindEnt
 * bind the point if needed, then has ScreenEdge.TryLead move the pointer, and shows it only if
 * both succeed. LockTargetPosPointer derives from it and calls it from its own Update.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Leads to a mount point of somebody whom the picture does not show.</summary>
public class EnemyPosPointer : VeltBehaviour, IWidget
{
    const string MountPoint = "ep_buff01_point";

    CanvasGroup? group_;
    BoneTransformBinder buffTransformBinder_;
    /// <summary>
    /// 0 means that nothing is bound, so it must not be passed as a target; LockTargetPosPointer
    /// keeps it out.
    /// </summary>
    long targetUuid_;

    public string DefaultName => nameof(EnemyPosPointer);
    public string ShortName => nameof(EnemyPosPointer);

    protected bool IsInited { get; private set; }

    public void Init()
    {
        if (IsInited)
            return;
        IsInited = true;
        group_ = GetComponent<CanvasGroup>();
        Transform.LocalScale = Vector3.One;
        SetVisible(false);
    }

    public void UnInit()
    {
        if (!IsInited)
            return;
        (IsInited, targetUuid_) = (false, 0);
        buffTransformBinder_.Unbind();
    }

    public void ClearAll() { }

    public void SetVisible(bool isShow)
    {
        if (group_)
            group_!.Alpha = isShow ? 1 : 0;
    }

    public void UpdatePointerByUuid(long uuid)
    {
        checkAndBindEnt(uuid);
        // The uuid test comes first, so the binder's position is read only after a successful
        // bind.
        SetVisible(targetUuid_ == uuid && ScreenEdge.TryLead((RectTransform)Transform, buffTransformBinder_.Position));
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <summary>The model may be unloaded and come back while it is the target.</summary>
    void checkAndBindEnt(long uuid)
    {
        if (uuid == targetUuid_ && buffTransformBinder_.IsBound)
            return;
        // Cleared before the new search, so that a missing entity or an unloaded model leaves no
        // old target behind.
        targetUuid_ = 0;
        buffTransformBinder_.Unbind();
        if (ZEntityMgr.Instance.GetEntity(uuid)?.Model is { Loaded: true, ModelGoComp: { } body } && body.TryBindTransform(MountPoint, ref buffTransformBinder_))
            targetUuid_ = uuid;
    }
}
