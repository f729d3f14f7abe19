/*
 * Decides which guides show and keeps their frames on their elements. Elements, frames and masks
 * register under guide numbers, and scripts fill findSteerIds with what they want. Changes to
 * either run setNowSteerList, which picks at most one guide per element into nowSteerIds_ and
 * hides the frames. While something is picked, Update lays those frames over their elements about
 * every tenth of a second and shows the ones whose element is visible.
 */
using Halvor;

namespace Orvex.ZUi;

/// <summary>
/// Leads beginners. Scripts name the guides they want shown; each lies over the element that is tagged with its number, and of
/// several for one element the one with the lowest priority number shows.
/// </summary>
public sealed partial class SteerMgr : ZSingleton<SteerMgr>, ILifecycle, IUpdate
{
    const float Pause = 0.1f, Margin = 10, Same = 0.01f;

    readonly Dictionary<ZUiSteer, List<int>> uiSteerDic_ = [];
    /// <summary>
    /// For one number the latest frame to register wins, but the first mask.
    /// </summary>
    readonly Dictionary<int, SteerCircle> steerCircleDic_ = [];
    readonly Dictionary<int, ZUiSteerMask> steerMaskDic_ = [];

    /// <summary>What was asked for, and what of it shows.</summary>
    readonly List<int> findSteerIds = [], nowSteerIds_ = [];

    /// <summary>Scripts that hear of a frame may ask for others.</summary>
    readonly List<int> refreshed = [];
    float refreshPosTime_ = Pause;

    public void Init() { }

    public void UnInit()
    {
        ForgetInputs();
        uiSteerDic_.Clear();
        steerCircleDic_.Clear();
        steerMaskDic_.Clear();
        findSteerIds.Clear();
        nowSteerIds_.Clear();
    }

    public void AddSteerById(int id)
    {
        if (!findSteerIds.Contains(id))
            findSteerIds.Add(id);
        // Rebuilding hides the frames until the next refresh, so it is skipped for a guide that is
        // already picked or has no element yet; OnAddUiSteer rebuilds when the element comes.
        if (!nowSteerIds_.Contains(id) && ElementOf(id) != null)
            setNowSteerList();
    }

    public void RemoveSteerById(int id)
    {
        findSteerIds.Remove(id);
        setNowSteerList();
    }

    public void ClearFindSteerIds()
    {
        findSteerIds.Clear();
        setNowSteerList();
    }

    /// <summary>The player can see an element with this number.</summary>
    public bool GetSteerNodeIsHaveById(int id) => ElementOf(id) is { } element && IsSeen(element.Transform);

    public void OnAddUiSteer(int uiSteerId, ZUiSteer zUiSteer)
    {
        if (!uiSteerDic_.TryGetValue(zUiSteer, out var ids))
            uiSteerDic_[zUiSteer] = ids = [];
        if (!ids.Contains(uiSteerId))
            ids.Add(uiSteerId);
        // Covers a mask that registered before its element; OnAddSteerMask covers the other order.
        if (steerMaskDic_.TryGetValue(uiSteerId, out var mask))
            mask.SetTargetRect(zUiSteer.Rect);
        if (findSteerIds.Contains(uiSteerId))
            setNowSteerList();
    }

    /// <summary>The element leaves with all its numbers.</summary>
    public void OnRemoveUiSteer(int uiSteerId, ZUiSteer zUiSteer)
    {
        uiSteerDic_.Remove(zUiSteer);
        // Another element may carry the same number, and then the mask stays. ZUiSteer calls this
        // once for each of its numbers: the first call already drops the element, the others still
        // need this check.
        if (ElementOf(uiSteerId) == null)
            steerMaskDic_.Remove(uiSteerId);
        setNowSteerList();
    }

    public void OnRemoveSteerId(int uiSteerId, ZUiSteer zUiSteer)
    {
        if (uiSteerDic_.GetValueOrDefault(zUiSteer)?.Remove(uiSteerId) == true)
            setNowSteerList();
    }

    public void OnAddSteerCircle(int uiSteerId, SteerCircle steerCircle) => steerCircleDic_[uiSteerId] = steerCircle;

    /// <summary>Another may have taken its place.</summary>
    public void OnRemoveSteerCircle(int uiSteerId, SteerCircle steerCircle)
    {
        if (steerCircleDic_.GetValueOrDefault(uiSteerId) == steerCircle)
            steerCircleDic_.Remove(uiSteerId);
    }

    public void OnAddSteerMask(int steerId, ZUiSteerMask steerMask)
    {
        steerMaskDic_.TryAdd(steerId, steerMask);
        if (ElementOf(steerId) is { } element)
            steerMask.SetTargetRect(element.Rect);
    }

    /// <inheritdoc cref="OnRemoveSteerCircle"/>
    public void OnRomoveSteerMask(int steerId, ZUiSteerMask steerMask)
    {
        if (steerMaskDic_.GetValueOrDefault(steerId) == steerMask)
            steerMaskDic_.Remove(steerId);
    }

    public void Update(float deltaTime)
    {
        // The countdown stands still while nothing is picked. With ticks of 0.04 seconds it goes
        // 0.06, 0.02, -0.02, so the third one refreshes.
        if (nowSteerIds_.Count == 0 || (refreshPosTime_ -= deltaTime) > 0)
            return;
        refreshPosTime_ = Pause;
        refreshed.Clear();
        refreshed.AddRange(nowSteerIds_);
        foreach (var id in refreshed)
            if (ElementOf(id) is { } element && steerCircleDic_.TryGetValue(id, out var frame))
            {
                var isSeen = IsSeen(element.Transform);
                // Placed before it shows, so that listeners find it in position.
                if (isSeen)
                    LayOver(frame, element);
                frame.SetVisible(isSeen);
            }
    }

    void LayOver(SteerCircle frame, ZUiSteer element)
    {
        var (pivot, size) = (element.Rect.Pivot, SizeOf(element.Rect));
        size += new Vector2(element.WightOffset, element.HeightOffset_);
        // A shown frame is left alone while its element rests; a hidden one is laid afresh.
        if (frame.IsShow && Vector3.Distance(frame.Target, element.Transform.Position) <= Same && frame.SelfRect.SizeDelta == size)
            return;
        frame.SetPivot(pivot.X, pivot.Y);
        frame.SetSizeDelta(size.X, size.Y);
        // Sets the place anew, so it must come before the shift. Frame and element share a pivot:
        // with pivot 0 the margin of 10 would lie wholly on one side, and the shift of (0 - 0.5) *
        // 10 = -5 leaves 5 on either side.
        frame.SetPosition(element.Transform.Position);
        // The margin is the same on all sides wherever the pivot lies.
        frame.SetLocalPosition((pivot.X - 0.5f) * Margin, (pivot.Y - 0.5f) * Margin);
    }

    ZUiSteer? ElementOf(int steerId)
    {
        // If several elements carry the number, the first one met in the dictionary stands for it.
        foreach (var (element, ids) in uiSteerDic_)
            if (ids.Contains(steerId))
                return element;
        return null;
    }

    void setNowSteerList()
    {
        // Equal ones keep their order.
        var wanted = findSteerIds.OrderBy(id => GuideTableBase.Rows.TryGetValue(id, out var row) ? row.Priority : int.MaxValue).ToArray();
        nowSteerIds_.Clear();
        // Say guides 7 and 9 want the same element with priorities 2 and 1: 9 comes first and
        // takes it, while 7 is left out but stays in findSteerIds. A guide without a row sorts
        // last.
        HashSet<ZUiSteer> taken = [];
        foreach (var id in wanted)
            if (ElementOf(id) is { } element && taken.Add(element))
                nowSteerIds_.Add(id);
        // Goes over a copy, since hiding runs listeners that may register frames. Update shows the
        // picked ones again.
        foreach (var frame in steerCircleDic_.Values.ToArray())
            frame.SetVisible(false);
    }

    /// <summary>On the root canvas, with the margin.</summary>
    static Vector2 SizeOf(RectTransform rect)
    {
        var (scale, root) = (rect.LocalScale, ZUiRoot.Instance.RootCanvas?.Transform);
        // A width of 100 at scale 0.5 under a parent at scale 2 gives 100 * 1 + 10 = 110. The
        // scale of the root canvas itself is left out.
        for (var parent = rect.Parent; parent != null && parent != root; parent = parent.Parent)
            scale = new(scale.X * parent.LocalScale.X, scale.Y * parent.LocalScale.Y, 1);
        return new(scale.X * rect.Rect.Width + Margin, scale.Y * rect.Rect.Height + Margin);
    }

    static bool IsSeen(Transform? node)
    {
        // One hidden ancestor is enough. Alpha counts at exactly 0, and where the node lies on the
        // screen isn't checked.
        for (; node != null; node = node.Parent)
            if (!node.Scenode.ActiveSelf || node.GetComponent<CanvasGroup>() is { Alpha: 0 })
                return false;
        return true;
    }
}
