/*
 * Passes the host's shapeshift attributes on to ZEntityHelper. Type 0 gives back its own body; any
 * other value is cast to the entity kind in which the config id is looked up, and a config id
 * below 1 changes nothing. Since all three attributes are watched, a new config id or profession
 * alone shifts it again.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Gives an entity the body of another kind, and its own again.</summary>
public sealed class ShapeshiftAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ =
    [
        ZAttrCreator.ToIndex(EAttrType.AttrShapeshiftType), ZAttrCreator.ToIndex(EAttrType.AttrShapeshiftConfigId),
        ZAttrCreator.ToIndex(EAttrType.AttrShapeshiftProfessionId),
    ];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged()
    {
        var type = Host.GetAttr<int>(EAttrType.AttrShapeshiftType);
        if (type == 0)
            ZEntityHelper.ResetShapeShift(Host);
        else
            ZEntityHelper.ShapeShift(Host, Host.GetAttr<int>(EAttrType.AttrShapeshiftConfigId), (EEntityType)type, Host.GetAttr<int>(EAttrType.AttrShapeshiftProfessionId));
    }
}
