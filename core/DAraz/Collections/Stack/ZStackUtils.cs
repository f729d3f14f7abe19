/*
 * Works a stack on an array that is filled from slot 0, with the top at size_ - 1. Push and
 * TrimExcess change the array through SetCapacity, which keeps the order. Changes raise version_,
 * which stops an enumerator that is under way.
 */
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public static class ZStackUtils
{
    const int MinCapacity = 8;
    const double FullEnough = 0.9;

    public static void Push<T>(this ZStack<T> stack, T item)
    {
        // Doubles a full array but takes at least 8 slots, so length 0 gives 8 and length 8 gives
        // 16.
        if (stack.size_ == stack.array_.Length)
            SetCapacity(stack, Math.Max(stack.size_ * 2, MinCapacity));
        stack.array_[stack.size_++] = item;
        stack.version_++;
    }

    public static T Pop<T>(this ZStack<T> stack)
    {
        var item = Peek(stack);
        // Blanking the slot drops the array's reference to the popped item.
        stack.array_[--stack.size_] = default!;
        stack.version_++;
        return item;
    }

    public static T Peek<T>(this ZStack<T> stack) =>
        stack.size_ > 0 ? stack.array_[stack.size_ - 1] : throw new InvalidOperationException();

    public static bool Contains<T>(this ZStack<T> stack, T item) => Array.IndexOf(stack.array_, item, 0, stack.size_) >= 0;

    public static void Clear<T>(this ZStack<T> stack)
    {
        Array.Clear(stack.array_, 0, stack.size_);
        stack.size_ = 0;
        stack.version_++;
    }

    /// <summary>Copies the elements, top first.</summary>
    public static void CopyTo<T>(this ZStack<T> stack, T[] array, int arrayIndex)
    {
        ArgumentNullException.ThrowIfNull(array);
        if (arrayIndex < 0 || arrayIndex > stack.array_.Length || array.Length - arrayIndex < stack.size_)
            throw new ArgumentOutOfRangeException(nameof(arrayIndex));
        // The array holds the bottom item first, so the copied run is turned round: pushing 1, 2,
        // 3 yields 3, 2, 1.
        Array.Copy(stack.array_, 0, array, arrayIndex, stack.size_);
        Array.Reverse(array, arrayIndex, stack.size_);
    }

    public static void TrimExcess<T>(this ZStack<T> stack)
    {
        // With 8 slots the limit is (int)7.2 = 7: a stack of 7 is left alone, one of 6 is moved.
        if (stack.size_ >= (int)(stack.array_.Length * FullEnough))
            return;
        SetCapacity(stack, stack.size_);
        stack.version_++;
    }

    static void SetCapacity<T>(ZStack<T> stack, int capacity)
    {
        var array = ZArrayPool<T>.Shared.Rent(capacity);
        Array.Copy(stack.array_, array, stack.size_);
        ZArrayPool<T>.Shared.Recycle(stack.array_, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        stack.array_ = array;
    }
}
