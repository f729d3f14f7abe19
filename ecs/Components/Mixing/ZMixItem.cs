/*
 * Mixes values from several sources into one, for instance by adding them or by taking the one
 * with the greatest weight. SetValue fills a slot and returns its index, which the caller needs
 * for Remove; both recompute Value at once, so reading it needs no work. The slots live in two
 * pooled arrays, with a bit mask telling which are taken. A default item rents its arrays in the
 * first SetValue, and Dispose returns them.
 */
using System.Numerics;
using DAraz;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>
/// One value made of up to ten contributions, each in a slot of its own. Copies share the contributions but not the count:
/// whoever changes a copy has to store it back.
/// </summary>
public struct ZMixItem<T> : IMixItem where T : struct
{
    public const int MAX_MIX_INDEX = 10;

    /// <summary>Null for types that can only be chosen from, not combined.</summary>
    public static ICal<T>? Cal { get; set; } = new IntCal() as ICal<T> ?? new FloatCal() as ICal<T>;

    public EMixOperator Operator;

    // The pool may hand out longer arrays.
    T[]? valueList_;
    /// <summary>
    /// Reset and Remove leave old weights here, as SetValue writes the weight whenever it fills a
    /// slot.
    /// </summary>
    int[]? weightList_;
    /// <summary>
    /// Bit i is set while slot i is taken.
    /// </summary>
    uint valueFlag_;

    public ZMixItem(EMixOperator mixOperator)
    {
        Reset();
        Operator = mixOperator;
    }

    public T Value { get; private set; }

    public readonly bool IsDefault => false;

    public readonly int Count => BitOperations.PopCount(valueFlag_);

    public readonly bool IsInit => valueList_ != null;

    /// <param name="index">-1 takes the first free slot</param>
    /// <returns>The slot; one outside 0 to 9 was refused.</returns>
    public int SetValue(T value, int index = -1, int weight = 0)
    {
        // A default item becomes Add here, even if Operator was set before; use the constructor
        // for another operator.
        if (!IsInit)
        {
            Reset();
            Operator = EMixOperator.Add;
        }
        // With slots 0, 1 and 3 taken the mask is 1011, and its lowest zero bit gives slot 2.
        if (index == -1 && Count < MAX_MIX_INDEX)
            index = BitOperations.TrailingZeroCount(~valueFlag_);
        // As uint, -1 is huge, so a full item also ends here and returns -1.
        if ((uint)index >= MAX_MIX_INDEX)
        {
            // All slots may be taken; whoever asked for one deals with that.
            if (index != -1)
                ZDebug.LogError("MixAttr Not Exist index = {0}", index);
            return index;
        }
        valueFlag_ |= 1u << index;
        valueList_![index] = value;
        weightList_![index] = weight;
        Value = Mixed();
        return index;
    }

    public bool Remove(int index, bool showError = false)
    {
        if (!IsInit)
            return false;
        if (!Has(index))
        {
            if (showError)
                ZDebug.LogError((uint)index >= MAX_MIX_INDEX ? "MixAttr Not Exist index = {0}" : "ResetValue Error index = {0}", index);
            return false;
        }
        valueFlag_ &= ~(1u << index);
        valueList_![index] = default;
        Value = Mixed();
        return true;
    }

    public readonly bool TryGetValue(int index, out T value, bool showError = false)
    {
        var has = Has(index);
        value = has ? valueList_![index] : default;
        if (!has && showError)
            ZDebug.LogError("MixAttr TryGetValue Error index = {0}", index);
        return has;
    }

    public void Reset()
    {
        valueList_ ??= ZArrayPool<T>.Shared.Rent(MAX_MIX_INDEX);
        weightList_ ??= ZArrayPool<int>.Shared.Rent(MAX_MIX_INDEX);
        Array.Clear(valueList_);
        valueFlag_ = 0;
        Value = default;
    }

    public void Dispose()
    {
        ZArrayPool<T>.Shared.Return(ref valueList_, true);
        ZArrayPool<int>.Shared.Return(ref weightList_);
        // Copies still point to the returned arrays, so they must not be used after this.
        this = new() { Operator = EMixOperator.Add };
    }

    /// <summary>
    /// The range test has to come first: shift counts wrap at 32, so index 32 would otherwise ask
    /// for slot 0.
    /// </summary>
    readonly bool Has(int index) => (uint)index < MAX_MIX_INDEX && (valueFlag_ & 1u << index) != 0;

    readonly T Mixed()
    {
        if (Operator == EMixOperator.Null)
            return Value;
        var result = default(T);
        var first = true;
        var weight = int.MinValue;
        for (var i = 0; i < MAX_MIX_INDEX; i++)
        {
            if (!Has(i))
                continue;
            var value = valueList_![i];
            switch (Operator)
            {
                // Slots are read in ascending order, so the highest one taken wins.
                case EMixOperator.MaxIndex:
                    result = value;
                    break;
                // On equal weights the lower slot stays.
                case EMixOperator.MaxWeight when weightList_![i] > weight:
                    (result, weight) = (value, weightList_[i]);
                    break;
                case EMixOperator.Add or EMixOperator.Multiply or EMixOperator.MaxValue:
                    // The first value replaces the default instead of joining it: 2 and 3 multiply
                    // to 6, not 0, and the maximum of -5 and -3 is -3.
                    result = first ? value : Combined(result, value);
                    break;
            }
            first = false;
        }
        return result;
    }

    readonly T Combined(T a, T b) => Operator switch
    {
        EMixOperator.Add => Cal!.Add(a, b),
        EMixOperator.Multiply => Cal!.Multiply(a, b),
        _ => Cal!.Max(a, b),
    };
}
