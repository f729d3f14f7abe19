namespace VeltEngine;

/// <summary>Settings of a pipeline, and the place where it is made.</summary>
public abstract class RenderPipelineAsset : DataAsset
{
    static RenderPipelineAsset? current;

    /// <summary>What the frames are drawn with from now on.</summary>
    public static RenderPipelineAsset? Current
    {
        get => current;
        set
        {
            if (ReferenceEquals(current, value))
                return;
            current?.OnDisable();
            current = value;
            current?.OnValidate();
        }
    }

    protected internal abstract RenderPipeline CreatePipeline();
    protected virtual void OnValidate() { }
    protected virtual void OnDisable() { }
}
