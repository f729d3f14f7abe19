namespace DAraz;

/// <summary>Marks objects that live as long as the process. Every heap here is collected, so it has nothing to do.</summary>
public static class NeverGCHeap
{
    public static T AlwaysAlive<T>(T obj) => obj;
}
