/*
 * Sends camera offsets at a rate set by the record and its curve. Begin asks for the starting
 * position to be marked, and Reset takes that position in. Show sends a displacement and a zero
 * offset by turns; End sends the position back with the reset flag.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

/// <summary>Shakes the camera of a preview: there, back, to the other side, and back.</summary>
[Serializable]
public sealed class CameraBehaviour : LastingBehaviour<CameraData>, IShakeClip
{
    /// <summary>
    /// A fixed seed, renewed at every Begin, gives the same random shake each time.
    /// </summary>
    const int Seed = 1000;
    const float Hundredth = 0.01f;

    CameraShakeChange? change;
    Random? random;
    bool positionChanged, isOtherWay;

    /// <summary>When the camera moved last.</summary>
    double frameTime;
    Vector3 beginPosition;

    public void Reset(Vector3 beginPos) => (frameTime, beginPosition) = (0, beginPos);

    private protected override void Begin()
    {
        (change, random, positionChanged, isOtherWay) = (new() { playable = Self, markBeginPos = true, reset = true }, new(Seed), false, false);
        Preview.MessageInvoke(change);
    }

    private protected override void Show(CameraData data, float progress)
    {
        var (now, fps) = (director ? director!.Time : 0, data.Share.fps * data.Share.fpsCurve.At(progress));
        // If the timeline was wound back, the last move would lie in the future and hold up the
        // shake; this pulls it back to now.
        frameTime = Math.Min(frameTime, now);
        // At 20 moves a second it waits until more than 0.05 seconds have passed. A rate of 0
        // stops the moves and avoids the division.
        if (fps == 0 || now - frameTime <= 1 / fps)
            return;
        (frameTime, positionChanged) = (now, !positionChanged);
        (change!.markBeginPos, change.reset, change.offsetPos) = (false, false, positionChanged ? GetShakeDelta(data.Share, progress) : default);
        Preview.MessageInvoke(change);
    }

    private protected override void End()
    {
        (change!.markBeginPos, change.reset, change.cameraPos) = (false, true, beginPosition);
        Preview.MessageInvoke(change);
    }

    Vector3 GetShakeDelta(CameraDataShare shake, float progress)
    {
        // The record counts in hundredths, so 50 gives 0.5.
        var most = shake.shakeDetla * Hundredth;
        if (shake.isRandom)
            return new(RandomRange(most.X), RandomRange(most.Y), RandomRange(most.Z));
        var way = most * (shake.attenuationCurve.At(progress) * (isOtherWay ? -1 : 1));
        // Turns only when a displacement is made, which is every second move; the offsets run way,
        // 0, -way, 0.
        isOtherWay = !isOtherWay;
        // Takes the offset from the actor's axes to the world's and then into the camera's.
        // Without an actor or a main camera it stays unturned.
        return shake.usePlayerDir && Preview.Attacker is { } actor && actor && Camera.Main is { } eye ? Quaternion.Inverse(eye.Transform.Rotation) * (actor.Transform.Rotation * way) : way;
    }

    /// <summary>
    /// Spreads 0 to 1 over -most to most: with most 0.5, a draw of 0.75 gives 0.25.
    /// </summary>
    float RandomRange(float most) => (float)(random!.NextDouble() * (most * 2) - most);
}
