using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps the contributions to an attribute and mixes them. Its watchers always wait for their turn.</summary>
public sealed class ZMixAttr<T>(EMixOperator mixOperator) : WatchedAttr, IMixAttr where T : struct
{
    ZMixItem<T> mixItem = new(mixOperator);

    public T Value => mixItem.Value;

    public override bool IsDefault => mixItem.IsDefault;

    public int Count => mixItem.Count;

    public int SetValue(T value, int index, int weight) => mixItem.SetValue(value, index, weight);

    public bool TryGetValue(int index, out T value) => mixItem.TryGetValue(index, out value);

    public bool Remove(int index) => mixItem.Remove(index);

    /// <summary>Drops all contributions. Whoever does it tells the watchers.</summary>
    public override void ResetValue(bool markChanged) => mixItem.Reset();

    public override bool ParseProto(Attr attrPb) => throw new NotSupportedException();

    protected override bool IsDeferred => true;
}
