using System.Diagnostics.CodeAnalysis;
using Zproto;

namespace Orvex.ZGame;

// Attributes of the server and of this client lie with the entity, those of its looks with its model.
partial class ZEntity
{
    /// <summary>From here on a summoned entity has what its first summoner has.</summary>
    const EAttrType FirstInherited = (EAttrType)10001;

    public ZAttrCollection Attrs { get; private set; } = null!;

    /// <param name="checkInherit">false reads the entity's own value of attributes that are inherited</param>
    public T GetAttr<T>(EAttrType attrType, bool checkInherit = true) =>
        checkInherit && attrType >= FirstInherited && Attrs.GetAttr<int>(ZAttrCreator.ToIndex(EAttrType.AttrInheritingType)) == 0 && TopSummoner is { } summoner
            ? summoner.GetAttr<T>(attrType, false)
            : Attrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));

    public T GetAttr<T>(EAttrLocalType attrType) => Attrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));

    public T GetAttr<T>(EAttrPackType attrType) => AttrPack.GetAttr<T>(Attrs, attrType);

    public T GetAttr<T>(EAttrModelType attrType)
    {
        TryGetAttr<T>(attrType, out var value);
        return value!;
    }

    /// <summary>Never reads inherited values.</summary>
    public bool TryGetAttr<T>(EAttrType attrType, [MaybeNull] out T value) => Attrs.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);

    public bool TryGetAttr<T>(EAttrLocalType attrType, [MaybeNull] out T value) => Attrs.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);

    public bool TryGetAttr<T>(EAttrModelType attrType, [MaybeNull] out T value)
    {
        value = default;
        return HasModel() && modelAttrs_!.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);
    }

    public void SetAttr<T>(EAttrType attrType, T value) => SetAttr(ZAttrCreator.ToIndex(attrType), value, false);

    public void SetAttr<T>(EAttrLocalType attrType, T value, bool ignoreCompare = false) =>
        SetAttr(ZAttrCreator.ToIndex(attrType), value, ignoreCompare);

    public void SetAttr<T>(EAttrPackType attrType, T value, bool ignoreCompare = false) => AttrPack.SetAttr(Attrs, attrType, value, ignoreCompare);

    /// <summary>Sets the attribute back to its start value.</summary>
    public void DelAttr(EAttrLocalType attrType)
    {
        var attrIndex = ZAttrCreator.ToIndex(attrType);
        if (Attrs.DelAttr(attrIndex))
            OnAttrChanged(attrIndex);
    }

    public void ParseAttrProto(AttrCollection? attrPb, bool resetServerAttr = false) => Attrs.ParseProto(attrPb, resetServerAttr);

    /// <summary>The model watches some attributes of its entity, too.</summary>
    public void OnAttrChanged(uint attrIndex) => modelAttrs_?.MarkAttrChanged(attrIndex);

    public void OnAttrReset() => EntityArchetype.EntityCollection?.Publish(new Pure.AttrResetEvent { Entity = this });

    void SetAttr<T>(uint attrIndex, T value, bool ignoreCompare)
    {
        if (Attrs.SetAttr(attrIndex, value, ignoreCompare))
            OnAttrChanged(attrIndex);
    }
}
