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

    /// <summary>How much may be loaded in a frame.</summary>
    public static event Action<MiscParams> Loading
    {
        add
        {
            loading += value;
            if (QualityGradeSetting.Current.miscParams is { loadModelCountPerFrame: > 0 } present)
                value(present);
        }
        remove => loading -= value;
    }

    /// <summary>Models must choose their detail and their shadow anew.</summary>
    public static event Action? ModelsChanged;
    /// <summary>A code for the quality, and the frames of a second that are aimed at.</summary>
    public static event Action<int, int>? Report;

    static Action<QualityCharDetail>? charDetail;
    static Action<QualityEffectDetail>? effectDetail;
    static Action<QualitySceneDetail>? sceneDetail;
    static Action<int>? charLimit;
    static Action<MiscParams>? loading;

    /// <summary>Whoever shows effects knows how many of each detail there may be.</summary>
    public static IEffectLimits? EffectLimits { get; set; }
    /// <summary>Lets the picture fill the display in a size of its own.</summary>
    public static Action<float, float>? FillDisplay { get; set; }

    internal static void Tell(QualityCharDetail record) => charDetail?.Invoke(record);
    internal static void Tell(QualityEffectDetail record) => effectDetail?.Invoke(record);
    internal static void Tell(QualitySceneDetail record) => sceneDetail?.Invoke(record);
    internal static void Tell(MiscParams limits) => loading?.Invoke(limits);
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
