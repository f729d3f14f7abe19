namespace Sonvex;

partial class SoundEngine
{
    /// <summary>The case of a parameter's name matters, unlike that of all other names.</summary>
    public static Result SetParameter(string name, float v)
    {
        lock (mixer.Gate)
            mixer.Values.Parameters[name] = v;
        return Result.Success;
    }

    /// <summary>For the sounds of one post only.</summary>
    public static Result SetParameter(string name, float v, uint id)
    {
        if (!playing.TryGetValue(id, out var target))
            return Result.Fail;
        lock (mixer.Gate)
            (target.Parameters ??= [])[name] = v;
        return Result.Success;
    }

    public static Result SetState(string group, string value)
    {
        lock (mixer.Gate)
            mixer.Values.States[group] = value;
        return Result.Success;
    }

    /// <summary>Loads the banks that have these events, or gives them back.</summary>
    /// <param name="packed">The number of names, then the names, each ended by 0.</param>
    public static Result PrepareEvents(bool load, ReadOnlySpan<char> packed)
    {
        var result = Result.Success;
        var names = packed.IsEmpty ? packed : packed[1..];
        for (var count = packed.IsEmpty ? 0 : packed[0]; count > 0; count--)
        {
            var end = names.IndexOf('\0');
            if (end < 0)
                return Result.Fail;
            if (!Library.TryFindBank(names[..end], out var bank))
            {
                ReportUnknown(names[..end].ToString());
                result = Result.Fail;
            }
            else if (!load)
                BankManager.Unload(bank);
            else if (BankManager.Load(bank) is var loaded and not Result.Success)
                result = loaded;
            names = names[(end + 1)..];
        }
        return result;
    }
}
