namespace VeltEngine.Net;

/// <summary>
/// A socket or timer that lives on a loop. Everything here runs on the loop's thread. It answers a close once its last
/// operation has come back, and never from inside the call.
/// </summary>
public abstract class NetMember(NetLooper looper) : NetObject
{
    int pending;
    bool mayAnswer, answered;

    public Action? OnClose;

    private protected bool IsClosing { get; private set; }

    public void Close()
    {
        if (IsClosing)
            return;
        IsClosing = true;
        looper.Closing++;
        ShutDown();
        BeginWait();
        looper.Post(this, NetTurn.Close);
    }

    public override void Dispose()
    {
        OnClose = null;
        Close();
    }

    internal void Take(NetTurn turn)
    {
        pending--;
        mayAnswer |= turn == NetTurn.Close;
        if (!IsClosing)
            Go(turn);
        else if (mayAnswer && pending == 0 && !answered)
        {
            answered = true;
            looper.Closing--;
            CleanUp();
            Tell(OnClose);
        }
    }

    /// <summary>An operation begins that ends with a turn.</summary>
    private protected void BeginWait() => pending++;

    /// <summary>The operation was over at once: no turn will come.</summary>
    private protected void EndWait() => pending--;

    /// <summary>Gives others their turn first.</summary>
    private protected void Later(NetTurn turn)
    {
        BeginWait();
        looper.Post(this, turn);
    }

    private protected virtual void Go(NetTurn turn) { }

    /// <summary>Makes the running operations end.</summary>
    private protected abstract void ShutDown();

    /// <summary>Called when no operation runs any more.</summary>
    private protected virtual void CleanUp() { }
}
