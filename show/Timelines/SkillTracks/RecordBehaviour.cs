namespace Magic;

/// <summary>Carries what the show runtime plays in the game. In the timeline it does nothing.</summary>
[Serializable]
public class RecordBehaviour<T> : PlayableBehaviourEx where T : class, new()
{
    public T? data = new();

    public override void Release()
    {
        data = null;
        base.Release();
    }
}
