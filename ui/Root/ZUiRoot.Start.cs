/*
 * Builds the UI from the root template in steps that rest on each other: Adopt fills the fields
 * with the root's components, the layer manager gets the root's transform, and only then can the
 * sizes be worked out and the margins applied to layers. Debug panels, the click effect and the
 * cache levels follow. A missing root throws, while a missing panel or effect leaves its field
 * null and the UI goes on.
 */
using Halvor;
using Halvor.Table;
using Orvex.Core;
using Orvex.Util;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;
using VeltEngine.UI;
using ZResource;
using ZResource.Utility;

namespace Orvex.ZUi;

partial class ZUiRoot
{
    const string Templates = "ui/tmplets/", OnPC = "_pc", CacheLevels = "ui.ui_cache";
    const int ClickEffectOrder = 30100;

    public async VeltTask InitAsync()
    {
        await CheckDevice();
        var root = await Create("zuiroot") ?? throw new InvalidOperationException($"{Templates}zuiroot is missing: there is no UI.");
        Adopt(root);
        UILayerManager.Init(rootTrans_!);
        uiMask_ = root.GetComponentInChildren<ZUIMask>(true);
        // Done after UILayerManager.Init, which gets the same root, so that objects added beside
        // the mask do not end up in front of it.
        uiMask_?.Transform.SetAsLastSibling();
        UpdateMatchWidthOrHeight();
        ZTransformUtility.View = this;
        ZPermissionUtils.Host = new PermissionTips(this);
        await VeltTask.NextFrame();

        if (GameContext.IsDevelopment)
        {
            fps_ = await CreateDebugPanel("fps");
            lag_ = await CreateDebugPanel("lag");
        }
        // Not awaited, so the start does not wait for this template and clickEffect_ may still be
        // null when InitAsync ends.
        CreateClickEffect().Forget();
        MarkCacheLevels();
    }

    static VeltTask<Scenode?> Create(string name) => ZResLoader.Instance.CreateInstanceAsync(Templates + name, ZCancelSource.NeverCancelToken);

    void Adopt(Scenode root)
    {
        // Keeps the root and its children when another scene is loaded.
        VeltObject.DontDestroyOnLoad(root);
        root.Name = "zuiroot";
        root.AddComponent<ZUiRootCulling>();
        rootTrans_ = root.Transform;
        rectTransformUIRoot_ = (RectTransform)root.Transform;
        uiCam_ = root.GetComponentInChildren<Camera>();
        canvas_ = root.GetComponent<Canvas>();
        canvasScaler_ = root.GetComponent<CanvasScaler>();
        eventSystem_ = VeltObject.FindFirst<EventSystem>();
        // An event system that is already there stays where it is. Only a new one goes under the
        // root, and so lives on with it across scenes.
        if (eventSystem_ == null)
        {
            eventSystem_ = new Scenode("EventSystem").AddComponent<EventSystem>();
            eventSystem_.Transform.SetParent(rootTrans_);
        }
        (eventSystem_.GetComponent<ZCustomMouseInput>() ?? eventSystem_.Scenode.AddComponent<ZCustomMouseInput>()).SetInputSource(ZMouseManager.Instance.PlayerMousePointer);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputUIEventSystemReady);
        // Needs uiCam_ from above; without a camera the call does nothing.
        SetUIInvisible(false);
    }

    async VeltTask<Scenode?> CreateDebugPanel(string name)
    {
        var panel = await Create(name);
        if (panel)
        {
            panel!.Name = name;
            // The panel keeps the local placement of its template instead of its place in the
            // world.
            panel.SetParent(GetLayerTrans((int)EUiLayer.UILayerDebug), worldPositionStays: false);
        }
        return panel;
    }

    /// <summary>Shown at every click, over everything, where the configuration asks for it.</summary>
    async VeltTask CreateClickEffect()
    {
        var rows = ZGlobalMgr<Global>.Instance.ClickSwitch;
        // Row 1 counts in PC mode and row 0 otherwise, and the second value of the row must be 1:
        // {0, 1} creates the effect, {1, 0} does not. Too few rows or values mean no effect.
        if (rows.Length < 2 || rows[GameContext.IsPlayInPCMode ? 1 : 0] is not { Length: >= 2 } row || row[1] != 1)
            return;
        clickEffect_ = await Create("click_effect");
        if (!clickEffect_)
            return;
        clickEffect_!.Layer = UI_LAYER;
        clickEffect_.SetParent(rootTrans_);
        // Only a canvas of its own can override the sorting, which sets the effect apart from the
        // order of the root's canvas.
        var canvas = clickEffect_.AddComponent<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, ClickEffectOrder);
        // Anchors at opposite corners with zero offsets stretch the effect over the root, whatever
        // its size.
        var rect = (RectTransform)clickEffect_.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax, rect.LocalScale) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero, Vector3.One);
    }

    /// <summary>Scripts say which templates stay loaded for some time after their last use. The UI works without it.</summary>
    static void MarkCacheLevels()
    {
        // An error is logged and ends the loop; templates marked before it stay marked.
        try
        {
            using var levels = LuaClient.GetMainState().Require(CacheLevels);
            foreach (var template in levels?.Keys<string>() ?? [])
            {
                // In PC mode a template "bag" is marked as "bag_pc" if that asset exists, and as
                // "bag" if not, so that the mark meets the variant for the platform.
                var isOnPC = GameContext.IsPlayInPCMode && ZResLoader.Instance.ExistAsset<Scenode>(template + OnPC);
                ResourceManager.MarkObjectCacheLevel(ResourceManager.GetAddressRealHash(isOnPC ? template + OnPC : template), (ECacheLevel)levels!.Get<int>(template));
            }
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
