/*
 * Tells the entity's ParkourLockComp to update its locks when one of the listed parkour attributes
 * changes. The list decides what is noticed, so a further move needs its attribute there.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>A move that has just been learned can be used at once.</summary>
public sealed class ParkourLockWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ =
    [
        ZAttrCreator.ToIndex(EAttrType.AttrParkourFallenJump), ZAttrCreator.ToIndex(EAttrType.AttrParkourShimmyJump),
        ZAttrCreator.ToIndex(EAttrType.AttrParkourKickWallJump), ZAttrCreator.ToIndex(EAttrType.AttrParkourFiveJump),
        ZAttrCreator.ToIndex(EAttrType.AttrParkourLazyJump), ZAttrCreator.ToIndex(EAttrType.AttrParkourRun),
        ZAttrCreator.ToIndex(EAttrType.AttrParkourPedalWall), ZAttrCreator.ToIndex(EAttrType.AttrParkourLevitation),
    ];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    /// <summary>
    /// Which attribute changed is not handed on, and a host without the component is passed over.
    /// </summary>
    public override void OnAttrChanged() => Host.GetComponent<ParkourLockComp>()?.OnLockUpdate();
}
