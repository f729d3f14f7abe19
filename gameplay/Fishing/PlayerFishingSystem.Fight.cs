using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

// The player leads the rod to the left and right, and pulls.
partial class PlayerFishingSystem
{
    float curFishingDir, anim2DMixY, qteAutoResetSpeed_, qteInputMoveSpeed_;

    void beginFight()
    {
        var isPressed = Player.GetPlayerFishingInputPressed();
        changeFishingStage(isPressed ? EPlayerFishingStage.PullUp : EPlayerFishingStage.Control);
        Play(EAnimBase.EFishingControl, false, new(curFishingDir, isPressed ? 0 : 1));
    }

    void steer(float deltaTime, bool isPulling)
    {
        var before = curFishingDir;
        curFishingDir = Lead(before, inputController_.InputDir.X, qteAutoResetSpeed_ * deltaTime, qteInputMoveSpeed_ * deltaTime);
        if (areaService_.GetAreaPosType(curFishingDir) is var zone && zone != areaService_.GetAreaPosType(before))
            Tell(LuaEventDefine.FishingPlayerDir, (int)zone);
        anim2DMixY = Blend(anim2DMixY, isPulling, deltaTime);
        Play(EAnimBase.EFishingControl, false, new(curFishingDir, anim2DMixY));
    }

    /// <summary>The rod comes back to the middle by itself, and no farther.</summary>
    internal static float Lead(float direction, float input, float back, float step)
    {
        var free = direction > 0 ? MathF.Max(0, direction - back) : MathF.Min(0, direction + back);
        return Math.Clamp(free + (input < 0 ? -step : input > 0 ? step : 0), -1, 1);
    }

    /// <summary>From 0, who pulls, to 1, who gives line.</summary>
    internal static float Blend(float share, bool isPulling, float deltaTime)
    {
        var step = deltaTime / Global.FishingSwitchTime;
        return Mathf.Clamp01(share + (isPulling ? -step : step));
    }
}
