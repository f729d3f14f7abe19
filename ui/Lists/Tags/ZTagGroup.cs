using Orvex.ZGame;
using VeltEngine.Events;
using VeltEngine.Lua;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Buttons of which one is selected. Those that the template has none of are made when scripts need them.</summary>
public sealed class ZTagGroup : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZTagGroup";
    public const string SHORT_NAME = "TagGroup";

    public int selected;

    /// <summary>Of further items.</summary>
    public string assetAddress = "";
    public List<ZTagGroupItemBase> items = [];

    /// <summary>Clicks count from the first selection on.</summary>
    public bool Inited;

    readonly Dictionary<ZTagGroupItemBase, VeltAction> clicks = [];
    readonly List<ZTagGroupItemBase> instanceItems_ = [];
    ZCancelSource? cancelSource_;
    int clearings;
    ZVeltEvent<int>? onClickEvent_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Null beyond the last.</summary>
    public ZTagGroupItemBase? this[int index] => index >= 0 && index < items.Count ? items[index] : null;

    public void Init() { }

    public void UnInit()
    {
        ClearAll();
        // The buttons forget their listeners too.
        Inited = false;
    }

    public void ClearAll()
    {
        clearings++;
        onClickEvent_?.RemoveAllListeners();
        ZCancelSource.Return(ref cancelSource_);
        foreach (var item in instanceItems_)
        {
            items.Remove(item);
            clicks.Remove(item);
            if (!item)
                continue;
            item.button.UnInit();
            Scenode? node = item.Scenode;
            ZResLoader.Instance.ReleaseInstance(ref node);
        }
        instanceItems_.Clear();
    }

    /// <param name="func">Gets the index of the selected item.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onClickEvent_ ??= new()).AddListener(func, clear);

    public void SetTags(int index)
    {
        if (!Inited)
        {
            Inited = true;
            items.ForEach(tapItemInit);
        }
        Select(index);
    }

    /// <summary>Nobody is told.</summary>
    public void SetShowIndex(int selected)
    {
        this.selected = selected;
        Fresh();
    }

    public void Add(ZTagGroupItemBase item) => items.Add(item);

    /// <param name="initTags">What is selected then; -1 leaves that as it is.</param>
    /// <param name="callback">Hears of the end, also where a newer call has taken the place of this one, but not after the group was cleared.</param>
    public void SetCount(int newCount, int initTags, Action? callback = null, Action<Exception>? onException = null)
    {
        var task = AsyncSetCount(newCount, initTags);
        (callback == null ? task : task.ContinueWith(callback)).Forget(onException);
    }

    protected override void OnDestroy() => UnInit();

    /// <summary>The newest call has the items: an earlier one ends at its next wait.</summary>
    async VeltTask AsyncSetCount(int newCount, int initTags)
    {
        ZCancelSource.Return(ref cancelSource_);
        var (source, clearing) = (cancelSource_ = ZCancelSource.Rent(), clearings);
        for (var i = 0; i < items.Count; i++)
            items[i].zWidget?.SetVisible(i < newCount, true);
        for (var missing = newCount - items.Count; missing > 0; missing--)
        {
            Scenode? node = null;
            try
            {
                node = await ZResLoader.Instance.CreateInstanceAsync(assetAddress, source.CreateToken());
            }
            catch (ZCancelException) when (clearing == clearings)
            {
                return;
            }
            catch (Exception e) when (e is not ZCancelException)
            {
                ZDebug.LogError(e, e.Message);
            }
            if (node)
                Join(node!);
        }
        ZCancelSource.Return(ref cancelSource_);
        if (initTags >= 0)
            SetTags(initTags);
    }

    void Join(Scenode node)
    {
        node.Transform.SetParent(Transform);
        node.Transform.LocalScale = Vector3.One;
        var item = node.GetComponent<ZTagGroupItemBase>()!;
        tapItemInit(item);
        items.Add(item);
        instanceItems_.Add(item);
    }

    void tapItemInit(ZTagGroupItemBase item)
    {
        if (!clicks.TryGetValue(item, out var click))
            clicks.Add(item, click = () => Select(items.IndexOf(item)));
        // A button that was put away has forgotten it.
        item.button.OnClickEvent.RemoveListener(click);
        item.button.OnClickEvent.AddListener(click);
    }

    void Select(int index)
    {
        SetShowIndex(index);
        onClickEvent_?.Invoke(index);
    }

    void Fresh()
    {
        for (var i = 0; i < items.Count; i++)
            items[i].Fresh(i == selected);
    }
}
