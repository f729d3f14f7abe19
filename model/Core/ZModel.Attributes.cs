using System.Diagnostics.CodeAnalysis;
using Orvex.ZGame.Pure;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

// Its own attributes say what the model looks like. Those of the server and of this client lie with the host, if it has one.
partial class ZModel
{
    public ZAttrCollection Attrs { get; private set; } = null!;

    /// <summary>False once the pool has let the object go: nobody may ask for its attributes any more.</summary>
    public bool IsAttrValid { get; private set; }

    public ZAttrCollection EntityAttrs => Host?.Attrs ?? Attrs;

    public ZAttrWatcherCollection Watchers { get; private set; } = null!;

    /// <summary>How many watchers models of this class have room for.</summary>
    public abstract int WatchCount { get; }

    public T GetAttr<T>(EAttrType attrType) => EntityAttrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));
    public T GetAttr<T>(EAttrLocalType attrType) => EntityAttrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));
    public T GetAttr<T>(EAttrModelType attrType) => Attrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));
    public T GetAttr<T>(EAttrPackType attrType) => AttrPack.GetAttr<T>(EntityAttrs, attrType);

    public bool TryGetAttr<T>(EAttrType attrType, [MaybeNull] out T value) => EntityAttrs.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);
    public bool TryGetAttr<T>(EAttrLocalType attrType, [MaybeNull] out T value) => EntityAttrs.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);
    public bool TryGetAttr<T>(EAttrModelType attrType, [MaybeNull] out T value) => Attrs.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);

    /// <param name="ignoreCompare">writes the value that the attribute has already, too</param>
    /// <param name="ignoreAttrChanged">tells nobody</param>
    public void SetAttr<T>(EAttrModelType attrType, T value, bool ignoreCompare = false, bool ignoreAttrChanged = false, bool triggerNow = false) =>
        Attrs.SetAttr(ZAttrCreator.ToIndex(attrType), value, ignoreCompare, ignoreAttrChanged, triggerNow);

    /// <inheritdoc cref="SetAttr{T}(EAttrModelType, T, bool, bool, bool)"/>
    public void SetAttr<T>(EAttrLocalType attrType, T value, bool ignoreCompare = false, bool ignoreAttrChanged = false, bool triggerNow = false) =>
        EntityAttrs.SetAttr(ZAttrCreator.ToIndex(attrType), value, ignoreCompare, ignoreAttrChanged, triggerNow);

    public void SetAttr<T>(EAttrPackType attrType, T value, bool ignoreCompare = false) => AttrPack.SetAttr(EntityAttrs, attrType, value, ignoreCompare);

    public void DelAttr(EAttrModelType attrType) => Attrs.DelAttr(ZAttrCreator.ToIndex(attrType));

    /// <returns>the slot that holds the contribution, -1 if nothing was written</returns>
    public int SetMixAttr<T>(EAttrLocalType attrType, T value, int index = 0, int weight = -1) where T : struct =>
        EntityAttrs.SetMixAttr(ZAttrCreator.ToIndex(attrType), value, index, weight);

    /// <inheritdoc cref="SetMixAttr{T}(EAttrLocalType, T, int, int)"/>
    public int SetMixAttr<T>(EAttrModelType attrType, T value, int index = 0, int weight = -1, bool isReplaceAttr = false) where T : struct =>
        Attrs.SetMixAttr(ZAttrCreator.ToIndex(attrType), value, index, weight, isReplaceAttr: isReplaceAttr);

    public T GetMixAttr<T>(EAttrLocalType attrType) where T : struct => EntityAttrs.GetMixAttr<T>(ZAttrCreator.ToIndex(attrType));
    public T GetMixAttr<T>(EAttrModelType attrType) where T : struct => Attrs.GetMixAttr<T>(ZAttrCreator.ToIndex(attrType));
    public void RemoveMixAttr(EAttrLocalType attrType, int index) => EntityAttrs.RemoveMixAttr(ZAttrCreator.ToIndex(attrType), index);
    public void RemoveMixAttr(EAttrModelType attrType, int index) => Attrs.RemoveMixAttr(ZAttrCreator.ToIndex(attrType), index);
    public void ResetMixAttr(EAttrLocalType attrType) => EntityAttrs.ResetMixAttr(ZAttrCreator.ToIndex(attrType));
    public void ResetMixAttr(EAttrModelType attrType) => Attrs.ResetMixAttr(ZAttrCreator.ToIndex(attrType));

    public void SetChangeMark() => Attrs.SetChangeMark();

    /// <summary>Lets the watchers react at once to what was written; else they do so at the end of the frame's updates.</summary>
    public void CheckAttrChanged()
    {
        if (Attrs.HasAttrChanged())
            Watchers.OnAttrChanged();
    }

    public void OnAttrChanged(uint attrIndex) { }

    public void OnAttrReset() => ZModelArchetype.EntityCollection?.Publish(new AttrResetEvent { Entity = this });

    /// <summary>Makes a character look like another player's, as scripts know it.</summary>
    public virtual void SetAttrByLuaSocialData(LuaTable appearanceData) { }

    protected void RegAttrWatcher<T>() where T : ZModelAttrWatcher, new() => Watchers.RegAttrWatcher<T>(Attrs).SetHost(this);
}
