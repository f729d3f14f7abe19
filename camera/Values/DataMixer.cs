using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>
/// A value that several camera configurations set at once. The one with the highest priority wins, of equal ones the latest;
/// none below 0 does.
/// </summary>
/// <param name="notCache">without this, the last one stays in force after it has been removed</param>
public struct DataMixer<T>(bool notCache)
{
    readonly bool notCache_ = notCache;
    List<MixItem<T>>? dataList_;
    MixItem<T> value_;

    public List<MixItem<T>> DataList => dataList_ ??= [];

    public readonly bool IsUse => value_.IsUse && (!notCache_ || dataList_ is { Count: > 0 });

    public readonly bool IsExpression => value_.Value is { Count: > 0 };

    /// <summary>What the winner's expression gives now.</summary>
    public readonly float Value => Calculator.CalculatePoland(value_.Value);

    /// <summary>As <see cref="Value"/>; a broken expression gives none and is told of once.</summary>
    internal readonly bool TryCalculate(out float value) =>
        Calculator.TryCalculate(value_.Value, "相机运算表达式不正确，请检查配置 state:{0} id:{1}", CameraManager.Instance.CurrentState, Id, out value);

    public readonly T PrimitiveValue => value_.PrimitiveValue;

    public readonly int Id => value_.Id;

    public readonly int? OriginId => value_.OriginId;

    /// <summary>Takes the place of what the same configuration wanted before.</summary>
    public void Add(in MixItem<T> item)
    {
        var list = DataList;
        Withdraw(item.Id);
        list.Add(item);
        // Templates come again in every frame: most often the latest is as strong as the strongest.
        if (list.Count > 1 && item.Priority >= value_.Priority)
            value_ = item;
        else if (list.Count == 1 || item.Id == value_.Id)
            Refresh();
    }

    public void Remove(in MixItem<T> item)
    {
        Withdraw(item.Id);
        if (item.Id == value_.Id)
            Refresh();
    }

    /// <summary>Members that a record leaves out change nothing.</summary>
    public void AddUsed(in ConfigItem<T> item, int id, int priority)
    {
        if (item.IsUse)
            Add(new(id, priority, item.CalculatorExpression, item.Value!, true));
    }

    /// <inheritdoc cref="AddUsed"/>
    public void RemoveUsed(in ConfigItem<T> item, int id, int priority)
    {
        if (item.IsUse)
            Remove(new(id, priority, null, item.Value!, true));
    }

    public void RemoveAll()
    {
        dataList_?.Clear();
        value_ = default;
    }

    readonly void Withdraw(int id)
    {
        var items = CollectionsMarshal.AsSpan(dataList_);
        for (var i = 0; i < items.Length; i++)
            if (items[i].Id == id)
            {
                dataList_!.RemoveAt(i);
                return;
            }
    }

    void Refresh()
    {
        if (dataList_ is not { Count: > 0 })
            return;
        value_ = default;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(dataList_))
            if (item.Priority >= value_.Priority)
                value_ = item;
    }
}
