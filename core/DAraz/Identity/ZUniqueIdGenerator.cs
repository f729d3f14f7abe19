namespace DAraz;

/// <summary>Hands out consecutive ids. An instance belongs to one thread.</summary>
public sealed class ZUniqueIdGenerator(ulong beginningId)
{
    public static readonly ZUniqueIdGenerator Shared = new();

    ulong curId_ = beginningId;

    public ZUniqueIdGenerator() : this(0) { }

    public ulong GenerateId() => curId_++;

    public void ResetCounter(ulong value) => curId_ = value;
}
