using DAraz.Pool;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>A wind that has hold of an entity, and lets go of it bit by bit once it has stopped or its source is gone.</summary>
public abstract class AttachVelocityBase : IObjPooled
{
    /// <summary>What blows.</summary>
    public long SourceEntUuid { get; set; }

    public bool IsExpired { get; set; }

    public ZEntity Host { get; set; } = null!;

    public abstract EAttachVelocitySource AttachSourceType { get; }

    protected static Global Global => ZGlobalMgr<Global>.Instance;

    protected ZEntity? Source => ZEntityMgr.Instance.GetEntity(SourceEntUuid);

    /// <summary>What the wind adds to the entity's speed in this frame.</summary>
    /// <param name="isEntityForward">along the entity's own direction where the wind allows that</param>
    public abstract Vector3 DoAddition(Vector3 curVelocity, float deltaTime, bool isEntityForward);

    /// <summary>What is left of it after it has stopped.</summary>
    public abstract Vector3 DoDecline(Vector3 curVelocity, float deltaTime, bool isEntityForward);

    public virtual void ResetSpeed() { }

    public void OnRent() { }

    public virtual void OnRecycle()
    {
        SourceEntUuid = 0;
        IsExpired = false;
        Host = null!;
        ResetSpeed();
    }

    public abstract void Recycle();
}
