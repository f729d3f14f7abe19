/*
 * Moves the hooked fish, and with it the float and the shadow, one step per tick while fishMoving_
 * is set. moveFish lets chooseMove pick a direction when the last one has run out, shifts the
 * local position within the area, and has place turn it into world coordinates. The distance
 * towards the player comes separately, from the progress that onProgressChanged receives. Scripts
 * are told when the fish crosses into another zone.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;

// The fish swims to and fro, and pulls the float along.
partial class PlayerFishingFloatSystem
{
    bool fishMoving_;
    float floatDistanceZ_, fishChangeMoveTimeCount_, fishChangeMoveTime_, fishStayTime_, fishSpeed_;
    EFishMoveType fishMoveType_;

    /// <summary>
    /// Full progress covers half the area's depth: with a depth of 10, 50 percent gives 10 * 0.5 *
    /// 50 / 100 = 2.5.
    /// </summary>
    void onProgressChanged(int percent) => floatDistanceZ_ = Player.GetPlayerFishingAreaRangeZ() * 0.5f * percent / 100;

    void stopFish()
    {
        if (!fishMoving_)
            return;
        (fishMoving_, fishMoveType_, fishChangeMoveTimeCount_) = (false, EFishMoveType.Idle, 0);
        Delete(ref buffFloatPullingWater_);
    }

    void moveFish(ZEntity floating, float deltaTime)
    {
        // Comes first so that a new direction already counts for this step.
        chooseMove(floating, deltaTime);
        var range = Player.GetPlayerFishingAreaRangeX();
        float from, to;
        using (var writer = AttrComponentUtil.GetWriterNotifyNow<FishingFloatTrans>(floating))
        {
            ref var trans = ref writer.Value;
            from = trans.LocalPosition.X;
            // The sideways step is speed times time, and the clamp keeps the fish inside the
            // area's width.
            to = Math.Clamp(from + fishMoveType_ switch { EFishMoveType.ToLeft => -1, EFishMoveType.ToRight => 1, _ => 0 } * fishSpeed_ * deltaTime, -range, range);
            trans.LocalRotation = Quaternion.Euler(0, fishMoveType_ switch { EFishMoveType.ToLeft => -90, EFishMoveType.ToRight => 90, _ => 180 }, 0);
            trans.LocalPosition = new(to, 0, -floatDistanceZ_);
            place(floating, trans);
        }
        if (fishMoveType_ == EFishMoveType.Idle)
            Delete(ref buffFloatPullingWater_);
        else if (buffFloatPullingWater_ == 0)
            buffFloatPullingWater_ = Add(BUFF_FISHING_FLOAT_PULLING_WATER_ID);
        // Dividing by the range gives the -1 to 1 that the zones are measured in. With a range of
        // 5 and a middle of 0.3, going from 1.4 to 1.6 is 0.28 to 0.32, so the event for the right
        // side is sent once.
        if (fishingAreaService_.GetAreaPosType(to / range) is var zone && zone != fishingAreaService_.GetAreaPosType(from / range))
            CallLuaBridge.SendEvent(LuaEventDefine.FishingFishDir, (int)zone);
    }

    void chooseMove(ZEntity floating, float deltaTime)
    {
        // A fight starts with this at 0, so the first tick picks a direction at once.
        if ((fishChangeMoveTimeCount_ -= deltaTime) > 0)
            return;
        fishMoveType_ = (EFishMoveType)EngineRandom.Range(0, (int)EFishMoveType.EndValue);
        // Resting and swimming have separate lengths, both set by the fish's attributes.
        fishChangeMoveTimeCount_ = fishMoveType_ == EFishMoveType.Idle ? fishStayTime_ : fishChangeMoveTime_;
        using var writer = AttrComponentUtil.GetWriterNotifyNow<FishingFloatMove>(floating);
        writer.Value.FishMoveType = fishMoveType_;
    }

    void place(ZEntity floating, in FishingFloatTrans trans)
    {
        var turn = Player.GetPlayerFishingAreaRotation();
        var (place, rotation) = (Player.GetPlayerFishingAreaPosition() + turn * trans.LocalPosition, turn * trans.LocalRotation);
        Move(floating, place, rotation);
        // The shadow's offset is added in world space, after the turn, so it stays straight below
        // the float.
        if (fishShadowEntity_ != null)
            Move(fishShadowEntity_, place + fishShadowOffsetPos_, rotation);

        static void Move(ZEntity entity, Vector3 place, Quaternion rotation)
        {
            if (entity.MoveModuleComp is not { } mover)
                return;
            mover.MoveContext.SetSimpleMove(place, 0, true).SetSimpleRotate(rotation, true);
            mover.MoveGOContext.SetSimpleMove(place, 0, true).SetSimpleRotate(rotation, true);
        }
    }
}
