using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using DAraz;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// The attributes of one owner, one holder each. Holders are made when somebody writes or watches them and serve all lives of a
/// pooled owner. Only the store decides whether a write counts as a change; until <see cref="SetChangeMark"/> none does.
/// </summary>
/// <param name="layout">that of the owner's kind, if there are many</param>
public sealed partial class ZAttrCollection(ZAttrLayout? layout = null)
{
    readonly ZAttrLayout layout_ = layout ??= new();
    bool needMarkChanged_;
    bool hasAttrChanged_;
    ZAttrCacheSlim cacheSlim_ = new(layout);

    /// <summary>
    /// What may have been set since the last reset. All others are at their start, whatever plain value a former life has left in
    /// their holders: these are not even looked at.
    /// </summary>
    PlaceSet set_;

    /// <summary>Others hold these, and may set them at any time.</summary>
    PlaceSet lent_;

    /// <summary>Shared by all stores; null while the game has no services.</summary>
    public static IAttrCollectionFilter? Filter { get; set; }

    public IAttrHost? Host { get; private set; }

    public void SetHost(IAttrHost? host) => Host = host;

    /// <summary>From now on changes are announced.</summary>
    public void SetChangeMark()
    {
        needMarkChanged_ = true;
        hasAttrChanged_ = false;
    }

    /// <summary>Whether anything changed since the last call.</summary>
    public bool HasAttrChanged()
    {
        var changed = hasAttrChanged_;
        hasAttrChanged_ = false;
        return changed;
    }

    public T GetAttr<T>(uint attrIndex)
    {
        TryGetAttr<T>(attrIndex, out var value);
        return value!;
    }

    /// <returns>false as long as nothing has set the attribute</returns>
    public bool TryGetAttr<T>(uint attrIndex, [MaybeNull] out T value)
    {
        value = default;
        var place = layout_.Find(attrIndex);
        if (!RuntimeHelpers.IsReferenceOrContainsReferences<T>() && !set_.Has(place) || cacheSlim_.At(place) is not { } held)
            return false;
        if (held is not ZAttr<T> attr)
        {
            ReportTypeMismatch(attrIndex, typeof(T));
            return false;
        }
        value = attr.Value;
        return !attr.IsDefault;
    }

    /// <param name="ignoreCompare">writes the value that the attribute has already, too</param>
    /// <param name="ignoreAttrChanged">tells nobody</param>
    /// <returns>whether watchers were told</returns>
    public bool SetAttr<T>(uint attrIndex, T value, bool ignoreCompare = false, bool ignoreAttrChanged = false, bool triggerNow = false)
    {
        var place = layout_.Find(attrIndex);
        if ((cacheSlim_.At(place) ?? Create(attrIndex, out place)) is not { } held)
        {
            ReportUnknown(attrIndex, typeof(T));
            return false;
        }
        if (held is not ZAttr<T> attr)
        {
            ReportTypeMismatch(attrIndex, typeof(T));
            return false;
        }
        if (!ignoreCompare && set_.Has(place) && !attr.IsDefault && EqualityComparer<T>.Default.Equals(value, attr.Value))
            return false;
        set_.Add(place);
        attr.SetValue(value);
        return !ignoreAttrChanged && Announce(attr);
    }

    /// <summary>The holder itself, made if there is none yet; null for attributes without one.</summary>
    public IAttr? GetIAttr(uint attrIndex)
    {
        if (!TryGetToSet(attrIndex, out var attr))
            return null;
        lent_.Add(layout_.Find(attrIndex));
        return attr;
    }

    /// <summary>Puts another holder of the same class into the place of the old one, whose watchers it takes over.</summary>
    public void SetIAttr(uint attrIndex, IAttr value)
    {
        if (!TryGetOrCreate(attrIndex, out var old))
        {
            ReportUnknown(attrIndex, value.GetType());
            return;
        }
        if (value is not WatchedAttr attr || value.GetType() != old.GetType())
        {
            ReportTypeMismatch(attrIndex, value.GetType());
            return;
        }
        attr.TakeWatchers(old);
        cacheSlim_.Set(attrIndex, attr);
        var place = layout_.Find(attrIndex);
        set_.Add(place);
        lent_.Add(place);
        Announce(attr);
    }

    /// <summary>Sets the attribute back without telling anybody.</summary>
    public bool DelAttr(uint attrIndex)
    {
        if (!cacheSlim_.TryGet(attrIndex, out var attr))
            return false;
        attr.ResetValue(false);
        return true;
    }

    /// <summary>Tells the watchers of an attribute that is held here, even before changes are announced.</summary>
    public void MarkAttrChanged(uint attrIndex)
    {
        if (!cacheSlim_.TryGet(attrIndex, out var attr))
            return;
        hasAttrChanged_ = true;
        ((IAttr)attr).MarkChanged();
    }

    public void BindAttrWatcher(uint attrIndex, IAttrWatcher watcher)
    {
        if (TryGetOrCreate(attrIndex, out var attr))
            attr.BindWatcher(watcher);
        else if (TryGetOrCreateMix(attrIndex, out var mix))
            mix.BindWatcher(watcher);
        else
            ZDebug.LogError($"arr type err, attrIndex={attrIndex}");
    }

    public void UnbindAttrWatcher(uint attrIndex, IAttrWatcher watcher)
    {
        if (cacheSlim_.TryGet(attrIndex, out var attr))
            ((IAttr)attr).UnbindWatcher(watcher);
        else if (TryGetMix(attrIndex, out var mix))
            mix.UnbindWatcher(watcher);
    }

    /// <summary>Sets all attributes back without telling anybody.</summary>
    public void ResetAttrs()
    {
        Reset(layout_.Objects);
        Reset(lent_);
        set_.Clear();
        set_.Add(lent_);
        if (mixItemDict_ != null)
            foreach (var (_, mix) in mixItemDict_)
                mix.ResetValue(false);
    }

    /// <summary>Ends a life of the owner.</summary>
    public void ResetAll()
    {
        ResetAttrs();
        Host = null;
        needMarkChanged_ = false;
        hasAttrChanged_ = false;
    }

    /// <summary>The owner does not come back: its holders go.</summary>
    public void OnDelete() => ZAttrCacheSlim.ClearAll(ref cacheSlim_);

    /// <summary>Whether the attribute has a value of this life.</summary>
    public bool IsSet(uint attrIndex) =>
        layout_.Find(attrIndex) is var place && cacheSlim_.At(place) is { IsDefault: false } and WatchedAttr attr && (attr.HoldsObjects || set_.Has(place));

    /// <summary>All holders, for tools that show them. Those of attributes that are not set may still have a former value.</summary>
    public ref ZAttrCacheSlim GetCacheSlim() => ref cacheSlim_;

    bool TryGetOrCreate(uint attrIndex, [NotNullWhen(true)] out WatchedAttr? attr)
    {
        attr = (WatchedAttr?)(cacheSlim_.TryGet(attrIndex, out var held) ? held : Create(attrIndex, out _));
        return attr != null;
    }

    /// <summary>For those who look at the value that the holder has, and change it.</summary>
    bool TryGetToSet(uint attrIndex, [NotNullWhen(true)] out WatchedAttr? attr)
    {
        if (!TryGetOrCreate(attrIndex, out attr))
            return false;
        var place = layout_.Find(attrIndex);
        if (set_.Has(place))
            return true;
        set_.Add(place);
        if (!attr.IsDefault)
            attr.ResetValue(false);
        return true;
    }

    IAttrBase? Create(uint attrIndex, out int place)
    {
        place = -1;
        if (ZAttrCreator.CreateAttr(attrIndex) is not WatchedAttr attr)
            return null;
        cacheSlim_.Set(attrIndex, attr);
        place = layout_.Find(attrIndex);
        if (attr.HoldsObjects)
            layout_.Objects.Add(place);
        return attr;
    }

    void Reset(in PlaceSet some)
    {
        for (var place = set_.FirstIn(some, 0); place >= 0; place = set_.FirstIn(some, place + 1))
            if (cacheSlim_.At(place) is { IsDefault: false } attr)
                attr.ResetValue(false);
    }

    bool Announce(WatchedAttr attr)
    {
        if (!needMarkChanged_)
            return false;
        hasAttrChanged_ = true;
        attr.MarkChanged();
        return true;
    }

    // Texts are put together elsewhere: the room for that would be cleared at every write.
    static void ReportUnknown(uint attrIndex, Type type) => ZDebug.LogError($"arr type err, type={type.Name}, attrIndex={attrIndex}");

    static void ReportTypeMismatch(uint attrIndex, Type type) =>
        ZDebug.LogError($"arr type err, type={type.Name}, enum={ZAttrCreator.NameOf(attrIndex)}");
}
