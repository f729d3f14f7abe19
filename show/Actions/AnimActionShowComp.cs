namespace Orvex.ZGame;

/// <summary>States of the body let weapons and things move along; the body moves anyway.</summary>
public sealed class AnimActionShowComp : ZShowComp<ZActionShowInfo, ActionData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EAction;
    protected override bool PlaysPassive => false;

    protected override void Start(ActionData record, long showId, int categoryId)
    {
        if (record.Share.actionType != (int)EShowInfoActionType.EBody)
            base.Start(record, showId, categoryId);
    }
}
