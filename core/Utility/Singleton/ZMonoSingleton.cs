using VeltEngine;

namespace DAraz;

/// <summary>The one component of its kind, on a scene object that outlives scene loads. For the main thread.</summary>
public abstract class ZMonoSingleton<T> : VeltBehaviour where T : ZMonoSingleton<T>
{
    static T? instance_;
    static HostOptions? quitting_;

    /// <summary>Found in the loaded scenes or made on first use. While the application quits nothing is made any more.</summary>
    public static T? Instance
    {
        get
        {
            if (!instance_ && !IsQuitting)
                instance_ = Find();
            return instance_;
        }
        protected set => instance_ = value;
    }

    public static bool IsInitialized { get; private set; }

    /// <summary>Until the engine starts anew.</summary>
    static bool IsQuitting => quitting_ != null && (EngineHost.Options == null || EngineHost.Options == quitting_);

    static T? Find()
    {
        if (FindFirst<T>() is { } found)
            return found;
        // Awake already stores the new component.
        var created = new Scenode(typeof(T).FullName!).AddComponent<T>();
        if (!created)
            ZDebug.LogError("Problem during the creation of " + typeof(T).FullName);
        return created;
    }

    public virtual bool Init() => IsInitialized = true;

    public virtual void UnInit() => IsInitialized = false;

    protected override void Awake()
    {
        if (instance_ && instance_ != this)
        {
            EngineConsole.LogError($"Another instance of {GetType().FullName} is already exist! Destroying self...");
            DestroyImmediate(this);
            return;
        }
        instance_ = (T)this;
        DontDestroyOnLoad(Scenode);
        if (!IsInitialized)
            Init();
    }

    protected override void OnDestroy()
    {
        if (instance_ != this)
            return;
        if (IsInitialized)
            UnInit();
        instance_ = null;
    }

    protected override void OnApplicationQuit() => quitting_ = EngineHost.Options;
}
