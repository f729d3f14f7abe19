namespace DAraz;

/// <summary>Loads of one thing, of which only the latest counts.</summary>
public sealed class LoadTurns
{
    ZCancelSource? source;

    /// <summary>Ends the turn before.</summary>
    public LoadTurn Begin()
    {
        End();
        source = ZCancelSource.Rent();
        return new(source, source.CreateToken());
    }

    /// <summary>Whatever was being loaded is of no use any more.</summary>
    public void End() => ZCancelSource.Return(ref source);

    /// <summary>The turn did what it was there for, or failed. One that was ended by another leaves that alone.</summary>
    public void End(in LoadTurn turn)
    {
        if (!turn.IsOver)
            End();
    }
}
