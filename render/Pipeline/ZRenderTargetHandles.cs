/*
 * Builds the handles once from a shared name and a running number, so "x" with a count of 2 gives
 * x_0 and x_1, and then takes or releases their textures in one call.
 */
namespace Halvor.Rendering;

/// <summary>Numbered targets of one kind that are taken and released together.</summary>
public sealed class ZRenderTargetHandles
{
    public readonly ZRenderTargetHandle[] Handles;
    public readonly RenderTargetId[] Identifiers;

    public ZRenderTargetHandles(string identifier, int count)
    {
        Handles = [.. Enumerable.Range(0, count).Select(i => new ZRenderTargetHandle($"{identifier}_{i}"))];
        // Has the order of Handles, so the array can be bound as several colours without building
        // it again.
        Identifiers = Array.ConvertAll(Handles, handle => handle.Identifier());
    }

    public int Count => Handles.Length;

    public void GetTemporaryRT(CommandList cmd, in RenderTextureDescriptor descriptor)
    {
        // By reference, because SetSize on a copy of the struct would leave the sizes in the array
        // untouched.
        foreach (ref var handle in Handles.AsSpan())
        {
            cmd.GetTemporary(handle.id, descriptor);
            handle.SetSize(descriptor.Width, descriptor.Height);
        }
    }

    public void ReleaseTemporaryRT(CommandList cmd)
    {
        foreach (ref readonly var handle in Handles.AsSpan())
            cmd.ReleaseTemporary(handle.id);
    }
}
