using VeltEngine;

namespace Sonvex;

partial class SoundEngine
{
    static readonly Dictionary<Scenode, SoundObject> objects = [];
    static readonly SoundObject nowhere = new(null);

    public static Result Register(Scenode go)
    {
        if (!go)
            return Result.Fail;
        Find(go);
        return Result.Success;
    }

    /// <summary>What it plays goes on at its last place.</summary>
    public static Result Unregister(Scenode go)
    {
        if (go is null || !objects.Remove(go, out var known))
            return Result.Fail;
        known.Release();
        return Result.Success;
    }

    public static void UnregisterAll()
    {
        foreach (var known in objects.Values)
            known.Release();
        objects.Clear();
    }

    public static bool IsRegistered(Scenode go) => go && objects.ContainsKey(go);

    /// <summary>Holds until the object's sounds follow it again, at the end of the frame.</summary>
    public static Result SetPosition(Scenode on, Vector3 pos, Vector3 forward, Vector3 up)
    {
        if (!on)
            return Result.Fail;
        lock (mixer.Gate)
            Find(on).Position = pos;
        return Result.Success;
    }

    /// <summary>Sends the object's sounds to further buses, usually to that of a room's echo.</summary>
    public static Result SetAuxSends(Scenode on, AuxSend[] sends, uint count)
    {
        if (!on)
            return Result.Fail;
        var own = sends.AsSpan(0, (int)Math.Min(count, (uint)sends.Length)).ToArray();
        lock (mixer.Gate)
            Find(on).Sends = own;
        return Result.Success;
    }

    /// <summary>Decides which sounds the object's next events take.</summary>
    public static Result SetSwitch(string group, string value, Scenode on)
    {
        if (!on)
            return Result.Fail;
        Find(on).Switches[group] = value;
        return Result.Success;
    }

    static SoundObject Find(Scenode? on)
    {
        if (!on)
            return nowhere;
        if (objects.TryGetValue(on!, out var found))
            return found;
        // Few callers take away the objects that they destroy.
        if (objects.Count == objects.EnsureCapacity(0))
            foreach (var node in objects.Keys)
                if (!node)
                    objects.Remove(node);
        found = objects[on!] = new(on);
        found.Follow();
        return found;
    }
}
