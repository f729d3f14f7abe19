namespace ZResource;

/// <summary>A place for one loaded thing. The latest request counts, and what was there stays until its successor has come.</summary>
public abstract class Held<T> where T : VeltObject
{
    ZCancelSource? source;
    T? value;
    int loads;

    public T? Value => value is { } held && held ? held : null;

    public bool IsLoading => source != null;

    /// <param name="allowFail">a missing one is no error</param>
    /// <param name="dropMissing">a missing one also takes the place of what was there</param>
    public async VeltTask<HeldLoad> Load(ZResAddress address, bool allowFail = false, bool dropMissing = false)
    {
        Cancel();
        if (address.IsEmpty)
            return HeldLoad.Missing;
        var turn = ++loads;
        source = ZCancelSource.Rent();
        try
        {
            var loaded = await Fetch(address, source.CreateToken(), allowFail);
            if (loaded is null && (!dropMissing || value is null))
                return HeldLoad.Missing;
            // Each load counts as a use, also that of the same asset.
            var result = ReferenceEquals(loaded, value) ? HeldLoad.Same : HeldLoad.Changed;
            GiveBack(ref value);
            value = loaded;
            return result;
        }
        catch (ZCancelException)
        {
            return HeldLoad.Overtaken;
        }
        finally
        {
            // Sources are used again: a later request may have this very one.
            if (turn == loads)
                Cancel();
        }
    }

    public void Cancel() => ZCancelSource.Return(ref source);

    public void Release()
    {
        Cancel();
        GiveBack(ref value);
        value = null;
    }

    private protected abstract VeltTask<T?> Fetch(ZResAddress address, uint token, bool allowFail);

    private protected abstract void GiveBack(ref T? value);
}
