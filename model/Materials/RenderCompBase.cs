/*
 * Keeps a model's renderer materials in an array with one slot for each render part, and passes
 * writes on to those that a mask selects. A subclass builds a material in AddRenderer and hands it
 * to Register, which stores it and brings it up to date. OnLoaded adds the model's own body,
 * OnLoadedFinished makes visible what may be seen, and OnUnload and OnDestroy recycle the
 * materials. Of and its Selection are the way through which mask-based methods walk the array.
 */
namespace Orvex.ZGame;

/// <summary>All renderers of a model. What is written to a kind of renderer reaches each that the model has of it.</summary>
public abstract partial class RenderCompBase : ZModelComp, IInCutsceneChanged, IModelMaterials
{
    const uint All = (uint)EModelRenderMask.All, Head = (uint)EModelRenderMask.HEAD, Body = (uint)EModelRenderMask.BODY;
    protected const uint ShownLayer = 1, HiddenLayer = 0;

    readonly ZModelRenderMatBase?[] renderers_ = new ZModelRenderMatBase?[(int)EModelRenderPart.Count];
    /// <summary>
    /// Spares clearRenderers its loop when OnDestroy follows OnUnload. RemoveRenderer leaves it
    /// true.
    /// </summary>
    bool hasRenderers;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>By <see cref="EModelRenderPart"/>.</summary>
    public ZModelRenderMatBase?[] Renderers => renderers_;

    /// <summary>A piece of the model can be drawn from now on.</summary>
    public abstract void AddRenderer(ZModelScenodeBase? modelScenode, EModelRenderPart renderPart);
    public virtual void SetRenderActive(bool isActive, uint type) { }
    public virtual void InCutsceneChanged(bool inCutscene) { }

    /// <summary>From afar nobody sees how smoothly skin bends.</summary>
    protected virtual void SetSkinWeightBoneNum(EModelLod lod) { }

    public bool TryGetRenderByModelRenderPart(EModelRenderPart part, out ZModelRenderMatBase? mat) => (mat = renderers_[(int)part]) != null;

    public bool TryGetRenderByModelRenderMask(int mrMask, out ZModelRenderMatBase? mat)
    {
        foreach (var found in Of((uint)mrMask))
        {
            mat = found;
            return true;
        }
        mat = null;
        return false;
    }

    public void RemoveRenderer(ZModelScenodeBase? modelScenode)
    {
        if (modelScenode == null)
            return;
        foreach (var mat in renderers_)
            if (mat?.ZModelScenode == modelScenode)
            {
                modelScenode.SetUpdateWhenOffscreen(false);
                modelScenode.SetSkinnedMotionVectors(false);
                // The index is read from mat, so the slot has to be emptied before Recycle gives
                // mat away.
                renderers_[(int)mat.ModelRenderPart] = null;
                mat.Recycle();
                return;
            }
    }

    /// <summary>
    /// The slot must be empty, for an entry in it would be overwritten without being recycled. mat
    /// is stored before the refresh because some of its steps look renderers up in the array.
    /// </summary>
    protected void Register(ZModelRenderMatBase mat)
    {
        renderers_[(int)mat.ModelRenderPart] = mat;
        hasRenderers = true;
        refresh(mat);
    }

    /// <summary>Nothing of a model shows before all of it is there.</summary>
    protected uint FirstLayer => IsLoadedCompleted && !Model.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? ShownLayer : HiddenLayer;

    protected override void OnLoaded()
    {
        var body = Model.ModelGoComp?.ModelScenode;
        body?.SetUpdateWhenOffscreen(CurrentLod == EModelLod.EUi || Model.InCutScene);
        if (PartOf(Model.ModelType) is var part and not EModelRenderPart.Unknown)
            AddRenderer(body, part);
        OnLodChanged(CurrentLod);
    }

    static EModelRenderPart PartOf(EModelType type) => type switch
    {
        EModelType.EHuman => EModelRenderPart.Combine,
        EModelType.EGeneric => EModelRenderPart.Monster,
        EModelType.ENpc => EModelRenderPart.Npc,
        EModelType.EWpNpc => EModelRenderPart.WpNpc,
        EModelType.ESimple or EModelType.EHouseItem or EModelType.EWeapon => EModelRenderPart.Simple,
        _ => EModelRenderPart.Unknown,
    };

    protected internal override void Listen(ZEventDispatcher events) => events.RegHandler(EEventLocalType.BreakFx, new ZEventHandler<BreakMatShowData>(SetBreak));

    /// <summary>
    /// Renderers that joined before loading was complete were given HiddenLayer by FirstLayer; this
    /// lets them show.
    /// </summary>
    protected override void OnLoadedFinished(bool isLodChange) => RefreshVisibility();

    /// <summary>Shows all renderers or hides them, as the attributes say.</summary>
    public void RefreshVisibility()
    {
        var isInvisible = Model.GetAttr<bool>(EAttrModelType.EModelRenderInvisible);
        SetRenderLayerMask(isInvisible ? HiddenLayer : ShownLayer, All);
        // Has to come after the write to All, which would show the head again.
        if (!isInvisible && Model.GetAttr<bool>(EAttrModelType.EModelFashionHideHead))
            SetRenderLayerMask(HiddenLayer, Head);
    }

    protected override void OnLodChanged(EModelLod lastLod)
    {
        // Both tests rest on the enum's order: below ELod3 outline and rim are on, at ELod3 off,
        // and above it they stay as they are.
        if (CurrentLod <= EModelLod.ELod3)
        {
            var isNear = CurrentLod < EModelLod.ELod3;
            SetOutlinePass(isNear, All);
            SetCreatureRimPass(isNear, All);
        }
        // Heads follow a level of their own.
        SetRenderLod(CurrentLod, All & ~Head);
        SetSkinWeightBoneNum(CurrentLod);
    }

    protected override void OnUnload()
    {
        // Taken out first on its own, since RemoveRenderer also resets the scene object's flags
        // and clearRenderers only recycles.
        RemoveRenderer(Model.ModelGoComp?.ModelScenode);
        clearRenderers();
    }

    protected override void OnDestroy()
    {
        clearRenderers();
        // Entries stay, with each power back at 1, so they no longer change the product.
        if (transparencies != null)
            foreach (var transparency in transparencies.Values)
                transparency.Reset();
    }

    void clearRenderers()
    {
        if (!hasRenderers)
            return;
        hasRenderers = false;
        // By reference, so that setting mat to null empties the slot itself and not a copy.
        foreach (ref var mat in renderers_.AsSpan())
        {
            mat?.Recycle();
            mat = null;
        }
    }

    /// <summary>Those of some kinds, see <see cref="EModelRenderMask"/>.</summary>
    protected Selection Of(uint type) => new(renderers_, type);

    protected ref struct Selection(ZModelRenderMatBase?[] all, uint type)
    {
        int next = -1;

        public readonly ZModelRenderMatBase Current => all[next]!;

        public readonly Selection GetEnumerator() => this;

        public bool MoveNext()
        {
            // One shared bit is enough: a mask of 0b011 matches a type of 0b010. Empty slots are
            // passed over, and a type of 0 selects nothing.
            while (++next < all.Length)
                if (all[next] is { } mat && (mat.ModelRenderMask & type) != 0)
                    return true;
            return false;
        }
    }
}
