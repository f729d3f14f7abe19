namespace ZResource;

/// <summary>Makes instances before they are needed.</summary>
public interface IResPreloader
{
    VeltTask PreloadObject(ZResAddress address, int count, uint token, Transform? parent = null);

    /// <summary>Gives back what was asked for with the same address and count.</summary>
    void ReleasePreloadObject(in ZResAddress address, int count);
}
