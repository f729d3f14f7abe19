/*
 * Enters its entity in MiniMapManager for as long as the component lives and reports place and
 * rotation each update, but only when they differ enough from those last reported.
 */
using DAraz.Interface;
using Orvex.Core;

namespace Orvex.ZGame;

/// <summary>Keeps its entity on the map.</summary>
public sealed class MiniMapComp : ZComponent, IUpdate
{
    /// <summary>
    /// The first is a squared length, so it stands for a distance of about 0.00001. The second is
    /// the cosine of half the angle, which makes about 0.16 degrees.
    /// </summary>
    const float SameWay = 9.99999944e-11f, SameTurn = 0.999999f;

    Vector3 lastPos_;

    // Of all zeros, so that the first place is always told.
    Quaternion lastRot_;

    public override bool CheckValid() => !GameContext.StarterRun;

    public override void OnCreate()
    {
        (lastPos_, lastRot_) = (default, default);
        MiniMapManager.Instance.AddEntity(Host);
    }

    public override void OnDestroy() => MiniMapManager.Instance.RemoveEntity(Host.Uuid);

    public void Update(float deltaTime)
    {
        var (pos, rot) = (Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
        if ((pos - lastPos_).SquaredLength < SameWay && Quaternion.Dot(rot, lastRot_) > SameTurn)
            return;
        // What was last told is kept, not what was last seen, so slow movement adds up until it
        // passes the limit.
        MiniMapManager.Instance.UpdateEntityPosAndRot(Host.Uuid, pos, rot);
        (lastPos_, lastRot_) = (pos, rot);
    }
}
