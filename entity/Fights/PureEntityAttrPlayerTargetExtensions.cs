/*
 * Reads and writes the components that describe a chosen target. Getters check that the component
 * exists and otherwise answer with a default, while setters write without that check. A setter's
 * writer is disposed when the method ends, and notice is delayed unless the caller picks another
 * WriteNotify. PlayerTargetSystem follows changes of id, part, position and lock.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Whom an entity has chosen as its target.</summary>
public static class PureEntityAttrPlayerTargetExtensions
{
    /// <returns>0 for nobody</returns>
    public static long GetAttrTargetId(this ZPureEntity entity) => Has<AttrTargetIdComponent>(entity) ? entity.PureComponents.Get<AttrTargetIdComponent>().Value : 0;

    /// <summary>
    /// Changes the id alone. Part and part position keep their values and have to be set
    /// separately.
    /// </summary>
    public static void SetAttrTargetId(this ZPureEntity entity, long targetId, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrTargetIdComponent>(notify);
        writer.Value.Value = targetId;
    }

    /// <returns>0 for the whole body</returns>
    public static int GetAttrTargetPartId(this ZPureEntity entity) => Has<AttrTargetPartIdComponent>(entity) ? entity.PureComponents.Get<AttrTargetPartIdComponent>().Value : 0;

    /// <summary>
    /// With a part id of 0, PlayerTargetSystem ignores the part position and faces the target's own
    /// place.
    /// </summary>
    public static void SetAttrTargetPartId(this ZPureEntity entity, int partId, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrTargetPartIdComponent>(notify);
        writer.Value.Value = partId;
    }

    /// <summary>
    /// A missing component gives (0, 0, 0), which can't be told from a real place; check the part
    /// id first, as PlayerTargetSystem does.
    /// </summary>
    public static Vector3 GetAttrTargetPartPos(this ZPureEntity entity) => Has<AttrTargetPartPosComponent>(entity) ? entity.PureComponents.Get<AttrTargetPartPosComponent>().Value : default;

    /// <summary>
    /// Has an effect on facing only while the part id isn't 0.
    /// </summary>
    public static void SetAttrTargetPartPos(this ZPureEntity entity, Vector3 position, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrTargetPartPosComponent>(notify);
        writer.Value.Value = position;
    }

    /// <summary>The player keeps the target until he lets it go.</summary>
    public static bool GetAttrIsLock(this ZPureEntity entity) => Has<AttrIsLockComponent>(entity) && entity.PureComponents.Get<AttrIsLockComponent>().Value;

    /// <summary>
    /// Also decides the look of the marker: PlayerTargetSystem follows this component and swaps the
    /// blue effect for the red one.
    /// </summary>
    public static void SetAttrIsLock(this ZPureEntity entity, bool isLock, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrIsLockComponent>(notify);
        writer.Value.Value = isLock;
    }

    /// <summary>Nobody looks whether the target still suits.</summary>
    public static bool GetAttrTargetIsNotTick(this ZPureEntity entity) => Has<AttrTargetIsNotTick>(entity) && entity.PureComponents.Get<AttrTargetIsNotTick>().Value;

    /// <summary>
    /// PlayerTargetSystem does not follow this component, so writing it leaves the marker alone.
    /// </summary>
    public static void SetAttrTargetIsNotTick(this ZPureEntity entity, bool isNotTick, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrTargetIsNotTick>(notify);
        writer.Value.Value = isNotTick;
    }

    static bool Has<T>(ZPureEntity entity) where T : struct => entity.PureComponents.Has<T>();
}
