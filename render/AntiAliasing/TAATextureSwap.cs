namespace Halvor.Rendering;

/// <summary>The last finished picture of a camera and the one that comes from it. They take turns.</summary>
public sealed class TAATextureSwap
{
    public RenderTexture? TAATextureA, TAATextureB;
    bool swap_;

    public TAATextureSwap(in RenderTextureDescriptor descriptor) => ResetTexture(descriptor);

    /// <summary>The size of the camera's picture for which they were made.</summary>
    public RenderTextureDescriptor Descriptor { get; private set; }
    /// <summary>The frame that was drawn last. After a pause there is nothing to go on from.</summary>
    public int LastFrame { get; set; }
    /// <summary>So many frames went into it.</summary>
    public int Gathered { get; set; }

    public void ResetTexture(in RenderTextureDescriptor descriptor)
    {
        Release();
        Descriptor = descriptor;
        // Without the outermost row and column, which have no neighbours.
        var size = descriptor with { Width = Math.Max(descriptor.Width - 1, 1), Height = Math.Max(descriptor.Height - 1, 1) };
        (TAATextureA, TAATextureB, swap_) = (RenderTexture.GetTemporary(size), RenderTexture.GetTemporary(size), true);
        LastFrame = int.MinValue;
    }

    /// <summary>Gives the one to draw into.</summary>
    public RenderTexture Swap(out RenderTexture history)
    {
        var (output, last) = swap_ ? (TAATextureA!, TAATextureB!) : (TAATextureB!, TAATextureA!);
        history = last;
        swap_ = !swap_;
        return output;
    }

    public void Release()
    {
        if (TAATextureA is not null)
            RenderTexture.ReleaseTemporary(TAATextureA);
        if (TAATextureB is not null)
            RenderTexture.ReleaseTemporary(TAATextureB);
        TAATextureA = TAATextureB = null;
    }
}
