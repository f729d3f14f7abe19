using VeltEngine;

namespace Screen.Tests;

/// <summary>Draws nothing of the world, for the way between two pictures.</summary>
sealed class BlindPipeline : RenderPipelineAsset
{
    protected internal override RenderPipeline CreatePipeline() => new Nothing();

    sealed class Nothing : RenderPipeline
    {
        protected internal override void Render(RenderContext c, Camera[] cameras) { }
    }
}
