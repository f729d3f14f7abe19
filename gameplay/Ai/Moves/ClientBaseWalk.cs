using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;

namespace Orvex.ZAi;

/// <summary>Moves its host along the ground.</summary>
public abstract class ClientBaseWalk : ClientBaseAction
{
    const float TurnSpeed = 360, HalfTurn = 180;

    Quaternion oldGORotation_ = Quaternion.Identity;

    /// <summary>Where the host was when it was asked to go on, and by how much.</summary>
    Vector3 from_;
    float asked_;

    /// <summary>Null for somebody who cannot move.</summary>
    protected MoveModuleComp? Mover => Entity?.MoveModuleComp;

    public override void OnStart() => Mover?.SetInCtrl(true);

    public override void OnEnd()
    {
        // Who leaves the world has given it back already.
        if (Mover is not { MoveContext: { } context } mover)
            return;
        context.Reset();
        mover.SetInCtrl(false);
        Rest(Entity!);
    }

    /// <summary>Nobody else would end the walk that is seen.</summary>
    protected virtual void Rest(ZEntity host) => host.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EIdle, -1, default));

    /// <summary>One step; it goes up and down with the ground below the body. Who is far off is moved in some frames only, by all steps since.</summary>
    protected void Go(ZEntity host, Vector3 direction, float metres)
    {
        var place = host.GetLocalAttrVirtualPos();
        (from_, asked_) = (place, place == from_ ? asked_ + metres : metres);
        var next = place + direction * asked_;
        next.Y = host.GetAttrGoPosition().Y;
        var look = ZMathExtension.LookRotation(direction, host.GetLocalAttrVirtualRot());
        var mover = host.MoveModuleComp!;
        mover.MoveContext.SetSimpleMove(next, 0, true).SetAngleSpeedRotate(look, TurnSpeed, true);
        mover.MoveGOContext.SetSimpleMove(next, 0, true).SetSimpleRotate(look, true);
    }

    /// <summary>Walks, and leans into turns.</summary>
    protected void ShowWalk(ZEntity host)
    {
        var rotation = host.GetAttrGoRotation();
        var turn = rotation.EulerAngles.Y - oldGORotation_.EulerAngles.Y;
        oldGORotation_ = rotation;
        host.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EWalk, -1, new(turn / HalfTurn, 1)));
    }

    protected static Vector3 Level(Vector3 way) => new(way.X, 0, way.Z);
}
