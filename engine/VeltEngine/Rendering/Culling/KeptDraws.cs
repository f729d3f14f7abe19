using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Remembers what was drawn into a target that stays, so that the same is not drawn again.</summary>
public sealed class KeptDraws
{
    List<int> last = [], now = [];

    /// <summary>The target shows something else now.</summary>
    public void Forget() => last.Clear();

    /// <summary>Whether the target shows just this already. From now on it is taken to do so.</summary>
    internal bool Replace(ReadOnlySpan<DrawItem> items, ReadOnlySpan<MeshInstance> instances)
    {
        foreach (ref readonly var item in items)
            // Bones move without a word.
            if (item.Mesh is null || item.IsCrowd || item.Renderer is { SharesVertices: false })
            {
                Forget();
                return false;
            }
        now.Clear();
        now.AddRange(MemoryMarshal.Cast<float, int>([Drawing.DepthBias, Drawing.SlopeBias]));
        foreach (ref readonly var item in items)
            if (!Describe(item, item.Renderer?.WorldMatrix ?? instances[item.Place].World))
            {
                Forget();
                return false;
            }
        (last, now) = (now, last);
        return CollectionsMarshal.AsSpan(last).SequenceEqual(CollectionsMarshal.AsSpan(now));
    }

    bool Describe(in DrawItem item, in Matrix4x4 world)
    {
        var (mesh, material, block) = (item.Mesh!, item.Material!, item.Renderer?.ValuesOf(item.Part));
        var program = material.Shader.Passes[item.Pass].ProgramOf(material.Variant);
        now.AddRange((ReadOnlySpan<int>)[mesh.InstanceId, mesh.Version, item.Part, (int)program.Handle, (int)material.Values.LastStamp, (int)(block?.LastStamp ?? 0)]);
        now.AddRange(MemoryMarshal.Cast<Matrix4x4, int>(new ReadOnlySpan<Matrix4x4>(in world)));
        return program.Describe(new ValueLookup(block, material.Values, material.Shader.Defaults), now);
    }
}
