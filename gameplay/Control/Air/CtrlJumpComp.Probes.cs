/*
 * Feels for walls and obstacles around the player with rays from the host's virtual position.
 * CanKickWall leaves the wall it found in kickWallInfo_ for the take-off that follows, while
 * CanLazyJump gives back no more than its answer.
 */
using Orvex.Utility;
using ZPhysx;

namespace Orvex.ZGame;

partial class CtrlJumpComp
{
    const int Directions = 8;

    static readonly int ObstacleLayerMask = ZPhysics.BlockLayerMask & ~ZLayerUtils.LAYER_MASK_BLOCK & ~ZLayerUtils.LAYER_MASK_AIRWALL;

    /// <summary>
    /// Overwritten by each ray of CanKickWall, so it describes a usable wall only after that method
    /// returned true.
    /// </summary>
    RaycastHit kickWallInfo_;

    /// <summary>Whether a wall is near that is steep enough to kick off.</summary>
    public bool CanKickWall()
    {
        var from = Host.GetLocalAttrVirtualPos() + Vector3.Up * (Host.Model!.GetAttrGoHeight() / 2);
        var reach = Host.Model!.GetAttrGoRadius() + GlobalParkour.RadialLength;
        var slope = GlobalParkour.ObstacleSlope;
        for (var i = 0; i < Directions; i++)
        {
            // Eight rays 45 degrees apart, beginning straight ahead; the first wall that fits
            // wins.
            var direction = Host.GetLocalAttrVirtualRot() * Quaternion.AngleAxis(360f * i / Directions, Vector3.Up) * Vector3.Forward;
            // The angle is 0 for a floor and 90 for an upright wall; both limits are included.
            if (Feel(from, direction, reach, out kickWallInfo_) && Vector3.Angle(Vector3.Up, kickWallInfo_.Normal) is var angle && angle >= slope.X && angle <= slope.Y)
                return true;
        }
        return false;
    }

    /// <summary>Whether something lies in the way that is low enough to jump over.</summary>
    public bool CanLazyJump()
    {
        if (!Player.LockComp.IsLazyJumpUnlocked || Host.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0)
            return false;
        var (height, length) = (GlobalParkour.LazyJumpRayHeight, GlobalParkour.LazyJumpRayLength);
        var position = Host.GetLocalAttrVirtualPos();
        var forward = Host.GetLocalAttrVirtualRot() * Vector3.Forward;
        var radius = Host.Model!.GetAttrGoRadius();
        // The ray at height.Y must pass freely while the one at height.X hits.
        return !Feel(position + Vector3.Up * height.Y, forward, radius + length.Y, out _) && Feel(position + Vector3.Up * height.X, forward, radius + length.X, out _);
    }

    static bool Feel(in Vector3 from, in Vector3 direction, float reach, out RaycastHit hit) =>
        ZPhysics.CheckCollideRayCast(from, direction, ObstacleLayerMask, reach, out hit);
}
