namespace DAraz;

/// <summary>Hands out consecutive ids. An instance belongs to one thread.</summary>
public sealed class ZUniqueIdIntGenerator(int beginningId)
{
    int curId_ = beginningId;

    public ZUniqueIdIntGenerator() : this(0)
    {
    }

    public static readonly ZUniqueIdIntGenerator Shared = new();

    public int GenerateId() => unchecked(curId_++);

    public void ResetCounter(int value) => curId_ = value;
}
