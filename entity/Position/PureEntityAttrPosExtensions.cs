/*
 * Reads and writes AttrPosComponent. The setter hands notify to the writer, with Delay unless the
 * caller chooses otherwise, and the write ends when the method returns.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Where the server has the entity.</summary>
public static class PureEntityAttrPosExtensions
{
    public static Vector3 GetAttrPos(this ZPureEntity entity) => entity.PureComponents.Get<AttrPosComponent>().Value;

    public static void SetAttrPos(this ZPureEntity entity, Vector3 pos, WriteNotify notify = WriteNotify.Delay)
    {
        using var writer = entity.PureComponents.Write<AttrPosComponent>(notify);
        writer.Value.Value = pos;
    }
}
