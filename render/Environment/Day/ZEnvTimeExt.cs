namespace Halvor.Rendering;

/// <summary>Keeps the hour of a scene at that of the server.</summary>
public sealed class ZEnvTimeExt : VeltBehaviour
{
    [SerializeField] float updateRate = 0.1f;
    float curUpdateTime_;

    protected override void Start()
    {
        if (FarshoreEnvInterface.instance is { } environment && environment.CurSceneHaveWeatherComponent())
            environment.SetWeatherAutoUpdate(false);
        curUpdateTime_ = updateRate;
    }

    protected override void Update()
    {
        if (FarshoreEnvInterface.instance is not { } environment || !environment.GetUpdateWeatherByServer())
            return;
        curUpdateTime_ += Time.DeltaTime;
        if (curUpdateTime_ < updateRate)
            return;
        curUpdateTime_ %= MathF.Max(updateRate, 0.001f);
        // Without a server the scene keeps the hour that it was made with.
        if (ZServerTime.Instance.GetWeatherCurTime() is > 0 and var hour)
            environment.SetCurWeatherTime24(hour, false);
    }
}
