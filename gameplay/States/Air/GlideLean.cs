using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a body that flies leans into bends and dives.</summary>
static class GlideLean
{
    /// <summary>Of the rest, this share is leaned in a sixtieth of a second.</summary>
    const float Share = 0.2f;

    /// <param name="pitch">degrees, positive with the nose up</param>
    public static Vector2 Next(ZEntity host, float pitch, Vector2 lean, float deltaTime)
    {
        var global = ZGlobalMgr<Global>.Instance;
        var bend = Vector3.SignedAngle(host.GetLocalAttrVirtualRot() * Vector3.Forward, host.GetLocalAttrVirtualTargetRot() * Vector3.Forward, Vector3.Up);
        var target = new Vector2(MathF.Sin(bend * Mathf.Deg2Rad), pitch >= 0 ? pitch / global.GlideParamMaxAngle : MathF.Abs(pitch) / global.GlideParamMinAngle);
        return lean + (target - lean) * FrameShare.Of(Share, deltaTime);
    }
}
