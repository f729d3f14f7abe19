/*
 * Registers its element with SteerMgr under guide numbers, so that frames and masks can find it.
 * The serialized numbers go in at Init, others at run time through OnAddSteerId; UnInit takes both
 * out through ClearSteerList. SteerMgr reads Rect and the width and height offsets to size the
 * frame.
 */
using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>Tags an element with the numbers of the guides that may point at it.</summary>
public sealed class ZUiSteer : VeltBehaviour, IWidget
{
    [SerializeField] float heightOffset_, wightOffset_, border_ = 10;
    [SerializeField] List<int> steerIdList_ = [];

    /// <summary>
    /// Numbers added at run time. They are forgotten on clearing, while steerIdList_ stays and is
    /// registered again by the next Init.
    /// </summary>
    readonly List<int> addSteerIdList_ = [];
    bool initDirty_;
    ZWidget? zWidget_;
    RectTransform? rect_;

    public string DefaultName => "ZUiSteer";
    public string ShortName => "Steer";

    /// <summary>What the frame is higher than the element, besides its margin.</summary>
    public float HeightOffset_ => heightOffset_;
    public float WightOffset => wightOffset_;
    public float Border => border_;
    public ZWidget ZWidget => zWidget_ ??= Scenode.GetOrAddComponent<ZWidget>()!;
    public RectTransform Rect => rect_ ??= (RectTransform)Transform;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        foreach (var id in steerIdList_)
            SteerMgr.Instance.OnAddUiSteer(id, this);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearSteerList();
    }

    public void ClearAll() { }

    public void ClearSteerList()
    {
        if (SteerMgr.IsCreated)
        {
            // Both lists are walked although the first call drops the element, since SteerMgr
            // decides about masks number by number.
            foreach (var id in steerIdList_)
                SteerMgr.Instance.OnRemoveUiSteer(id, this);
            foreach (var id in addSteerIdList_)
                SteerMgr.Instance.OnRemoveUiSteer(id, this);
        }
        addSteerIdList_.Clear();
    }

    public void OnAddSteerId(int id)
    {
        if (steerIdList_.Contains(id) || addSteerIdList_.Contains(id))
            return;
        addSteerIdList_.Add(id);
        SteerMgr.Instance.OnAddUiSteer(id, this);
    }

    public void OnRemoveSteerById(int id)
    {
        // Numbers from steerIdList_ aren't in this list, so they can't be taken away here.
        if (addSteerIdList_.Remove(id))
            SteerMgr.Instance.OnRemoveSteerId(id, this);
    }

    /// <summary>For tools that prepare templates.</summary>
    public void EditorCodeAddSteerIdList(int id) => steerIdList_.Add(id);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();
}
