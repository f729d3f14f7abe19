using VeltEngine;

namespace Orvex.Utility;

/// <summary>What the appearance sliders did to the bones of a model. Bones go by the hash of their name.</summary>
public struct PinchGaleData : IDisposable
{
    const int Capacity = 128;

    /// <summary>Scales from before the slider that is being applied; the owner clears it for the next one, with <see cref="HasDoneSet"/>.</summary>
    public NativeHashMap<uint, Vector3> ChangeTransDict;

    /// <summary>Present scales of all bones that any slider has touched.</summary>
    public NativeHashMap<uint, Vector3> ModifedLocalScale;

    /// <summary>Bones that have been made independent of their parent's change.</summary>
    public NativeHashSet<uint> HasDoneSet;

    public static PinchGaleData MakeDefault() => new()
    {
        ChangeTransDict = new(Capacity, Allocator.Persistent),
        ModifedLocalScale = new(Capacity, Allocator.Persistent),
        HasDoneSet = new(Capacity, Allocator.Persistent),
    };

    public readonly void Clear()
    {
        if (ChangeTransDict.IsCreated)
            ChangeTransDict.Clear();
        if (ModifedLocalScale.IsCreated)
            ModifedLocalScale.Clear();
        if (HasDoneSet.IsCreated)
            HasDoneSet.Clear();
    }

    public void Dispose()
    {
        ChangeTransDict.Dispose();
        ModifedLocalScale.Dispose();
        HasDoneSet.Dispose();
    }
}
