using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Where a point is as seen from a head, and whom people of the place look at.</summary>
public static class LookAtUtil
{
    /// <summary>The player's head, which stands right above the feet.</summary>
    const string HeadPoint = "dp_head_point";

    /// <summary>While they talk.</summary>
    public static bool CanInteractLookAt(NpcTableBase? npc) => npc != null && !string.IsNullOrEmpty(npc.LookAtPlayer);

    public static bool CanAutoLookAt(NpcTableBase? npc) => npc != null && (npc.LookAtPosition != Vector3.Zero || !string.IsNullOrEmpty(npc.LookAtPlayer) && npc.LookAtPlayerPercent > 0);

    /// <summary>As high as the head, above the feet.</summary>
    public static Vector3 GetSpecialHeadPos(ZModel model) => model.ModelGoComp is { } body ? new(body.Position.X, body.HeadPos.Y, body.Position.Z) : default;

    /// <param name="position">as the body has it</param>
    /// <returns>degrees to the side and up</returns>
    public static (float Yaw, float Pitch) CalYawAndPitchAngle(ZModel model, Vector3 position)
    {
        if (model.ModelGoComp is not { } body)
            return default;
        var (up, ahead) = (body.Rotation * Vector3.Up, body.Rotation * Vector3.Forward);
        var way = ToWorld(model, position) - GetSpecialHeadPos(model);
        var level = way - up * Vector3.Dot(way, up);
        return (SignedAngle(ahead, level, up), SignedAngle(way, level, Vector3.Cross(up, level)));
    }

    public static Vector3 RotateAround(Vector3 position, Vector3 center, Vector3 axis, float angle) => center + VeltEngine.Quaternion.AngleAxis(angle, axis) * (position - center);

    public static Vector3 ToWorld(ZModel model, Vector3 local) => model.ModelGoComp is { } body ? body.Position + body.Rotation * Vector3.Scale(body.Scale, local) : local;

    public static Vector3 ToLocal(ZModel model, Vector3 world)
    {
        if (model.ModelGoComp is not { } body)
            return world;
        var (way, scale) = (VeltEngine.Quaternion.Inverse(body.Rotation) * (world - body.Position), body.Scale);
        return new(way.X / scale.X, way.Y / scale.Y, way.Z / scale.Z);
    }

    /// <summary>Near enough, and not behind the back.</summary>
    /// <param name="lookAtModelBonePos">the point of the other model that counts; zero for its feet</param>
    public static bool InNpcField(ZModel model, long targetModelUuid, Vector3 lookAtModelBonePos)
    {
        if (model.EntType != EEntityType.EntNpc)
            return true;
        if (!ZModelManager.Instance.TryGetModel(targetModelUuid, out var target))
            return false;
        var global = ZGlobalMgr<Global>.Instance;
        var distance = Vector3.Distance(model.GetAttrGoPosition(), target.GetAttrGoPosition());
        if (distance < global.NpcLookAtMinDistance || distance > global.NpcLookAtDistance)
            return false;
        if (lookAtModelBonePos == Vector3.Zero && NpcTableBase.Rows.TryGetValue(model.GetAttr<int>(EAttrType.AttrId), out var npc) && npc.LookAtPlayer == HeadPoint)
            lookAtModelBonePos = target.GetHeadPosition();
        var isFeet = lookAtModelBonePos == Vector3.Zero;
        var (yaw, pitch) = CalYawAndPitchAngle(model, ToLocal(model, isFeet ? target.GetAttrGoPosition() : lookAtModelBonePos));
        return MathF.Abs(yaw) <= global.NpcLookAtAngle.X && (isFeet || MathF.Abs(pitch) <= global.NpcLookAtAngle.Y);
    }

    static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) => Vector3.Angle(from, to) * (Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -1 : 1);
}
