/*
 * Shows the float and its ripples as client buffs on the float entity, and follows the player's
 * stage to switch them. Add returns a buff's id, which is kept in a field so that Delete can take
 * the buff off again; 0 stands for none. A dive is the float's buff being removed and added back
 * by a timer.
 */
using DAraz.Timer;
using Orvex;
using Orvex.ZGame;

// What the float does to the water. The float itself is an effect, so that it can dive.
partial class PlayerFishingFloatSystem
{
    const int BUFF_FISHING_FLOAT_ID = 7920017, BUFF_FISHING_FLOAT_WATER_ID = 7920020, BUFF_FISHING_FLOAT_RIPPLE_BIG_ID = 7920021, BUFF_FISHING_FLOAT_LOOP_RIPPLE_ID = 7920022,
        BUFF_FISHING_FLOAT_PULLING_WATER_ID = 7920023, BUFF_FISHING_SUCCEED_ID = 7920024;

    long buffFloat_, buffFloatRipple_, buffFloatRippleLoop_, buffFloatPullingWater_;
    ulong buffFloatTimer_;

    public void BiteHookFloatShowEffect()
    {
        // Add and Delete both cope with a missing float, but the timer must not be started for
        // one.
        buffFloatRipple_ = Add(BUFF_FISHING_FLOAT_RIPPLE_BIG_ID);
        if (floatEntity_ == null)
            return;
        cancelReappearing();
        Delete(ref buffFloat_);
        // The global is in seconds and the timer takes milliseconds, so 0.5 becomes 500.
        buffFloatTimer_ = ZTimer.GloabalTimer.Schedule(reappear_, (ulong)(Global.FishingBuoyDiveToApearTime * 1000));
    }

    void onStageChanged(EPlayerFishingStage stage)
    {
        switch (stage)
        {
            case EPlayerFishingStage.CastingWait:
                break;
            case EPlayerFishingStage.WaitHarvesting:
                // A dive may still be under way; its timer would otherwise bring the float back
                // during the strike.
                cancelReappearing();
                Delete(ref buffFloatRipple_);
                Delete(ref buffFloat_);
                buffFloatRippleLoop_ = Add(BUFF_FISHING_FLOAT_LOOP_RIPPLE_ID);
                break;
            case EPlayerFishingStage.Control or EPlayerFishingStage.PullUp:
                // Control and PullUp alternate during a fight. Only the first of them sets the
                // fish going and summons the shadow.
                if (fishMoving_)
                    break;
                (fishMoving_, fishMoveType_, fishChangeMoveTimeCount_) = (true, EFishMoveType.Idle, 0);
                Delete(ref buffFloatRippleLoop_);
                createFishShadow();
                break;
            case EPlayerFishingStage.FinishShowLoop:
                stopFish();
                // Has to come before DestroyFloatEntity, after which Add finds no float.
                Add(BUFF_FISHING_SUCCEED_ID);
                DestroyFloatEntity();
                break;
            default:
                stopFish();
                break;
        }
    }

    void reappear() => (buffFloat_, buffFloatTimer_) = (Add(BUFF_FISHING_FLOAT_ID), 0);

    void cancelReappearing()
    {
        if (buffFloatTimer_ != 0)
            ZTimer.GloabalTimer.Cancel(ref buffFloatTimer_);
        buffFloatTimer_ = 0;
    }

    long Add(int buff) => floatEntity_ != null && ZEntityHelper.AddClientBuff(floatEntity_, buff) is { } added ? added.BuffUuid : 0;

    void Delete(ref long buffUuid)
    {
        if (floatEntity_ != null && buffUuid != 0)
            ZEntityHelper.DeleteClientBuff(floatEntity_, buffUuid);
        // The id is forgotten even when there is no float left to take the buff from.
        buffUuid = 0;
    }
}
