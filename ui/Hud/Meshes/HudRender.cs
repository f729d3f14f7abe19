/*
 * Holds at most one element for each owner id and takes it through its life. Subclasses call Add,
 * which rents an element and ties it to the mesh of its class; LateUpdate recycles those whose
 * time is up and then updates the rest. Elements are pooled, so a reference mustn't be used after
 * Release or Clear.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.Hud;

/// <summary>Owns what floats over heads of one kind, by whom it belongs to.</summary>
public abstract class HudRender<TRender, TElement>(EHudClass hudClass) : ZSingleton<TRender>, ILifecycle, ILateUpdate
    where TRender : class, ILifecycle where TElement : HudTextBase
{
    readonly Dictionary<long, TElement> elements = [];
    /// <summary>
    /// Filled and emptied within one LateUpdate, and kept only to be reused.
    /// </summary>
    readonly List<long> finished = [];

    public int Count => elements.Count;

    public void Init() { }

    public void UnInit() => Clear();

    public virtual void LateUpdate(float deltaTime)
    {
        // Ids are only collected here, since OnFinished may add elements, and adding to a
        // dictionary breaks a running enumeration.
        foreach (var (id, element) in elements)
            if (element.UpdateTimer(deltaTime))
                finished.Add(id);
        foreach (var id in finished)
        {
            // Released before OnFinished, so an override can add a new element under the same id
            // without losing it.
            Release(id);
            OnFinished(id);
        }
        finished.Clear();
        foreach (var element in elements.Values)
            element.LateUpdate();
    }

    /// <summary>The font has drawn its letters anew.</summary>
    public void OnAllFontChanged()
    {
        foreach (var element in elements.Values)
            element.RebuildCharUv();
    }

    public TElement? Get(long id) => elements.GetValueOrDefault(id);

    public void Release(long id)
    {
        if (elements.Remove(id, out var element))
            element.Recycle();
    }

    public void Clear()
    {
        foreach (var element in elements.Values)
            element.Recycle();
        elements.Clear();
    }

    /// <summary>One that was there before gives way.</summary>
    protected T Add<T>(long id, Func<Vector3> getHudPos) where T : class, TElement
    {
        // Recycles the old element; without this, adding an id that is already there would throw.
        Release(id);
        var element = ZObjectPool<T>.Shared.Rent();
        element.HudBaseMesh = HudRenderMgr.Instance.GetMesh(hudClass);
        element.GetHudPos = getHudPos;
        elements.Add(id, element);
        return element;
    }

    /// <summary>Its time was up.</summary>
    protected virtual void OnFinished(long id) { }
}
