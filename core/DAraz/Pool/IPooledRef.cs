namespace DAraz.Pool;

/// <summary>A pooled object that can be told apart from its earlier uses: every rent gives it a new uid, its return 0.</summary>
public interface IPooledRef
{
    ulong Uid { get; set; }
}
