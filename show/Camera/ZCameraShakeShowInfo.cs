/*
 * Shakes the camera by switching its offset between the one it had at the start and a displaced
 * one. OnUpdate makes the switch whenever the interval set by the rate has passed, and OnStop puts
 * the first offset back.
 */
namespace Orvex.ZGame;

/// <summary>The camera jumps aside and back, so many times a second.</summary>
public sealed class ZCameraShakeShowInfo : ZShowInfo<ZCameraShakeShowInfo, CameraData>
{
    const float Hundredth = 0.01f;
    const int Seed = 1000;

    Random? random_;
    bool positionChanged_;
    int positionChangedDirection_ = 1;
    double frameTime_;
    Vector3 beginPosition_;

    protected override void OnShow()
    {
        CameraManager.Instance.StartShake();
        beginPosition_ = CameraManager.Instance.GetCurShakeOffset();
        // Makes the first update with a positive rate jump at once.
        frameTime_ = double.NegativeInfinity;
    }

    protected override void OnUpdate(float deltaTime)
    {
        var now = ClipStartTime + ClipTime;
        var fps = Data.Share.fps * Data.Share.fpsCurve.At(ClipProgress);
        // At a rate of 20 the offset changes once more than 0.05 has passed. A rate of zero or
        // less changes nothing and never reaches the division.
        if (fps <= 0 || now - frameTime_ <= 1.0 / fps)
            return;
        frameTime_ = now;
        positionChanged_ = !positionChanged_;
        CameraManager.Instance.SetShakeOffset(positionChanged_ ? beginPosition_ + getShakeDetla(positionChangedDirection_) : beginPosition_, true);
        // Turned only after a jump out, so the offsets run plus, start, minus, start.
        if (positionChanged_)
            positionChangedDirection_ = -positionChangedDirection_;
    }

    protected override void OnStop() => CameraManager.Instance.SetShakeOffset(beginPosition_, false);

    public override void OnRecycle()
    {
        base.OnRecycle();
        (random_, positionChanged_, positionChangedDirection_, frameTime_, beginPosition_) = (null, false, 1, 0, default);
    }

    Vector3 getShakeDetla(int direction)
    {
        var share = Data.Share;
        var reach = share.shakeDetla * Hundredth;
        if (share.isRandom)
            return new Vector3(Chance(reach.X), Chance(reach.Y), Chance(reach.Z));
        reach *= direction * share.attenuationCurve.At(ClipProgress);
        // The player's rotation takes the reach into the world, and the camera's inverse rotation
        // takes it from there into the camera's own axes.
        return share.usePlayerDir && CameraManager.Instance.MainCamera is { } camera && ZEntityMgr.Instance.PlayerEnt is { } player
            ? Quaternion.Inverse(camera.Transform.Rotation) * (player.GetLocalAttrVirtualRot() * reach) : reach;
    }

    /// <summary>
    /// Runs from -reach up to reach: a draw of 0.75 with a reach of 0.1 gives 0.05. The fixed seed
    /// repeats the same series after a recycle.
    /// </summary>
    float Chance(float reach) => reach * (2 * (random_ ??= new(Seed)).NextSingle() - 1);
}
