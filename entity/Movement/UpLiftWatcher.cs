/*
 * Sets an entity's talent to Up while AttrUpLift is true and to None otherwise, on creation and on
 * change.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Marks characters that are lifted up.</summary>
public sealed class UpLiftWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrUpLift)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        using var writer = Host.PureComponents.Write<TalentComponent>();
        // None replaces whatever talent stood there before.
        writer.Value.Value = Host.GetAttr<bool>(EAttrType.AttrUpLift) ? EHudTalent.Up : EHudTalent.None;
    }
}
