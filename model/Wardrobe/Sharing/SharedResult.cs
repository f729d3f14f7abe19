using DAraz;

namespace Orvex.ZGame;

/// <summary>Something that several models show at once.</summary>
public abstract class SharedResult
{
    int refCount_;

    public bool Removable => refCount_ < 1;

    public void RetainRef() => refCount_++;

    public void ReleaseRef()
    {
        if (Removable)
            ZDebug.LogError("ModelMeshData invalid ref");
        else
            refCount_--;
    }

    /// <summary>Nobody shows it any more, nor did for a while.</summary>
    public abstract void Release();
}
