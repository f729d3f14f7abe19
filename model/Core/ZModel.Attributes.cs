using System.Diagnostics.CodeAnalysis;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A model keeps what it looks like itself; what the server and the game know about its entity is read there, if it has one.</summary>
public partial class ZModel
{
    readonly ZAttrCollection attrs_ = new();

    public ZAttrCollection Attrs => attrs_;

    public ZAttrCollection EntityAttrs => Host?.Attrs ?? attrs_;

    /// <summary>Whose body the model is; null for figures in screens and pictures.</summary>
    public ZEntity? Host => attrs_.Host as ZEntity;

    public T GetAttr<T>(EAttrModelType attrType) => attrs_.GetAttr<T>(ZAttrCreator.ToIndex(attrType));

    public bool TryGetAttr<T>(EAttrModelType attrType, [MaybeNull] out T value) => attrs_.TryGetAttr(ZAttrCreator.ToIndex(attrType), out value);

    public void SetAttr<T>(EAttrModelType attrType, T value, bool ignoreCompare = false, bool ignoreAttrChanged = false) =>
        attrs_.SetAttr(ZAttrCreator.ToIndex(attrType), value, ignoreCompare, ignoreAttrChanged);

    public void DelAttr(EAttrModelType attrType) => attrs_.DelAttr(ZAttrCreator.ToIndex(attrType));

    public T GetAttr<T>(EAttrType attrType) => EntityAttrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));

    public T GetAttr<T>(EAttrLocalType attrType) => EntityAttrs.GetAttr<T>(ZAttrCreator.ToIndex(attrType));

    public void SetAttr<T>(EAttrLocalType attrType, T value, bool ignoreCompare = false, bool ignoreAttrChanged = false) =>
        EntityAttrs.SetAttr(ZAttrCreator.ToIndex(attrType), value, ignoreCompare, ignoreAttrChanged);

    /// <inheritdoc cref="ZAttrCollection.SetMixAttr"/>
    public int SetMixAttr<T>(EAttrModelType attrType, T value, int index, int weight, bool isReplaceAttr = false) where T : struct =>
        attrs_.SetMixAttr(ZAttrCreator.ToIndex(attrType), value, index, weight, false, isReplaceAttr);

    public T GetMixAttr<T>(EAttrModelType attrType) where T : struct => attrs_.GetMixAttr<T>(ZAttrCreator.ToIndex(attrType));

    public void RemoveMixAttr(EAttrModelType attrType, int index) => attrs_.RemoveMixAttr(ZAttrCreator.ToIndex(attrType), index);

    public void ResetMixAttr(EAttrModelType attrType) => attrs_.ResetMixAttr(ZAttrCreator.ToIndex(attrType));
}
