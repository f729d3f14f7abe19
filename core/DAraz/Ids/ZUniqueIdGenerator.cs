namespace DAraz;

/// <summary>Counts ids up, for one thread; past the largest it goes on with the smallest.</summary>
public sealed class ZUniqueIdGenerator(ulong beginningId)
{
    ulong curId_ = beginningId;

    public ZUniqueIdGenerator() : this(0)
    {
    }

    public static ZUniqueIdGenerator Shared { get; } = new();

    public ulong GenerateId() => unchecked(curId_++);

    public void ResetCounter(ulong value) => curId_ = value;
}
