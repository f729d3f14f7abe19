namespace DAraz;

/// <summary>Counts ids up, for one thread; past the largest it goes on with the smallest.</summary>
public sealed class ZUniqueIdIntGenerator(int beginningId)
{
    int curId_ = beginningId;

    public ZUniqueIdIntGenerator() : this(0)
    {
    }

    public static ZUniqueIdIntGenerator Shared { get; } = new();

    public int GenerateId() => unchecked(curId_++);

    public void ResetCounter(int value) => curId_ = value;
}
