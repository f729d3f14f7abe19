/*
 * Counts the holders of a log entry: InitializeRef sets the count, and a ReleaseRef that takes it
 * to zero calls Return, which derived classes supply.
 */
using Cysharp.Text;

namespace Tessan;

public abstract class TessanEntryBase : ITessanEntry
{
    int refCount_;

    public virtual LogInfo LogInfo { get; protected set; }

    public virtual void InitializeRef(int refCount) => Volatile.Write(ref refCount_, refCount);

    public virtual void IncreaseRef() => Interlocked.Increment(ref refCount_);

    public virtual void ReleaseRef()
    {
        // From a count of 2, the second release returns the entry.
        if (Interlocked.Decrement(ref refCount_) <= 0)
            Return();
    }

    public abstract bool FormatUtf8(ref Utf16ValueStringBuilder builder);

    public abstract void Return();
}
