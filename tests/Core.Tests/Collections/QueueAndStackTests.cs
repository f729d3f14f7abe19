using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Core.Tests;

public class QueueAndStackTests
{
    // Element types of their own keep the process-wide array pools of these tests apart.
    sealed record A(int V);
    sealed record B(int V);

    static ZQueue<int> Wrapped()
    {
        var queue = ZQueue<int>.Rent(1);
        for (var i = 0; i < 8; i++)
            queue.Enqueue(i);
        for (var i = 0; i < 3; i++)
            Assert.Equal(i, queue.Dequeue());
        for (var i = 8; i < 11; i++)
            queue.Enqueue(i);
        return queue;
    }

    [Fact]
    public void Queue_keeps_its_order_while_it_wraps_grows_and_shrinks()
    {
        var queue = Wrapped();
        Assert.Equal([3, 4, 5, 6, 7, 8, 9, 10], queue);
        Assert.True(queue.Contains(10));
        Assert.False(queue.Contains(0));
        var target = new int[9];
        queue.CopyTo(target, 1);
        Assert.Equal([0, 3, 4, 5, 6, 7, 8, 9, 10], target);

        queue.Enqueue(11);
        Assert.Equal(9, queue.Count);
        for (var i = 3; i < 9; i++)
            Assert.Equal(i, queue.Dequeue());
        queue.TrimExcess();
        queue.Enqueue(12);
        Assert.Equal([9, 10, 11, 12], queue);

        queue.Clear();
        queue.TrimExcess();
        queue.Enqueue(1);
        Assert.Equal(1, queue.Peek());
        ZQueue<int>.Return(ref queue!);
        Assert.Null(queue);
    }

    [Fact]
    public void Queue_enumerator_notices_changes_and_begins_again_after_the_end()
    {
        var queue = ZQueue<int>.Rent(8);
        queue.Enqueue(1);
        var walk = queue.GetEnumerator();
        Assert.Equal(0, walk.Current);
        Assert.True(walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.True(walk.MoveNext());
        queue.Enqueue(2);
        Assert.Throws<InvalidOperationException>(() => walk.MoveNext());
        walk = queue.GetEnumerator();
        walk.Reset();
        Assert.False(walk.MoveNext());
    }

    [Fact]
    public void Stack_keeps_its_order_while_it_grows_and_shrinks()
    {
        var stack = ZStack<int>.Rent(3);
        for (var i = 0; i < 9; i++)
            stack.Push(i);
        Assert.Equal([8, 7, 6, 5, 4, 3, 2, 1, 0], stack);
        stack.TrimExcess();
        for (var i = 8; i > 2; i--)
            Assert.Equal(i, stack.Pop());
        Assert.True(stack.Contains(2));
        Assert.False(stack.Contains(3));
        var target = new int[4];
        stack.CopyTo(target, 1);
        Assert.Equal([0, 2, 1, 0], target);
        Assert.Throws<ArgumentOutOfRangeException>(() => stack.CopyTo(target, 2));

        stack.Clear();
        stack.TrimExcess();
        stack.Push(5);
        Assert.Equal(5, stack.Peek());
        ZStack<int>.Return(ref stack!);
        Assert.Null(stack);
    }

    [Fact]
    public void Stack_enumerator_notices_changes_and_ends_when_disposed()
    {
        var stack = ZStack<int>.Rent(8);
        stack.Push(1);
        var walk = stack.GetEnumerator();
        Assert.Throws<InvalidOperationException>(() => walk.Current);
        Assert.True(walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.Throws<InvalidOperationException>(() => walk.Current);
        walk.Reset();
        walk.Dispose();
        Assert.False(walk.MoveNext());
        stack.Push(2);
        Assert.Throws<InvalidOperationException>(() => walk.MoveNext());
    }

    [Fact]
    public void Empty_containers_and_capacities_are_refused()
    {
        Assert.Equal("capacity must > 0", Assert.Throws<InvalidOperationException>(() => ZQueue<int>.Rent(0)).Message);
        Assert.Equal("capacity must > 0", Assert.Throws<InvalidOperationException>(() => ZStack<int>.Rent(0)).Message);
        Assert.Equal("EmptyQueue", Assert.Throws<InvalidOperationException>(() => ZQueue<int>.Rent(1).Dequeue()).Message);
        Assert.Throws<InvalidOperationException>(() => ZQueue<int>.Rent(1).Peek());
        Assert.Throws<InvalidOperationException>(() => ZStack<int>.Rent(1).Pop());
        Assert.Throws<InvalidOperationException>(() => ZStack<int>.Rent(1).Peek());
    }

    [Fact]
    public void Storage_that_was_outgrown_holds_no_elements()
    {
        var queue = ZQueue<A>.Rent(8);
        var stack = ZStack<B>.Rent(8);
        for (var i = 0; i < 9; i++)
        {
            queue.Enqueue(new(i));
            stack.Push(new(i));
        }
        Assert.All(ZArrayPool<A>.Shared.Rent(8), Assert.Null);
        Assert.All(ZArrayPool<B>.Shared.Rent(8), Assert.Null);
    }
}
