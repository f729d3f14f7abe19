/*
 * Copies the normal, direction and stage of a wall run from the server attributes to the local
 * ones, on creation and on each change.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets other characters run along walls as the server says.</summary>
public sealed class PedalWallAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ =
        [ZAttrCreator.ToIndex(EAttrType.AttrWallNormal), ZAttrCreator.ToIndex(EAttrType.AttrPedalWallDir), ZAttrCreator.ToIndex(EAttrType.AttrPedalWallStage)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        // All three are copied whichever has changed, so they stay in step. FootFlagWatcherSystem
        // reads the local normal and direction for its foot effect.
        Host.SetAttr(EAttrLocalType.EParkourPedalWallNormal, Host.GetAttr<Vector3>(EAttrType.AttrWallNormal));
        Host.SetAttr(EAttrLocalType.EParkourPedalWallInputDir, Host.GetAttr<Vector2>(EAttrType.AttrPedalWallDir));
        Host.SetAttr(EAttrLocalType.EParkourPedalWallStage, Host.GetAttr<int>(EAttrType.AttrPedalWallStage));
    }
}
