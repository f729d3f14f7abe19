using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>What there is to play for a part that hangs on a body, and who plays it.</summary>
public abstract class MountTemplate
{
    /// <param name="dropMissing">a missing one also takes the place of what was there</param>
    public abstract VeltTask<HeldLoad> Load(string? address, bool dropMissing);
    public abstract void Release();

    /// <summary>What moves the part, ready to play it; null for a part that does not move.</summary>
    public abstract IAnimController? Find(ZModelScenodeBase? part, EModelLod lod);
}
