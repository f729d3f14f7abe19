/*
 * Plays, stops, hides and sorts one effect, which is loaded from a path, lies in the view, or is
 * drawn by a ZFx2RTMono. The triggers decide which of Awake, Init, OnEnable and Start call Play.
 * Each item in particles_ knows when it began, and Play simulates it from there up to Now, so an
 * effect can return in phase. playing_ holds what is wanted, while the alpha of the canvas decides
 * whether it is seen. Init and UnInit frame the use, with initDirty_ guarding against a second
 * call.
 */
using Orvex.Utility;
using VeltEngine.EventSystems;
using ZResource;

namespace Orvex.ZUi;

/// <summary>
/// Shows an effect between the parts of a view. It hides with what it lies in, and comes back in phase.
/// </summary>
public sealed partial class ZUIEffect : UIBehaviour, IWidget, IUpdateDepth
{
    public const string DEFAULT_NAME = "ZUIEffect";
    public const string SHORT_NAME = "ZEff";

    const int OnTop = 30000;

    [SerializeField] UIEffectTrigger triggers_ = UIEffectTrigger.OnEnable;
    [SerializeField] UIEffectType uiEffectType_ = UIEffectType.ParticlePath;
    [SerializeField] ZUIEffectOrderType order_;
    [SerializeField] int orderOffset_;
    [SerializeField] bool useOriginalLayer_;
    [SerializeField] string tmpletPaths_ = "";
    [SerializeField] Scenode? particleGo_;
    [SerializeField] ZUIDepth? parentUIDepth_;

    readonly HeldObject loaded = new();
    readonly List<ZParticleItem> particles_ = new(8);
    Scenode? activeEffGo_;
    CanvasRenderer? canvas;
    ZFx2RTMono? fx2rtMono_;
    Vector3? scale;
    /// <summary>Since when it is switched off.</summary>
    double? off;
    /// <summary>
    /// initDirty_ is true between Init and UnInit. playing_ stays true while the canvas hides the
    /// effect, so that it can come back. isCanvasVisible_ is what was last seen of the canvas.
    /// </summary>
    bool initDirty_, playing_, isCanvasVisible_ = true;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public ZUIEffectOrderType OrderType => order_;
    public UIEffectType EffectType => uiEffectType_;
    public bool UseOriginalLayer => useOriginalLayer_;
    public bool HasActiveEffectGo => activeEffGo_;
    public IUpdateDepth? ParentDepth { get; set; }
    public int OffsetDepth => orderOffset_;
    public int Depth { get; private set; }

    /// <summary>Time passes for what has faded away, but not for what is switched off.</summary>
    double Now => off ?? Time.NowDouble;

    /// <summary>
    /// Only an alpha of exactly 0 counts as hidden; 0.01 is still visible. The CanvasRenderer is
    /// fetched or added at the first question.
    /// </summary>
    bool IsCanvasVisible => (canvas ??= Scenode.GetOrAddComponent<CanvasRenderer>()!).GetInheritedAlpha() != 0;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (parentUIDepth_)
            parentUIDepth_!.AddChildDepth(this);
        // Fetched before the OnInit trigger below, because Play passes over fx2rtMono_ while it is
        // null.
        if (uiEffectType_ == UIEffectType.UIFx2RT)
            fx2rtMono_ = GetComponent<ZFx2RTMono>();
        if (uiEffectType_ == UIEffectType.ParticleScenode && particleGo_)
            Prepare(particleGo_!);
        if (triggers_.HasFlag(UIEffectTrigger.OnInit))
            Play();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Stops while fx2rtMono_ is still set, since Stop has to reach its RenderQuit.
        ClearAll();
        fx2rtMono_ = null;
        ReleseEffGo();
        ParentDepth?.RemoveChildDepth(this);
    }

    public void ClearAll() => Stop();

    public void Play(bool resetTime = true)
    {
        playing_ = true;
        // Loads only when there is neither an effect nor a load under way. particles_ is empty
        // then and the loop below does nothing; Load calls Play again through SetEffectGoVisible
        // when the effect has come.
        if (uiEffectType_ == UIEffectType.ParticlePath && !activeEffGo_ && tmpletPaths_.Length > 0 && !loaded.IsLoading)
            Load(tmpletPaths_, default).Forget();
        fx2rtMono_?.RenderExcute();
        foreach (var item in particles_)
        {
            // With a reset the item starts at 0. Without one, an item begun at 10 is simulated for
            // 3 seconds when Now is 13.
            if (resetTime)
                item.Begun = Now;
            item.Play(Now);
        }
    }

    /// <summary>What flies already lives on.</summary>
    public void Stop()
    {
        playing_ = false;
        // Without this, a load under way could still bring an effect after the stop. One that is
        // already loaded stays for the next Play.
        loaded.Cancel();
        fx2rtMono_?.RenderQuit();
        foreach (var item in particles_)
            if (item.Particle)
                item.Particle!.Stop();
    }

    public void SetEffectGoVisible(bool visible, bool resetTime = true)
    {
        // The wish is stored even if the canvas is faded out, so OnCanvasGroupChanged can show the
        // effect later. Hiding does not touch the times of the items.
        playing_ = visible;
        isCanvasVisible_ = IsCanvasVisible;
        var isShown = visible && isCanvasVisible_;
        if (activeEffGo_)
            activeEffGo_!.SetActive(isShown);
        if (isShown)
            Play(resetTime);
    }

    /// <summary>Of the effect that is there; while there is none, of those to come.</summary>
    public void SetEffectGoScale(float x, float y, float z)
    {
        if (activeEffGo_)
            activeEffGo_!.Transform.LocalScale = new(x, y, z);
        else
            scale = new(x, y, z);
    }

    /// <summary>Changes the shared material of the first renderer that is called so.</summary>
    public void SetMatParam(string nodeName, string propertieName, float value)
    {
        foreach (var item in particles_)
            if (item.Renderer is { } renderer && renderer && renderer.Scenode.Name == nodeName)
            {
                renderer.SharedMaterial?.SetFloat(propertieName, value);
                return;
            }
    }

    /// <summary>For scripts that want another frame to pass.</summary>
    public new void Update()
    {
        // An earlier beginning means a greater age: 10 becomes 9.5 after a frame of 0.5 seconds.
        // It shows at the next Play without a reset.
        foreach (var item in particles_)
            item.Begun -= Time.DeltaTime;
    }

    public void UpdateDepth(int depth, bool forceUpdate = false)
    {
        // Depth keeps its former value here; Prepare asks again once renderers are there.
        if (!activeEffGo_ || particles_.Count == 0)
            return;
        // With an offset of 5 and a parent at 100, Top gives 30000, Absolue 5 and the rest 105.
        // Top leaves the offset out.
        Depth = order_ switch { ZUIEffectOrderType.Top => OnTop, ZUIEffectOrderType.Absolue => orderOffset_, _ => orderOffset_ + depth };
        foreach (var item in particles_)
            if (item.Renderer)
                item.Renderer!.SortingOrder = Depth;
    }

    public void AddChildDepth(IUpdateDepth childDepth) { }

    public void RemoveChildDepth(IUpdateDepth childDepth) { }

    protected override void Awake()
    {
        // Play comes before Init, so playing_ is already true when Prepare decides whether
        // particleGo_ is active.
        if (triggers_.HasFlag(UIEffectTrigger.OnAwake))
            Play();
        Init();
    }

    protected override void OnEnable()
    {
        // Leaves out the time spent switched off. Begun at 10, off at 12 and on again at 20 gives
        // 18, so the effect is still 2 seconds old.
        if (off is { } since)
            foreach (var item in particles_)
                item.Begun += Time.NowDouble - since;
        // Cleared before Play, because Now would otherwise still give the moment of switching off.
        off = null;
        if (triggers_.HasFlag(UIEffectTrigger.OnEnable))
            Play();
    }

    /// <summary>
    /// From here on Now stands still, also for items that are prepared while it is off.
    /// </summary>
    protected override void OnDisable() => off = Time.NowDouble;

    protected override void Start()
    {
        if (triggers_.HasFlag(UIEffectTrigger.OnStart))
            Play();
    }

    /// <summary>
    /// Counts from 0 until a depth is handed in again.
    /// </summary>
    protected override void OnTransformParentChanged() => UpdateDepth(0);

    protected override void OnCanvasGroupChanged()
    {
        // Reacts only when visibility has really turned, and keeps the times so that the effect
        // returns in phase.
        if (initDirty_ && IsCanvasVisible != isCanvasVisible_)
            SetEffectGoVisible(playing_, false);
    }

    protected override void OnDestroy() => UnInit();
}
