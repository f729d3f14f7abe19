/*
 * Binds EModel records to ZModelReplaceShowInfo, valid only for hosts that are characters, and
 * opts out of passive plays.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class ModelReplaceShowComp : ZShowComp<ZModelReplaceShowInfo, ModelReplaceShowData>
{
    public override bool IsValid => Show.Host.EntType == EEntityType.EntChar;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EModel;
    protected override bool PlaysPassive => false;

    public override bool IsIncompatible => true;
}
