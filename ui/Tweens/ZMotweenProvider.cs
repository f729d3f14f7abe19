using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>The tweens that a template gives to one of its parts.</summary>
public sealed class ZMotweenProvider : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZMotweenProvider";
    public const string SHORT_NAME = "MotweenProvider";

    [SerializeField] int loops_;
    [SerializeField] LoopKind loopType_;
    [SerializeField] float timeScale_ = 1;
    [SerializeField] float duration_ = 1;
    [SerializeField] float delay_;
    [SerializeField] bool relative_;

    // Each property counts only with its switch.
    [SerializeField] bool useMoveData_, useXMoveData_, useYMoveData_, useZMoveData_;
    [SerializeField] bool usedRot_, useXRotData_, useYRotData_, useZRotData_;
    [SerializeField] bool useScaleData_, useXScaleData_, useYScaleData_, useZScaleData_;
    [SerializeField] bool useColorData_, useCanvasGroupData_;
    [SerializeField] ZTweenMoveData? moveData_;
    [SerializeField] ZTweenXMoveData? xMoveData_;
    [SerializeField] ZTweenYMoveData? yMoveData_;
    [SerializeField] ZTweenZMoveData? zMoveData_;
    [SerializeField] ZTweenRotData? rotData_;
    [SerializeField] ZTweenXRotData? xRotData_;
    [SerializeField] ZTweenYRotData? yRotData_;
    [SerializeField] ZTweenZRotData? zRotData_;
    [SerializeField] ZTweenScaleData? scaleData_;
    [SerializeField] ZTweenXScaleData? xScaleData_;
    [SerializeField] ZTweenYScaleData? yScaleData_;
    [SerializeField] ZTweenZScaleData? zScaleData_;
    [SerializeField] ZTweenColorData? colorData_;
    [SerializeField] ZTweenCanvasGroupData? canvasGroupData_;

    /// <summary>Moves this one's object in place of the own.</summary>
    [SerializeField] CanvasGroup? unit_;

    readonly SavedSet tweens = new();
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Empty while the part is put away.</summary>
    public TweenSet Tweens => tweens;

    Scenode Moved => unit_ ? unit_!.Scenode : Scenode;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        var timing = new TweenTiming(duration_, timeScale_, delay_, loops_, loopType_, relative_);
        foreach (var (isUsed, data) in (ReadOnlySpan<(bool, ZTweenDataBase?)>)
            [(useMoveData_, moveData_), (useXMoveData_, xMoveData_), (useYMoveData_, yMoveData_), (useZMoveData_, zMoveData_),
             (usedRot_, rotData_), (useXRotData_, xRotData_), (useYRotData_, yRotData_), (useZRotData_, zRotData_),
             (useScaleData_, scaleData_), (useXScaleData_, xScaleData_), (useYScaleData_, yScaleData_), (useZScaleData_, zScaleData_),
             (useColorData_, colorData_), (useCanvasGroupData_, canvasGroupData_)])
            if (isUsed && data != null)
                tweens.Add(data, Moved, timing);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        tweens.UnInit();
    }

    public void ClearAll() => tweens.Rewind();

    /// <summary>Remembers how the target is, for <see cref="Restoration"/>.</summary>
    public void SaveProviderData() => tweens.Save(Moved);

    public void Restoration() => tweens.Restore();

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    sealed class SavedSet : TweenSet
    {
        MotweenProviderRectData? rectData_;

        public void Save(Scenode target) => Capture(ref rectData_, (RectTransform)target.Transform, target.GetComponent<CanvasGroup>()?.Alpha);

        public void Restore() => Restoration(rectData_);
    }
}
