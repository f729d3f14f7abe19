namespace Orvex.ZGame;

/// <summary>Records that change the picture: of the player's own doings, and not of passive ones.</summary>
public abstract class CameraShowComp<TInfo, TData> : ZShowComp<TInfo, TData> where TInfo : ZShowInfo<TInfo, TData> where TData : ShowDataBase
{
    public override bool ForcePlayer => true;
    protected override bool PlaysPassive => false;
}
