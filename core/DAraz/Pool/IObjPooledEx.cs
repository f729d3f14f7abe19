namespace DAraz.Pool;

/// <summary>For pooled objects that also want to know when they are made and dropped.</summary>
public interface IObjPooledEx
{
    void OnNew(IPool pool);

    /// <summary>The pool was full: it forgets the object right after its <see cref="IObjPooled.OnRecycle"/>.</summary>
    void OnDelete();
}
