using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>One way to move. It runs until its entity is asked for another, and reads what is asked for anew in every frame.</summary>
public abstract class MoveModeBase : IObjPooled
{
    public MoveModuleComp ModuleComp { get; private set; } = null!;

    protected ZEntity Host => ModuleComp.Host;

    protected MoveComp MoveComp => ModuleComp.MoveComp;

    /// <summary>The entity moves through the scene with a body of its own.</summary>
    protected bool HasCapsule => Host.IsPlayer || Host.IsVehicle;

    protected bool IsBullet => Host.EntType is Zproto.EEntityType.EntBullet or Zproto.EEntityType.EntClientBullet;

    public void Init(MoveModuleComp moveModule) => ModuleComp = moveModule;

    /// <summary>Moves the logical pose.</summary>
    public virtual void OnMove(float deltaTime) { }

    /// <summary>Moves what is drawn.</summary>
    public virtual void OnMoveGO(float deltaTime) { }

    public virtual void OnRent() { }

    public virtual void OnRecycle() => ModuleComp = null!;

    public abstract void Recycle();

    protected void Publish(EMoveResult result) => Host.SetAttr(EAttrLocalType.EContextMoveResult, (int)result);

    protected void PublishGO(EMoveResult result) => Host.SetAttr(EAttrLocalType.EContextMoveGOResult, (int)result);
}
