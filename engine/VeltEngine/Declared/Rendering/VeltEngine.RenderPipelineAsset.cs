/*
 * Asset that acts as a factory for a RenderPipeline.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public abstract class RenderPipelineAsset : DataAsset
{
    /// <summary>
    /// Shared static; null when no asset is selected.
    /// </summary>
    public static RenderPipelineAsset? Current { get; set; }
    protected internal abstract RenderPipeline CreatePipeline();
    protected virtual void OnValidate() { }
    protected virtual void OnDisable() { }
}
