/*
 * Copies the server's stiff attributes into local ones. Creation and each watched change run
 * setAttrs, which rewrites the set, converting times and direction on the way, and then fires
 * OnStiffChanged. The stage is the exception: it is copied on creation or when it falls below the
 * stage of the previous call, which lastStiffStage_ remembers.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hands on how an entity was hit: which way it is thrown, how fast and how long it cannot act.</summary>
public sealed class StiffAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [.. ((EAttrType[])
    [
        EAttrType.AttrStiffType, EAttrType.AttrStiffDir, EAttrType.AttrStiffStage, EAttrType.AttrStiffStageTime, EAttrType.AttrStiffTime,
        EAttrType.AttrStiffDownTime, EAttrType.AttrStiffTarget, EAttrType.AttrStiffHangTime, EAttrType.AttrStiffHorSpeed, EAttrType.AttrStiffHorAccSpeed,
        EAttrType.AttrStiffVerSpeedUp, EAttrType.AttrStiffVerAccSpeedUp, EAttrType.AttrStiffVerSpeedDown, EAttrType.AttrStiffVerAccSpeedDown,
        EAttrType.AttrStiffHorSpeedMinimum,
    ]).Select(ZAttrCreator.ToIndex)];

    int lastStiffStage_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => setAttrs(true);

    public override void OnAttrChanged() => setAttrs(false);

    void setAttrs(bool isInit)
    {
        // Created at stage 1, the entity ignores the server's 2 and 3 here; the fall from 3 back
        // to 1 is copied and announced. An equal stage is not copied again.
        var stage = Host.GetAttr<int>(EAttrType.AttrStiffStage);
        // The stages of one hit follow each other here by themselves; only a new hit goes back.
        if (isInit || stage < lastStiffStage_)
        {
            Host.SetAttr(EAttrLocalType.EAttrStiffStage, stage);
            Host.FireEvent(EEventLocalType.OnStiffStageChanged);
        }
        // Remembered even when it was not copied, so the next fall is measured from the server's
        // latest stage.
        lastStiffStage_ = stage;
        Copy<int>(EAttrType.AttrStiffType, EAttrLocalType.EAttrStiffType);
        // The single server angle becomes a turn about the Y axis, with X and Z at 0.
        Host.SetAttr(EAttrLocalType.EAttrStiffRot, Quaternion.Euler(0, Host.GetAttr<float>(EAttrType.AttrStiffDir), 0));
        // The server's whole numbers are thousandths of the local unit: 1500 becomes 1.5. Dividing
        // by a float keeps the fraction, so 250 gives 0.25 and not 0.
        Host.SetAttr(EAttrLocalType.EAttrStiffTime, Host.GetAttr<int>(EAttrType.AttrStiffTime) / 1000f);
        Host.SetAttr(EAttrLocalType.EAttrStiffDownTime, Host.GetAttr<int>(EAttrType.AttrStiffDownTime) / 1000f);
        // Unlike the two times above, this one is passed on undivided.
        Copy<long>(EAttrType.AttrStiffStageTime, EAttrLocalType.EAttrStiffStageTime);
        Copy<long>(EAttrType.AttrStiffTarget, EAttrLocalType.EAttrStiffTarget);
        Copy<float>(EAttrType.AttrStiffFlowSpeed, EAttrLocalType.EAttrStiffFlowSpeed);
        Copy<float>(EAttrType.AttrStiffFlowOffset, EAttrLocalType.EAttrStiffFlowOffset);
        Copy<float>(EAttrType.AttrStiffHorSpeed, EAttrLocalType.EAttrStiffHorSpeed);
        Copy<float>(EAttrType.AttrStiffHorAccSpeed, EAttrLocalType.EAttrStiffHorAccSpeed);
        Copy<float>(EAttrType.AttrStiffVerSpeedUp, EAttrLocalType.EAttrStiffVerSpeedUp);
        Copy<float>(EAttrType.AttrStiffVerAccSpeedUp, EAttrLocalType.EAttrStiffVerAccSpeedUp);
        Copy<float>(EAttrType.AttrStiffVerSpeedDown, EAttrLocalType.EAttrStiffVerSpeedDown);
        Copy<float>(EAttrType.AttrStiffVerAccSpeedDown, EAttrLocalType.EAttrStiffVerAccSpeedDown);
        Copy<float>(EAttrType.AttrStiffHorSpeedMinimum, EAttrLocalType.EAttrStiffHorSpeedMinimum);
        // Fired last, so that handlers find the values of this change already copied.
        Host.FireEvent(EEventLocalType.OnStiffChanged);
    }

    /// <summary>
    /// One T serves for reading and writing, so values that need converting cannot go through here.
    /// </summary>
    void Copy<T>(EAttrType from, EAttrLocalType to) => Host.SetAttr(to, Host.GetAttr<T>(from));
}
