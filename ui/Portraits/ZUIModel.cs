/*
 * Puts a model into the picture component beside it, owns it from then on and returns it to
 * ZModelManager when it is replaced or cleared. SetModel empties the view, places the new model,
 * gives it to the picture, which begins to draw, and then to the turning component. Init runs from
 * Awake or from SetModel, whichever is first, and Show hides the panel while it has no model.
 */
using Orvex.ZGame;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Shows one model in a panel. The model is the view's own, and goes when another comes.</summary>
public sealed class ZUIModel : VeltBehaviour, IWidget, ILifecycle
{
    public const string DEFAULT_NAME = "ZUIModel";
    public const string SHORT_NAME = "UIModel";


    readonly HeldAsset<Texture2D> background = new();
    ZModel2RTMono? picture;
    ZUIModeAttrModify? turning;
    ZWidget? widget;
    CanvasGroup? group;
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public ZUIModeAttrModify? UiModeAttrModify => turning ??= GetComponent<ZUIModeAttrModify>();

    protected override void Awake() => Init();
    protected override void OnDestroy() => UnInit();

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        (widget, group, picture) = (GetComponent<ZWidget>(), GetComponent<CanvasGroup>(), GetComponent<ZModel2RTMono>());
        Show(picture?.Model != null);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll()
    {
        ClearModel();
        background.Release();
    }

    public void SetModel(ZModel? model)
    {
        Init();
        // The one on show stays as it is.
        if (model != null && model == picture?.Model)
            return;
        ClearModel();
        // Without a picture component the model is not taken over and stays with the caller.
        if (model == null || picture is not { } view)
            return;
        model.EModelRTType = view.FocalFace ? EModelRTType.NormalFaceRT : EModelRTType.NormalRT;
        var place = view.ModelPosition;
        // Adds the two and stores the sum: a ModelPosition Y of 0.2 and an OriginPos Y of 1 give
        // 1.2 for both. The early return keeps this from being added again for the model on show.
        if (view.FocalFace)
            model.OriginPos = place += model.OriginPos;
        ZModelGlobalColor.SwitchLightType((int)ZModelGlobalColor.ECreatureRTLightType.EHighNoon);
        model.SetAttrGoPosition(place);
        model.SetAttrGoRotation(Quaternion.Euler(view.ModelEulerAngle));
        // The setter starts the picture, so the model is placed before.
        view.Model = model;
        Show(true);
        // Comes last, since it places the model by its own position and angles, which replace
        // those set above.
        UiModeAttrModify?.SetModel(model);
    }

    void ClearModel()
    {
        if (picture is { } view && view)
        {
            // Drawing ends before the model is recycled, so the picture no longer holds renderers
            // that may go to another user.
            view.RenderQuit();
            var shown = view.Model;
            // Whoever turns it must not turn its next user.
            UiModeAttrModify?.Forget(shown);
            if (shown != null)
                ZModelManager.Instance.RecycleModel(shown);
            view.Model = null;
        }
        Show(false);
    }

    void Show(bool isShown)
    {
        // The widget decides when there is one; otherwise the group does, and lets clicks through
        // while hidden.
        if (widget is { } own && own)
            own.SetVisible(isShown, true);
        else if (group is { } all && all)
            (all.Alpha, all.Interactable, all.BlocksRaycasts) = (isShown ? 1 : 0, isShown, isShown);
    }

    /// <summary>Keeps a texture ready; showing it is the caller's part.</summary>
    public void SetModelBg(string addr, Action? callback = null, Action<Exception>? onException = null) => Load(addr).Deliver(callback, onException);

    async VeltTask Load(string address)
    {
        try
        {
            await background.Load(address, dropMissing: true);
        }
        catch (Exception e)
        {
            // Failures end here in the log and do not leave the task.
            ZDebug.LogError(e, $"set image {Scenode.Name} error, address={address}");
        }
    }

    /// <summary>Takes over the blurred picture behind it.</summary>
    public void RefreshModelBgBySceneMask()
    {
        // Starts the model's picture afresh, and only when a mask is assigned.
        if (picture is { SceneMask: { } mask } && mask)
            picture.Refresh();
    }
}
