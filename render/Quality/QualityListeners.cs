namespace Orvex.Utility.Quality;

/// <summary>What follows the grades and is built above the picture puts itself in here. Each is told at once and after every change.</summary>
public static class QualityListeners
{
    /// <summary>Details of characters.</summary>
    public static event Action<QualityCharDetail> CharDetail { add => Add(ref charDetail, value, QualityGradeSetting.CharDetailRecord); remove => charDetail -= value; }
    /// <summary>Numbers of effects.</summary>
    public static event Action<QualityEffectDetail> EffectDetail { add => Add(ref effectDetail, value, QualityGradeSetting.EffectDetailRecord); remove => effectDetail -= value; }
    /// <summary>The ground that is kept.</summary>
    public static event Action<QualitySceneDetail> SceneDetail { add => Add(ref sceneDetail, value, QualityGradeSetting.SceneDetailRecord); remove => sceneDetail -= value; }
    /// <summary>Most other players that are shown; the server is told too.</summary>
    public static event Action<int> CharLimit
    {
        add
        {
            charLimit += value;
            if (QualityGradeSetting.CharLimit is > 0 and var present)
                value(present);
        }
        remove => charLimit -= value;
    }

    /// <summary>Models must choose their detail and their shadow anew.</summary>
    public static event Action? ModelsChanged;
    /// <summary>A code for the quality, and the frames of a second that are aimed at.</summary>
    public static event Action<int, int>? Report;

    static Action<QualityCharDetail>? charDetail;
    static Action<QualityEffectDetail>? effectDetail;
    static Action<QualitySceneDetail>? sceneDetail;
    static Action<int>? charLimit;

    internal static void Tell(QualityCharDetail record) => charDetail?.Invoke(record);
    internal static void Tell(QualityEffectDetail record) => effectDetail?.Invoke(record);
    internal static void Tell(QualitySceneDetail record) => sceneDetail?.Invoke(record);
    internal static void TellCharLimit(int limit) => charLimit?.Invoke(limit);
    internal static void TellModelsChanged() => ModelsChanged?.Invoke();
    internal static void TellReport(int quality, int frames) => Report?.Invoke(quality, frames);

    static void Add<T>(ref Action<T>? listeners, Action<T> listener, T? present) where T : class
    {
        listeners += listener;
        if (present is not null)
            listener(present);
    }
}
