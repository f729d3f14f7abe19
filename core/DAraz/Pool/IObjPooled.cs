namespace DAraz.Pool;

/// <summary>An object that waits in a pool between its uses.</summary>
public interface IObjPooled
{
    /// <summary>Called each time the pool hands the object out, the first time included.</summary>
    void OnRent();

    /// <summary>Called each time the object comes back: resets its state and gives back what it owns.</summary>
    void OnRecycle();

    /// <summary>Gives the object back to the pool that it belongs to.</summary>
    void Recycle();
}
