/*
 * Holds the position and angles a panel gives its model and turns the model as the pointer drags.
 * SetModel takes the model and remembers its first rotation; OnDrag turns it from wherever it
 * stands, while SetAngle and animations apply the stored values again and so undo what was
 * dragged. The owner calls Forget before the model goes to another user.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Lets the player turn a model in a panel by dragging, and animations move it.</summary>
public sealed class ZUIModeAttrModify : UIBehaviour, IWidget, ILifecycle, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    public const string DEFAULT_NAME = "ZModRot";
    public const string SHORT_NAME = "ZModRot";

    [SerializeField] bool isCanRot_ = true;
    /// <summary>Degrees for each pixel.</summary>
    [SerializeField] float rotSpeed_ = 1;
    [SerializeField] Vector3 modelPos_, modelRot_;
    ZModel? model_;
    Quaternion? originalRot_;
    /// <summary>
    /// initDirty_ is true once Init has stored isCanRot_ in oldCanRot_, the value ClearAll goes
    /// back to.
    /// </summary>
    bool initDirty_, oldCanRot_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>
    /// Falls back to the model of the picture beside it and keeps that until Forget, ClearAll or
    /// SetModel.
    /// </summary>
    public ZModel? ZModel => model_ ??= GetComponent<ZModel2RTMono>()?.Model;

    protected override void Awake()
    {
        base.Awake();
        Init();
    }

    protected override void OnDestroy()
    {
        UnInit();
        base.OnDestroy();
    }

    public void Init()
    {
        if (initDirty_)
            return;
        (initDirty_, oldCanRot_) = (true, isCanRot_);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        ClearAll();
        initDirty_ = false;
    }

    public void ClearAll()
    {
        Init();
        (model_, isCanRot_) = (null, oldCanRot_);
    }

    internal void Forget(ZModel? model)
    {
        if (model_ == model)
            (model_, originalRot_) = (null, null);
    }

    public void SetModel(ZModel model)
    {
        (model_, originalRot_) = (model, Quaternion.Euler(modelRot_));
        Place(model);
    }

    void Place(ZModel model)
    {
        model.SetAttrGoPosition(modelPos_);
        model.SetAttrGoRotation(Quaternion.Euler(modelRot_));
    }

    public void SetRotFlag(bool isCanRot)
    {
        // Comes first, so the serialized flag is saved before it is overwritten.
        Init();
        isCanRot_ = isCanRot;
    }

    public void SetAngle(float angle)
    {
        modelRot_.Y = angle;
        model_?.SetAttrGoRotation(Quaternion.Euler(modelRot_));
    }

    public void ResetModeRot()
    {
        // Goes back to the angles at SetModel: set at Y 180 and turned by SetAngle(90), it returns
        // to 180, though modelRot_ keeps 90.
        if (originalRot_ is { } first)
            model_?.SetAttrGoRotation(first);
    }

    public void OnBeginDrag(PointerEventData d) { }

    public void OnDrag(PointerEventData d)
    {
        // Ten pixels to the right at a speed of 1 turn it by -10 degrees about its own upright
        // axis.
        if (isCanRot_ && model_ is { } model)
            model.SetAttrGoRotation(model.GetAttrGoRotation() * Quaternion.Euler(0, -d.Delta.X * rotSpeed_, 0));
    }

    public void OnEndDrag(PointerEventData d) { }

    protected override void OnDidApplyAnimationProperties()
    {
        if (ZModel is { } model)
            Place(model);
    }
}
