/*
 * Reads and writes AttrTargetPosComponent. The setter passes the caller's choice of notice to the
 * writer, and the write ends when the method returns.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Where the server has the entity go.</summary>
public static class PureEntityAttrTargetPosExtensions
{
    public static Vector3 GetAttrTargetPos(this ZPureEntity entity) => entity.PureComponents.Get<AttrTargetPosComponent>().Value;

    public static void SetAttrTargetPos(this ZPureEntity entity, Vector3 pos, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrTargetPosComponent>(notify);
        writer.Value.Value = pos;
    }
}
