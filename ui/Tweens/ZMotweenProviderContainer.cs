/*
 * Plays the animations of a view that belong to one occasion. They come from two sources, the
 * providers stored in the dictionary and the sets that the assembler builds from a file, and Each
 * runs an operation over both. The Play, PlayForward, PlayBackwards and Restart calls go through
 * Start, which notes the occasion and raises OnPlay first. asyncPlay restarts an occasion and
 * waits until nothing of it plays; all such waits share one cancel source. Providers build their
 * own tweens, while Init prepares the assembler.
 */
using Orvex.Utility;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Plays the animations of a view by their occasions, such as its opening.</summary>
public sealed class ZMotweenProviderContainer : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "TweenContainer";
    public const string SHORT_NAME = "TweenContainer";

    /// <summary>Goes back to the start when the view is put away.</summary>
    public bool rewindOnClear;

    /// <summary>For scripts of views to keep; nothing here plays by them.</summary>
    public Dictionary<MotweenAnimType, List<CanvasGroup>> ShowMotweenTypeGroup = [];

    /// <inheritdoc cref="ShowMotweenTypeGroup"/>
    public bool playOnInit, playBackwardsOnInit;

    /// <summary>Plays the opening, or the closing, whenever the object is switched on, or off.</summary>
    public bool playAutomaticAnimOpen, playAutomaticAnimClose;

    [SerializeField] ZMotweenContainerListDictionary tweenPrividerDic_ = new();
    [SerializeField] ZMotweenProviderAssembler? motweenProviderAssmbler_;
    /// <summary>
    /// When set, Awake leaves Init to the owner of the view.
    /// </summary>
    [SerializeField] bool donotInitOnAwake_;

    bool initDirty_;
    ZVeltEvent? onPlay_;

    /// <summary>All plays that somebody waits for; the last one to end gives it back.</summary>
    ZCancelSource? cancelSource_;
    /// <summary>
    /// The number of asyncPlay calls that have not ended yet.
    /// </summary>
    int awaited_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public ZMotweenContainerListDictionary TweenPrividerDic => tweenPrividerDic_;
    public ZMotweenProviderAssembler? MotweenProviderAssmbler => motweenProviderAssmbler_;
    public bool DonotInitOnAwake { get => donotInitOnAwake_; set => donotInitOnAwake_ = value; }

    /// <summary>Of the last operation.</summary>
    public MotweenAnimType CurPlayType { get; private set; }

    public ZVeltEvent OnPlay => onPlay_ ??= new();

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (motweenProviderAssmbler_)
            motweenProviderAssmbler_!.Init();
    }

    public void UnInit()
    {
        // Without an Init before it this does nothing, so ClearAll is not reached either.
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll()
    {
        onPlay_?.RemoveAllListeners();
        // Cancels all waiting plays; their callers get a ZCancelException.
        ZCancelSource.Return(ref cancelSource_);
        // Null stands for all occasions, not just the last one played.
        if (rewindOnClear)
            Each(null, static set => set.Rewind());
    }

    public void Play(MotweenAnimType animType) => Start(animType, static set => set.Play());

    public void PlayForward(MotweenAnimType animType) => Start(animType, static set => set.PlayForward());

    public void PlayBackwards(MotweenAnimType animType) => Start(animType, static set => set.PlayBackwards());

    public void Restart(MotweenAnimType animType) => Start(animType, static set => set.Restart());

    /// <summary>
    /// Changes CurPlayType like a play does, but does not raise OnPlay.
    /// </summary>
    public void Rewind(MotweenAnimType animType) => Each(CurPlayType = animType, static set => set.Rewind());

    /// <summary>Nobody waits for the end any more.</summary>
    public void Pause(MotweenAnimType animType)
    {
        // Comes before the pause, so that a waiting asyncPlay is cancelled and does not take the
        // standstill for the end.
        ZCancelSource.Return(ref cancelSource_);
        Each(CurPlayType = animType, static set => set.Pause());
    }

    /// <summary>
    /// Leaves the waits alone: they find out at their next check that nothing plays, and end
    /// normally.
    /// </summary>
    public void Complete(MotweenAnimType animType) => Each(CurPlayType = animType, static set => set.Complete());

    /// <summary>
    /// Repeats the occasion of the last operation; before the first one that is the default value
    /// of the enum.
    /// </summary>
    public void PlayForward() => PlayForward(CurPlayType);

    public void PlayBackwards() => PlayBackwards(CurPlayType);

    public void Restart() => Restart(CurPlayType);

    public void Rewind() => Rewind(CurPlayType);

    public void Pause() => Pause(CurPlayType);

    public void Complete() => Complete(CurPlayType);

    public bool IsPlaying(MotweenAnimType animType)
    {
        // Missing or destroyed providers are passed over, here as in the other loops.
        foreach (var provider in Providers(animType))
            if (provider && provider.IsPlaying())
                return true;
        foreach (var data in Datas)
            if (data.Data.MotweenAnimType == animType && data.IsPlaying())
                return true;
        return false;
    }

    /// <param name="onComplete">Called when nothing of the occasion plays any more, but not when the play was given up.</param>
    public void CoroPlay(MotweenAnimType animType, Action? onComplete, Action<Exception>? onException) => asyncPlay(animType).Deliver(onComplete, onException);

    public async VeltTask asyncPlay(MotweenAnimType animType)
    {
        // Counted outside the try, so that each count is matched by exactly one decrement in the
        // finally.
        awaited_++;
        try
        {
            // The first wait rents the source and later ones join it, so one cancellation ends
            // them all.
            cancelSource_ ??= ZCancelSource.Rent();
            Restart(animType);
            // Yields before it asks, so an occasion without tweens still ends one yield later and
            // not within the call.
            do
                await ZTaskUtils.Yield(cancelSource_!.CreateToken());
            while (IsPlaying(animType));
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            // Cancelling is not logged, as it is an expected way to end; it reaches the caller all
            // the same.
            ZDebug.LogError("AsyncPlay error: {0}", e.ToString());
            throw;
        }
        finally
        {
            // With two waits, the first to end brings the count to 1 and keeps the source for the
            // other; the second brings it to 0 and gives it back.
            if (--awaited_ == 0)
                ZCancelSource.Return(ref cancelSource_);
        }
    }

    /// <summary>
    /// Captures the parts of all occasions, whatever CurPlayType is.
    /// </summary>
    public void SaveProviderData()
    {
        foreach (var list in tweenPrividerDic_.Values)
            foreach (var provider in list)
                if (provider)
                    provider.SaveProviderData();
        foreach (var data in Datas)
            data.SaveProviderData();
    }

    /// <summary>Templates are complete when they are built; scripts still call it.</summary>
    public void CollectionTweenProviders() { }

    protected override void Awake()
    {
        if (!donotInitOnAwake_)
            Init();
    }

    protected override void OnEnable()
    {
        if (!playAutomaticAnimOpen)
            return;
        // They may lie below this object and wake after it.
        foreach (var provider in Providers(MotweenAnimType.Open))
            if (provider)
                provider.Init();
        // Raises OnPlay and sets CurPlayType, just like a call from outside.
        Restart(MotweenAnimType.Open);
    }

    protected override void OnDisable()
    {
        if (playAutomaticAnimClose)
            Restart(MotweenAnimType.Close);
    }

    protected override void OnDestroy()
    {
        // First, while the tweens still exist, because it may have to rewind them.
        UnInit();
        foreach (var list in tweenPrividerDic_.Values)
            foreach (var provider in list)
                if (provider)
                    provider.UnInit();
        // These sets are plain objects without an OnDestroy, so their tweens are released from
        // here.
        foreach (var data in Datas)
            data.UnInit();
    }

    /// <summary>
    /// An unknown occasion gives a new empty list, which is not stored in the dictionary.
    /// </summary>
    List<ZMotweenProvider> Providers(MotweenAnimType animType) => tweenPrividerDic_.TryGetValue(animType, out var list) ? list : [];

    /// <summary>
    /// Empty without a living assembler, and also until its Init has read the file.
    /// </summary>
    List<ZMotweenProviderData> Datas => motweenProviderAssmbler_ ? motweenProviderAssmbler_!.ProviderDatas : [];

    void Start(MotweenAnimType animType, Action<TweenSet> operation)
    {
        // Set before the event, so that listeners can read which occasion is about to play. They
        // run before the tweens are touched.
        CurPlayType = animType;
        onPlay_?.Invoke();
        Each(animType, operation);
    }

    /// <param name="animType">Null for all.</param>
    void Each(MotweenAnimType? animType, Action<TweenSet> operation)
    {
        foreach (var (occasion, list) in tweenPrividerDic_)
            if (animType == null || occasion == animType)
                foreach (var provider in list)
                    if (provider)
                        operation(provider.Set);
        // Sets from the file come after the stored providers. They are filtered by the occasion in
        // their own data, as they have no key in the dictionary.
        foreach (var data in Datas)
            if (animType == null || data.Data.MotweenAnimType == animType)
                operation(data);
    }
}
