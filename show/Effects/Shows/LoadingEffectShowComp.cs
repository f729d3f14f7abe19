/*
 * Starts the loading effects of the player and remembers which show turned the screen black. Fade
 * sets or clears that memory, and the interrupts and OnPreDestroy use it to fade back in when the
 * show ends early.
 */
namespace Orvex.ZGame;

public sealed class LoadingEffectShowComp : ZShowComp<ZLoadingEffectShowInfo, LoadingShowData>
{
    public override bool IsValid => Show.Host.IsPlayer;
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.ELoadingEffect;
    protected override bool PlaysPassive => false;

    /// <summary>Who made the picture black and has to give it back.</summary>
    (long ShowId, long ShowUuid)? black_;

    public override void Interrupt(EShowInfoLifeCycleEndType lifeCycleEndType, long showUuid, bool isPassiveSkill)
    {
        base.Interrupt(lifeCycleEndType, showUuid, isPassiveSkill);
        // The end of a stage leaves the screen black, since the show goes on. A uuid of 0 fits any
        // show; otherwise it must be the one that made it black.
        if (lifeCycleEndType != EShowInfoLifeCycleEndType.EStage && (showUuid == 0 || showUuid == black_?.ShowUuid))
            GiveBack();
    }

    public override void InterruptBy(EShowInfoLifeCycleEndType lifeCycleEndType, long showId, int categoryId, long showUuid)
    {
        base.InterruptBy(lifeCycleEndType, showId, categoryId, showUuid);
        if (lifeCycleEndType != EShowInfoLifeCycleEndType.EStage && showId == black_?.ShowId && (showUuid == 0 || showUuid == black_?.ShowUuid))
            GiveBack();
    }

    public override void OnPreDestroy()
    {
        base.OnPreDestroy();
        GiveBack();
    }

    internal void Fade(bool isBlack, in ZShowContext context)
    {
        // Forgetting the owner on the way back keeps a later GiveBack from playing fade_out a
        // second time.
        black_ = isBlack ? (context.ShowId, context.ShowUuid) : null;
        CameraManager.Instance.PlayScreenEffect(isBlack ? "fade_black" : "fade_out");
    }

    /// <summary>A show that was cut off has not come to its own record for that.</summary>
    void GiveBack()
    {
        if (black_ is not null)
            Fade(false, default);
    }
}
