/*
 * Turns the stored settings of one part into a TweenSet and passes the play calls on to it. Init,
 * called by Awake or earlier by a container, adds a tween for each property that is switched on
 * and has data; UnInit empties the set again. A container works on Set directly, so both routes
 * drive the same tweens. SaveProviderData and Restoration are a separate pair: the first captures
 * the state of the moved object, the second puts it back.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>The tweens that a template gives to one of its parts.</summary>
public sealed class ZMotweenProvider : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZMotweenProvider";
    public const string SHORT_NAME = "MotweenProvider";

    /// <summary>Only says what it is meant for: its container decides when it plays.</summary>
    public MotweenAnimType MotweenAnimType = MotweenAnimType.Open;

    /// <summary>
    /// Loops, LoopType, TimeScale, Duration, Delay and Relative are read together in Init and
    /// shared by all tweens of this part.
    /// </summary>
    [field: SerializeField] public int Loops { get; private set; }
    [field: SerializeField] public LoopKind LoopType { get; private set; }
    [field: SerializeField] public float TimeScale { get; private set; } = 1;
    [field: SerializeField] public float Duration { get; private set; } = 1;
    [field: SerializeField] public float Delay { get; private set; }
    [field: SerializeField] public bool Relative { get; private set; }

    /// <summary>Stored only: all tweens go by the game's time.</summary>
    [field: SerializeField] public bool IgnoreVeltTimeScale { get; private set; }

    // Each property counts only with its switch.
    [field: SerializeField] public bool UseMoveData { get; private set; }
    [field: SerializeField] public ZTweenMoveData? MoveData { get; private set; }
    [field: SerializeField] public bool UseXMoveData { get; private set; }
    [field: SerializeField] public ZTweenXMoveData? XMoveData { get; private set; }
    [field: SerializeField] public bool UseYMoveData { get; private set; }
    [field: SerializeField] public ZTweenYMoveData? YMoveData { get; private set; }
    [field: SerializeField] public bool UseZMoveData { get; private set; }
    [field: SerializeField] public ZTweenZMoveData? ZMoveData { get; private set; }
    [field: SerializeField] public bool UsedRot { get; private set; }
    [field: SerializeField] public ZTweenRotData? RotData { get; private set; }
    [field: SerializeField] public bool UseXRotData { get; private set; }
    [field: SerializeField] public ZTweenXRotData? XRotData { get; private set; }
    [field: SerializeField] public bool UseYRotData { get; private set; }
    [field: SerializeField] public ZTweenYRotData? YRotData { get; private set; }
    [field: SerializeField] public bool UseZRotData { get; private set; }
    [field: SerializeField] public ZTweenZRotData? ZRotData { get; private set; }
    /// <summary>
    /// Reads the private field, as the switch for the whole scale is stored under another name than
    /// those of the single axes.
    /// </summary>
    public bool UsedScale => useScaleData_;
    [field: SerializeField] public ZTweenScaleData? ScaleData { get; private set; }
    [field: SerializeField] public bool UseXScaleData { get; private set; }
    [field: SerializeField] public ZTweenXScaleData? XScaleData { get; private set; }
    [field: SerializeField] public bool UseYScaleData { get; private set; }
    [field: SerializeField] public ZTweenYScaleData? YScaleData { get; private set; }
    [field: SerializeField] public bool UseZScaleData { get; private set; }
    [field: SerializeField] public ZTweenZScaleData? ZScaleData { get; private set; }
    [field: SerializeField] public bool UseColorData { get; private set; }
    public ZTweenColorData? ZColorData => colorData_;
    [field: SerializeField] public bool UseCanvasGroupData { get; private set; }
    public ZTweenCanvasGroupData? ZCanvasGroupData => canvasGroupData_;

    /// <summary>Moves this one's object in place of the own.</summary>
    [field: SerializeField] public CanvasGroup? Unit { get; private set; }

    [SerializeField] bool useScaleData_;
    [SerializeField] ZTweenColorData? colorData_;
    [SerializeField] ZTweenCanvasGroupData? canvasGroupData_;

    /// <summary>
    /// Null until the first capture and then reused. It outlives UnInit, so a state can be saved
    /// before and restored after the tweens are built anew.
    /// </summary>
    ZProviderRectData? rectData_;
    /// <summary>
    /// True from Init to UnInit; it keeps the tweens from being added twice.
    /// </summary>
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Empty while the part is put away.</summary>
    public IReadOnlyList<ZTweenDataBase> Tweens => Set.Tweens;

    public ZVeltEvent OnComplected => Set.OnComplected;

    /// <summary>
    /// Stays the same object for the life of the component, so listeners and containers may hold
    /// it. UnInit empties it and does not replace it.
    /// </summary>
    internal TweenSet Set { get; } = new();

    /// <summary>
    /// The object that is animated and captured: that of Unit if there is a living one, else this
    /// one.
    /// </summary>
    Scenode Moved => Unit ? Unit!.Scenode : Scenode;

    public void Init()
    {
        // A container may call Init before Awake does; the second call then ends here.
        if (initDirty_)
            return;
        initDirty_ = true;
        // A snapshot: the tweens get the values as they are now.
        var timing = new TweenTiming(Duration, TimeScale, Delay, Loops, LoopType, Relative);
        // The order of this table is the order in the set, and so the order in which tweens are
        // started. A switch without data is passed over, and so is data without its switch.
        foreach (var (isUsed, data) in (ReadOnlySpan<(bool, ZTweenDataBase?)>)
            [(UseMoveData, MoveData), (UseXMoveData, XMoveData), (UseYMoveData, YMoveData), (UseZMoveData, ZMoveData),
             (UsedRot, RotData), (UseXRotData, XRotData), (UseYRotData, YRotData), (UseZRotData, ZRotData),
             (useScaleData_, ScaleData), (UseXScaleData, XScaleData), (UseYScaleData, YScaleData), (UseZScaleData, ZScaleData),
             (UseColorData, colorData_), (UseCanvasGroupData, canvasGroupData_)])
            if (isUsed && data != null)
                Set.Add(data, Moved, timing);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Removes the listeners, ends the tweens and clears the set. Init can then build them
        // again, but listeners must be added anew.
        Set.UnInit();
    }

    public void Play() => Set.Play();

    public void PlayForward() => Set.PlayForward();

    public void PlayBackwards() => Set.PlayBackwards();

    public void Restart() => Set.Restart();

    public void Rewind() => Set.Rewind();

    public void Pause() => Set.Pause();

    public void Complete() => Set.Complete();

    /// <summary>
    /// True as long as one tween of the set plays, even if the others have ended.
    /// </summary>
    public bool IsPlaying() => Set.IsPlaying();

    /// <summary>
    /// Goes back to the start but keeps tweens and listeners, so the part can be played again
    /// without Init.
    /// </summary>
    public void ClearAll() => Set.ClearAll();

    /// <inheritdoc cref="TweenSet.Kill"/>
    public void Kill() => Set.Kill();

    /// <inheritdoc cref="TweenSet.AllComplectedCall"/>
    public void AllComplectedCall() => Set.AllComplectedCall();

    /// <summary>Remembers how the target is, for <see cref="Restoration"/>.</summary>
    public void SaveProviderData() => (rectData_ ??= new()).Capture((RectTransform)Moved.Transform, Moved.GetComponent<CanvasGroup>()?.Alpha);

    public void Restoration()
    {
        // Converted to the record type that the set takes. Just the properties with a tween in the
        // set are put back, so after UnInit this changes nothing.
        if (rectData_ != null)
            Set.Restoration(new(rectData_));
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();
}
