using VeltEngine;
using VeltEngine.Motween;
using VeltEngine.Playback;

namespace Orvex.ZUi;

/// <summary>A prize on the stage: flies in, waits, opens and is gone.</summary>
public sealed class ZUnrealSceneGashaModel : ZUnrealSceneModelBase
{
    const int Idle = 0, Open = 1, Arrived = 3;
    const float Small = 0.1f, Shortest = 1e-5f;

    Tween? flight, growth;

    public static ZUnrealSceneGashaModel? GetZUnrealGashaComp(Scenode? go) => go ? go!.GetComponent<ZUnrealSceneGashaModel>() : null;

    protected override void OnEnable() => Wait();

    void Wait()
    {
        if (GetComponent<NamedAnimPlayer>() is { } clips)
            clips.Play(Idle);
        else
            SkipAnim();
    }

    public void SkipAnim() => Scenode.SetActive(false);

    /// <param name="openCallback">told at the end, also where nothing can be played</param>
    public void PlayOpenAnim(float speed, Action? openCallback = null, Action? spinCallback = null)
    {
        if (GetComponent<NamedAnimPlayer>() is { } clips)
            clips.Play(Open, speed, End);
        else
            End();

        void End()
        {
            openCallback?.Invoke();
            SkipAnim();
        }
    }

    public void SetWorldPosition(Vector3 pos, Vector3 flyInPos, bool playEnterAnim, float flyInTime, float delayTime)
    {
        Wait();
        Transform.Position = pos;
        FaceCamera();
        if (!playEnterAnim)
            return;
        // Its full size, also when it comes anew before it has grown.
        growth?.Complete();
        var size = Transform.LocalScale;
        Transform.Position = flyInPos;
        Transform.LocalScale = Vector3.One * Small;
        Take(ref growth, Tweens.To(() => Transform.LocalScale, SetScale, size, flyInTime).SetDelay(delayTime).SetEase(EaseKind.Linear));
        Take(ref flight, Tweens.To(() => Transform.Position, place => Transform.Position = place, pos, flyInTime).SetDelay(delayTime).SetEase(EaseKind.Linear));
        flight!.OnComplete = () => GetComponent<NamedAnimPlayer>()?.Play(Arrived);
    }

    private protected override void OnStopMoving()
    {
        flight?.Kill();
        growth?.Kill(complete: true);
        (flight, growth) = (null, null);
    }

    /// <summary>Upright as the camera is.</summary>
    void FaceCamera()
    {
        if (Camera.Main is not { } camera || !camera)
            return;
        var way = camera.Transform.Position - Transform.Position;
        var ahead = way.Length > Shortest ? way.Normalized : default;
        Vector3 own = Across(Transform.Up), wanted = Across(camera.Transform.Up);
        var roll = own.Length > Shortest && wanted.Length > Shortest ? Vector3.SignedAngle(own, wanted, ahead) : 0;
        Transform.Rotation = Quaternion.LookRotation(way, Vector3.Up) * Quaternion.Euler(0, 0, roll);

        Vector3 Across(Vector3 up) => up - ahead * Vector3.Dot(up, ahead);
    }
}
