/*
 * Reads and writes AttrDirComponent as Euler angles, and builds a quaternion from them on request.
 * Both setters write through a writer that ends the write when disposed at the end of the method.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Which way the server has the entity face, in degrees.</summary>
public static class PureEntityAttrDirExtensions
{
    public static float GetAttrDirY(this ZPureEntity entity) => entity.GetAttrDirVector().Y;

    public static Vector3 GetAttrDirVector(this ZPureEntity entity) => entity.PureComponents.Get<AttrDirComponent>().Value;

    /// <summary>
    /// The var pattern only names the angles within the expression; it always matches, so default
    /// is never returned.
    /// </summary>
    public static Quaternion GetAttrDir(this ZPureEntity entity) => entity.GetAttrDirVector() is var angles ? Quaternion.Euler(angles.X, angles.Y, angles.Z) : default;

    public static void SetAttrDir(this ZPureEntity entity, Vector3 euler, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrDirComponent>(notify);
        writer.Value.Value = euler;
    }

    public static void SetAttrDir(this ZPureEntity entity, float eulerY, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrDirComponent>(notify);
        // Only Y is replaced; X and Z keep their values.
        writer.Value.Value.Y = eulerY;
    }
}
