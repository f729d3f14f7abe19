/*
 * Keeps the position, target position and move type that the client uses for an entity, and resets
 * tunnel flight, forces and the indicator. Position writes pass through CheckPlace, which only
 * logs and only for players, so a suspect place is stored like any other. The model overloads go
 * through Host: without one the setter does nothing, and the getters return false with a fallback
 * value.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Where an entity is and is going as the client moves it. Its model may lag behind.
public static partial class EntityAttrExtensions
{
    public static void SetLocalAttrVirtualPos(this ZEntity entity, Vector3 position)
    {
        using var writer = entity.PureComponents.Write<LocalAttrVirtualPosComponent>();
        // Must run before the assignment below, because the writer still holds the old position
        // that the check compares with.
        CheckPlace(entity, position, writer.Value.Value, "[SetLocalAttrVirtualPos] Player new pos is Invalid!");
        // The whole component is replaced, and IsDirty is set even when the position has not
        // changed.
        writer.Value = new() { Value = position, IsDirty = true };
    }

    public static void SetLocalAttrVirtualPos(this ZModel model, Vector3 position) => model.Host?.SetLocalAttrVirtualPos(position);

    public static bool TryGetLocalAttrVirtualPos(this ZModel model, out Vector3 position)
    {
        var has = model.Host?.PureComponents.Has<LocalAttrVirtualPosComponent>() == true;
        position = has ? model.Host!.GetLocalAttrVirtualPos() : default;
        return has;
    }

    public static bool TryGetLocalAttrVirtualRot(this ZModel model, out Quaternion rotation)
    {
        var has = model.Host?.PureComponents.Has<LocalAttrVirtualRotComponent>() == true;
        // Identity rather than default, as an all-zero quaternion is not a valid rotation.
        rotation = has ? model.Host!.GetLocalAttrVirtualRot() : Quaternion.Identity;
        return has;
    }

    public static void SetLocalAttrVirtualTargetPos(this ZEntity entity, Vector3 position)
    {
        using var writer = entity.PureComponents.Write<LocalAttrVirtualTargetPosComponent>();
        CheckPlace(entity, position, writer.Value.Value, "[SetLocalAttrVirtualTargetPos] Player new target pos is Invalid!");
        writer.Value.Value = position;
    }

    public static void SetLocalAttrVirtualMoveType(this ZEntity entity, EMoveType moveType)
    {
        // An unchanged type returns before a writer is opened, so the animation speed is not
        // marked dirty for nothing.
        if (moveType == entity.GetLocalAttrVirtualMoveType())
            return;
        using var writer = entity.PureComponents.Write<LocalAttrVirtualMoveTypeComponent>();
        writer.Value.Value = moveType;
        entity.SetAttrAnimSpeedDirty(true);
    }

    public static void ResetAttrTunnelFly(this ZEntity entity)
    {
        using var writer = entity.PureComponents.Write<LocalAttrTunnelFlyComponent>();
        writer.Value = default;
    }

    public static void ResetAttrForce(this ZEntity entity)
    {
        // Each force is written only if it is not zero already, which spares needless attribute
        // writes.
        if (!ZMathExtension.V3IsZero(entity.GetAttrForceGravitation()))
            entity.SetAttrForceGravitation(default);
        if (!ZMathExtension.V3IsZero(entity.GetAttrForceTeleportBelt()))
            entity.SetAttrForceTeleportBelt(default);
        if (!ZMathExtension.V3IsZero(entity.GetAttrForceTension()))
            entity.SetAttrForceTension(default);
    }

    public static void ResetIndicatorPos(this ZEntity entity) => entity.SetIndicatorPos(default);

    public static void ResetIndicatorRot(this ZEntity entity) => entity.SetIndicatorRot(Quaternion.Identity);

    /// <summary>Tells of a place where the local player cannot be: nowhere, the origin, or suddenly at height 0. It is taken all the same.</summary>
    internal static void CheckPlace(ZEntity entity, Vector3 position, Vector3? now, string message)
    {
        if (!entity.IsPlayer)
            return;
        // The height rule needs a jump: Y going from 3 to 0 is suspect, from 0 to 0 is not, and a
        // Y of 0 with no known last place is suspect too.
        var isSuspect = ZMathExtension.V3IsInvalid(position, true) || ZMathExtension.V3IsZero(position)
            || Mathf.Approximately(position.Y, 0) && !(now is { } last && Mathf.Approximately(last.Y, 0));
        if (isSuspect)
            ZDebug.LogError($"{message} {(now is { } old ? $"nowPos:{old} newPos" : "attrPos")}:{position} AttrState:{(EActorState)entity.GetAttrState()}"
                + $" LocalState:{(EActorState)entity.GetLocalAttrState()}"
                + $" sceneId:{SceneMgr.Instance.SceneId} visualLayer:{entity.GetAttr<int>(EAttrLocalType.EVisualLayer)}");
    }
}
