namespace DAraz;

/// <summary>
/// One of several loads of the same thing. Its source may serve somebody else by the time that a wait ends, so whoever goes on asks
/// for it here; the turn's own number is never given again.
/// </summary>
public readonly struct LoadTurn(ZCancelSource source, uint number)
{
    public bool IsOver => ZCancelSource.IsCanceled(number);

    /// <summary>Fails when the turn is over.</summary>
    public ZCancelSource Source
    {
        get
        {
            ZCancelSource.EnsureNotCanceled(number);
            return source;
        }
    }

    /// <inheritdoc cref="Source"/>
    public uint NewToken() => Source.CreateToken();
}
