/*
 * Init copies the template seven times and lays the copies out around the chosen one. MoveNext and
 * MoveLast go to Move, which animates the whole row and shuts out further moves; when the old
 * middle one has shrunk, Arrive takes the outermost object to the other end, moves SelectItemIndex
 * on and tells the listeners. The objects keep their index in items throughout: an object's place
 * follows from its distance to SelectItemIndex, counted round the ring.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>
/// An endless row of seven objects with the chosen one in the middle. The one that leaves at one end comes back at the other,
/// where scripts give it the next entry.
/// </summary>
public sealed class TakeMedicineLoopScrollRect : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "TakeMedicineLoopScrollRect";
    public const string SHORT_NAME = "TMLoopScrollRect";
    public const int AllItemsCount = 7, ShowItemsCount = 5;

    const int Side = AllItemsCount / 2;

    [SerializeField] Scenode? templateItem_;
    [SerializeField] RectTransform? rectContent_;
    [SerializeField] float padding_;

    /// <summary>The scale of the one in the middle.</summary>
    [SerializeField] float selectSize_ = 1.2f;
    [SerializeField] float motweenAnimTime_ = 0.7f;

    ZMotweenComp[] items = [];

    /// <summary>Of the whole row.</summary>
    float allItemsContentLength_;

    /// <summary>From the middle to the next one.</summary>
    float domoveXLength_;
    bool initDirty_, isInAnim_;
    ZVeltEvent<int>? movebackEvent_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Among the seven objects.</summary>
    public int SelectItemIndex { get; private set; }

    /// <summary>An object has come to the other end.</summary>
    public ZVeltEvent<int> MovebackEvent => movebackEvent_ ??= new();

    public void Init()
    {
        if (initDirty_)
            return;
        (initDirty_, isInAnim_) = (true, false);
        items = new ZMotweenComp[AllItemsCount];
        for (var i = 0; i < items.Length; i++)
            items[i] = MakeItem();
        var width = WidthOf(0);
        // At width 100, padding 10 and scale 1.2 the row is 7.2 * 100 + 60 = 780 long.
        allItemsContentLength_ = (AllItemsCount - 1 + selectSize_) * width + (AllItemsCount - 1) * padding_;
        // The gap, half the enlarged one and half a plain one: 10 + 60 + 50 = 120 with the same
        // numbers.
        domoveXLength_ = padding_ + (selectSize_ + 1) * width / 2;
        ResetAllItemPosAndScale(0);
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
        isInAnim_ = false;
        foreach (var item in items)
        {
            item.UnInit();
            VeltObject.Destroy(item.Scenode);
        }
        items = [];
        movebackEvent_?.RemoveAllListeners();
    }

    /// <param name="clear">It replaces those that were added before.</param>
    public void AddMoveCallBack(LuaFunction? func, bool clear = true) => MovebackEvent.AddListener(func, clear);

    public Scenode? GetItemScenodeByIndex(int index) => index >= 0 && index < items.Length ? items[index].Scenode : null;

    public Scenode[] GetAllItemScenode() => Array.ConvertAll(items, item => item.Scenode);

    public void MoveNext() => Move(1);

    public void MoveLast() => Move(-1);

    /// <summary>Lays the row out at once.</summary>
    public void ResetAllItemPosAndScale(int selectIndex)
    {
        SelectItemIndex = selectIndex;
        for (var i = 0; i < items.Length; i++)
        {
            // From 3 places to the left to 3 to the right.
            var place = Wrap(i - selectIndex + Side) - Side;
            // At width 100 and scale 1.2 the middle one is 20 wider than its place, so each side
            // is pushed out by half of that, 10.
            var beyond = (selectSize_ - 1) * WidthOf(i) / 2 * MathF.Sign(place);
            items[i].RectTransform.AnchoredPosition = new(place * (WidthOf(i) + padding_) + beyond, 0);
            items[i].Transform.LocalScale = place == 0 ? SelectScale : Vector3.One;
        }
    }

    /// <summary>Comes to the first one with a move.</summary>
    public void SpecialResetAllItemPosAndScale(bool isMoveNext)
    {
        // Starts one place before object 0 or one after it, so that the move ends there.
        ResetAllItemPosAndScale(isMoveNext ? AllItemsCount - 1 : 1);
        Move(isMoveNext ? 1 : -1);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <summary>
    /// Adding the count first keeps indices down to -7 from giving a negative remainder: -3 becomes
    /// 4.
    /// </summary>
    static int Wrap(int index) => (index + AllItemsCount) % AllItemsCount;

    Vector3 SelectScale => new(selectSize_, selectSize_, 1);

    float WidthOf(int item) => items[item].RectTransform.SizeDelta.X;

    ZMotweenComp MakeItem()
    {
        var made = VeltObject.Instantiate(templateItem_!, rectContent_);
        made.SetActive(true);
        var rect = (RectTransform)made.Transform;
        // With anchors and pivot at the middle of the lower edge, X = 0 is the middle of the row,
        // and the larger scale grows upwards and evenly to both sides.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f, 0);
        rect.LocalPosition = default;
        return made.GetOrAddComponent<ZMotweenComp>()!;
    }

    void Move(int way)
    {
        // A call during a move is dropped, not kept for later.
        if (isInAnim_ || items.Length == 0)
            return;
        isInAnim_ = true;
        var next = Wrap(SelectItemIndex + way);
        for (var i = 0; i < items.Length; i++)
        {
            // The old and the new middle one have half the enlarged width between them, so they
            // travel 120 at width 100, padding 10 and scale 1.2; the others travel 110.
            var by = i == SelectItemIndex || i == next ? domoveXLength_ : WidthOf(i) + padding_;
            items[i].DoAnchorPosMove(new(items[i].RectTransform.AnchoredPosition.X - way * by, 0), motweenAnimTime_, true);
        }
        items[next].DoScale(SelectScale, motweenAnimTime_, false);
        items[SelectItemIndex].DoScaleWithCallBack(Vector3.One, motweenAnimTime_, false, () => Arrive(way));
    }

    void Arrive(int way)
    {
        // Reckoned before SelectItemIndex changes: on a move from 0 to 1, object 4 was the
        // leftmost and now goes to (780 - 100) / 2 = 340, the third place on the right.
        var left = Wrap(SelectItemIndex - Side * way);
        items[left].RectTransform.AnchoredPosition = new(way * (allItemsContentLength_ - WidthOf(left)) / 2, 0);
        SelectItemIndex = Wrap(SelectItemIndex + way);
        // Opened before the event, so that a listener can start the next move.
        isInAnim_ = false;
        movebackEvent_?.Invoke(left);
    }
}
