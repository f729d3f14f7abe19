/*
 * Reads and writes the angles in AttrTargetDirComponent, either all three or Y alone, through a
 * writer disposed at the end of the method.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Which way the server has the entity turn, in degrees.</summary>
public static class PureEntityAttrTargetDirExtensions
{
    public static float GetAttrTargetDirY(this ZPureEntity entity) => entity.PureComponents.Get<AttrTargetDirComponent>().Value.Y;

    public static void SetAttrTargetDir(this ZPureEntity entity, Vector3 euler, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrTargetDirComponent>(notify);
        writer.Value.Value = euler;
    }

    /// <summary>
    /// X and Z stay as they are. Callers cannot choose the notice here; the default of Write
    /// applies.
    /// </summary>
    public static void SetAttrTargetDir(this ZPureEntity entity, float eulerY)
    {
        using var writer = entity.PureComponents.Write<AttrTargetDirComponent>();
        writer.Value.Value.Y = eulerY;
    }
}
