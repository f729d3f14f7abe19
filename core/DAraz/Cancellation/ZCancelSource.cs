using DAraz.Pool;
using DAraz.Pool.Collections;

namespace DAraz;

/// <summary>
/// Issues the numbers by which running work is cancelled. A token serves one operation: it is live until that operation
/// releases it or its source ends it, and 0 never is.
/// </summary>
public sealed class ZCancelSource : IObjPooled
{
    static readonly ZObjectPool<ZCancelSource> pool_ = new(() => new ZCancelSource(), 1024, 1024);
    static readonly ZDictionary<uint, ZCancelSource> globalTokenDict_ = ZDictionary<uint, ZCancelSource>.Rent(4096);
    static readonly ZCancelSource neverCancelSource_ = Rent();
    static ShortLock lock_;
    static uint tokenSerial_;

    public static readonly ZCancelException CancelException = ZCancelException.Instance;

    // Rented with the first token and kept, since many sources have one token after the other.
    ZHashSet<uint>? tokenSet_;

    ZCancelSource() { }

    /// <summary>Whoever asks for a token of a closed source gets 0.</summary>
    public bool IsClosed { get; private set; }

    public static ZCancelSource Rent() => pool_.Rent();

    /// <summary>Cancels all tokens of the source and clears the caller's variable.</summary>
    public static void Return(ref ZCancelSource? source) => pool_.Return(ref source);

    /// <summary>A new token at each read, for an operation that only ends by itself.</summary>
    public static uint NeverCancelToken => neverCancelSource_.CreateToken();

    public bool HasToken => tokenSet_ is { Count: > 0 };

    public uint CreateToken()
    {
        using (lock_.Enter())
        {
            if (IsClosed)
                return 0;
            do
                tokenSerial_ = tokenSerial_ == uint.MaxValue ? 1 : tokenSerial_ + 1;
            while (!globalTokenDict_.TryAdd(tokenSerial_, this));
            // Nobody cancels those of all the world together.
            if (this != neverCancelSource_)
                (tokenSet_ ??= ZHashSet<uint>.Rent()).Add(tokenSerial_);
            return tokenSerial_;
        }
    }

    public static bool IsCanceled(uint token)
    {
        using (lock_.Enter())
            return !globalTokenDict_.ContainsKey(token);
    }

    public static void EnsureNotCanceled(uint token)
    {
        if (IsCanceled(token))
            throw CancelException;
    }

    /// <summary>Ends the token of a finished operation, whatever source it came from.</summary>
    public static void ReleaseToken(uint token)
    {
        using (lock_.Enter())
            if (globalTokenDict_.Take(token, out var source))
                source.tokenSet_?.Remove(token);
    }

    public void CancelToken(uint token)
    {
        using (lock_.Enter())
            EndToken(token);
    }

    void EndToken(uint token)
    {
        if (tokenSet_ == null)
            return;
        tokenSet_.Remove(token);
        globalTokenDict_.Remove(token);
    }

    public void CancelAll()
    {
        // Most never had a token.
        if (tokenSet_ == null)
            return;
        using (lock_.Enter())
        {
            if (tokenSet_ == null)
                return;
            foreach (var token in tokenSet_)
                globalTokenDict_.Remove(token);
            ZHashSet<uint>.Return(ref tokenSet_);
        }
    }

    /// <summary>Cancels what runs, and all that would still begin.</summary>
    public void Close()
    {
        using (lock_.Enter())
            IsClosed = true;
        CancelAll();
    }

    public void OnRent() => IsClosed = false;

    public void OnRecycle() => CancelAll();

    public void Recycle() => pool_.Recycle(this);
}
